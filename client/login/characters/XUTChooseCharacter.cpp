/*
 * Runs the page where an account's characters are chosen, made and deleted: events come in through
 * the listeners set up in Init, and results go out as calls to the view, requests to the server
 * and further events. UpdateActorList copies the characters, and a slot index into that copy
 * decides between the choose page and the create page. Asking for a name and entering the world
 * are coroutines that poll flags set by the reply handlers, so the flags are cleared before the
 * request goes out. EndEntering gives back what EnterGame took, whether that routine finishes or
 * is stopped.
 */
#include "client/login/characters/XUTChooseCharacter.h"

#include <algorithm>

#include "client/app/LoginHandlerImpl.h"
#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Lessons.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/presentation/heroes/CreateCharacterAnimManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/Define.h"
#include "client/ui/services/UITools.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "engine/base/Unicode.h"
#include "engine/objects/Frame.h"
#include "protocol/Logic.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTChooseCharacter, XChooseCharacterUI> g_window(EUIPanel::eChooseCharacterUI, EUIAnchor::eCenter);
// On the turn back to the login, a routine that still polls must be stopped, or it could go on to
// log in from there. The cast gives null when there is no such window.
const Turn g_stop(ToLogin::XUTChooseCharacter, [] {
    auto* window = dynamic_cast<XUTChooseCharacter*>(XUIManager::SP().GetUIControl(EUIPanel::eChooseCharacterUI));
    if (window)
        window->StopEntering();
});

constexpr double poll = 0.2;       // seconds between two looks at what has come
constexpr double createMore = 5;   // seconds that making somebody may take longer than entering
// A character outside the basic plane takes two units, so six of them count as 12 and are refused.
constexpr size_t longestName = 11; // UTF-16 units
constexpr int safeLevel = 30;      // from here on, deleting asks for a number
constexpr int slots = 3;
constexpr uint32_t voices[] = {111, 211, 311};

bool IsConnected() {
    return XLogicWorld::SP().NetManager && XLogicWorld::SP().NetManager->IsConnect();
}

} // namespace

// Unpacked handlers get their arguments as typed parameters. The others take the raw Arguments,
// because they look at how many came or cope with none.
void XUTChooseCharacter::Init() {
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnRandomName), {EEvent::CharOper_RandomName});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnShowActorList), {EEvent::Login_RetActorList});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnClickCharacterGrid), {EEvent::Login_ChooseCharacter});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnCharacterDetail), {EEvent::Hide_CharacterDetail});
    m_listening.Add({this, &XUTChooseCharacter::OnClickEnterGame}, {EEvent::Login_EnterGame});
    m_listening.Add({this, &XUTChooseCharacter::OnRandomNameRet}, {EEvent::CharOper_RandomNameRet});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnClickDeleteCharacter), {EEvent::Login_DeleteUIOpen});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnClickDeleteCancel), {EEvent::Login_DeleteCancel});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnClickDeleteConfirm), {EEvent::Login_DeleteConfirm});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnDeleteCharacterRet), {EEvent::Login_DeleteCharacterRet});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnClickCloseBtn), {EEvent::CharOper_ClickCloseBtn});
    m_listening.Add(Unpacked(this, &XUTChooseCharacter::OnCreateActorRep), {EEvent::Login_CreateActorRep});
    m_listening.Add({this, &XUTChooseCharacter::OnClickVocationGrid}, {EEvent::CharOper_SelectClassSex});
}

void XUTChooseCharacter::Reset() {
    m_listening.End();
    CreateCharacterAnimManager::SP().ClearManager();
    XUICtrlTemplate::Reset();
}

void XUTChooseCharacter::OnShow() {
    XUICtrlTemplate::OnShow();
    StopEntering(); // his line broke on the way in, and he is back here
    LoginHandlerImpl::SP().IsActorLogin = false;
}

void XUTChooseCharacter::Breathe() {
    CreateCharacterAnimManager::SP().BreathLogic();
}

// --- The list ---

const XUTChooseCharacter::Actor* XUTChooseCharacter::ActorAt(int slot) const {
    // The pointer leads into m_actorList and holds until UpdateActorList fills that anew, so don't
    // keep it across a wait. Null means an empty slot.
    return slot >= 0 && static_cast<size_t>(slot) < m_actorList.size() ? &m_actorList[static_cast<size_t>(slot)]
                                                                       : nullptr;
}

void XUTChooseCharacter::OnShowActorList() {
    UpdateActorList();
}

void XUTChooseCharacter::UpdateActorList() {
    XChooseCharacterUI* view = LogicUI();
    // While the window is hidden, the old copy of the list stays as it is.
    if (!view || !XUIManager::SP().IsShow(EUIPanel::eChooseCharacterUI))
        return;
    m_actorList = LoginHandlerImpl::SP().ActorArray();
    int count = static_cast<int>(m_actorList.size());
    if (count > 0) {
        SendEvent(EEvent::Hide_CharacterDetail, false);
        view->ShowChooseCharacterUI();
    }
    view->ResetChooesChar(count);
    for (int slot = 0; slot < count; ++slot)
        ShowActor(slot, m_actorList[static_cast<size_t>(slot)]);
    // Fills up to three slots with the sign for making somebody: with one character, slots 1 and 2
    // get it; with three or more, none does.
    for (int slot = count; slot < slots; ++slot) {
        view->SetRoleName(slot, "");
        view->SetRoleLevel(slot, "");
        view->SetCircleIcon(slot, false);
        view->SetCharacterHeadImage(slot, 0, "", false);
        view->SetShowCreateLabel(slot, true);
    }
    // The remembered index may lie behind a list that has become shorter: with 2 left, an index of
    // 2 falls back to 0. In an empty list slot 0 has no actor, and choosing it leads to the create
    // page.
    int last = LoginHandlerImpl::SP().LastActorIndex;
    view->InvokeEvent(last < count ? last : 0);
}

void XUTChooseCharacter::ShowActor(int slot, const Actor& actor) {
    static const std::string heads[] = {"101", "201", "301", "201"}; // of the classes
    XChooseCharacterUI* view = LogicUI();
    view->SetRoleName(slot, std::string(actor.actorName));
    // From a peak level of 1 on, that level is shown in place of the ordinary one, together with
    // the circle; otherwise the ordinary level shows, as 1 at the least.
    int peak = UITools::PeakdnessLevel(actor.cricle, actor.level);
    int level = peak >= 1 ? peak : std::max(actor.level, 1);
    view->SetRoleLevel(slot, std::to_string(level) + ask::text(405) + "[-]");
    view->SetCircleIcon(slot, peak >= 1);
    // Jobs count from 1, so job 1 takes heads[0]. Anything above 4 is held to the last entry, and
    // job 0 sets no image, since it would reach in front of the array.
    if (actor.job != 0)
        view->SetCharacterHeadImage(slot, actor.job, heads[std::min<size_t>(actor.job, std::size(heads)) - 1], false);
    view->SetShowCreateLabel(slot, false);
}

void XUTChooseCharacter::OnClickCharacterGrid(int slot) {
    SelectCharacterGrid(slot);
}

void XUTChooseCharacter::SelectCharacterGrid(int slot) {
    CreateCharacterAnimManager& figure = CreateCharacterAnimManager::SP();
    XChooseCharacterUI* view = LogicUI();
    // Kept even when the slot is empty, for SendLogin looks the actor up again by this index.
    m_currentCharacterIndex = slot;
    if (const Actor* actor = ActorAt(slot)) {
        if (view) {
            view->SetDelBtnShow(slot);
            view->SetSelectedCharacterName(std::string(actor->actorName));
            // Job 1 gives texts 3009 and 19, the same ones that SelectVocationGrid shows for class
            // number 0.
            view->SetVocationName(ask::text(3008 + actor->job));
            view->SetVocationIcon(actor->job);
            view->SetVocationDescription(ask::text(18 + actor->job));
        }
        figure.TiggerChoosePanelEvent(actor->job - 1);
        figure.InitLoadModel(actor->job, static_cast<uint32_t>(actor->modelid), static_cast<uint32_t>(actor->weapon),
                             actor->windid, actor->winduse, actor->secondweapon);
        return;
    }
    if (view) {
        view->SetSelectedCharacterName("");
        view->ShowCreateCharacterUI();
    }
    figure.TiggerCreatePanelEvent();
}

void XUTChooseCharacter::OnCharacterDetail(bool isShown) {
    if (XChooseCharacterUI* view = LogicUI())
        view->OnHideMyDetail(isShown);
}

// --- The class of somebody new ---

// By a tap it comes with 3 more; chosen for the player, with a second argument.
void XUTChooseCharacter::OnClickVocationGrid(int, Arguments args) {
    // The raw arguments are needed here because their count tells the two senders apart.
    if (!args.empty())
        SelectVocationGrid(args[0].To<int>().value_or(0), args.size() > 1);
}

void XUTChooseCharacter::SelectVocationGrid(int index, bool notify) {
    // A second tap on the same class ends here, so it neither asks for another name nor starts the
    // voice again. A choice made for the player arrives as 0 to 2, which doesn't match a stored 3
    // to 5, and so it goes through.
    if (index == m_currentVocationIndex)
        return;
    // Both ways end in the same range: a tap sends 4, a choice for the player sends 1 and gets 3
    // added, and either gives choice 4 and number 1. The button is marked from here just in the
    // second case.
    int choice = notify ? index + 3 : index, number = choice % 3;
    if (XChooseCharacterUI* view = LogicUI()) {
        if (notify)
            view->SelectClass(std::to_string(number));
        view->SetSelectedCharacterName(ask::text(252 + number));
        view->SetVocationName(ask::text(3009 + number));
        view->SetVocationIcon(number + 1);
        view->SetVocationDescription(ask::text(19 + number));
        view->ShowDetailJobIcon(number + 1);
    }
    // Must be stored before OnRandomName, since AskForName reads it to tell whether a woman's name
    // is wanted.
    m_currentVocationIndex = choice;
    OnRandomName();
    PlayRoleAudios(choice);
}

void XUTChooseCharacter::PlayRoleAudios(int index) {
    StopPlayRoleAudios();
    // Index 4 plays voices[1], which is 211; the -1 from before the first choice plays nothing.
    // The voices are stopped first so that two don't overlap.
    if (index >= 0 && index < 6)
        XAudioManager::SP().PlayAudio(voices[index % 3]);
}

void XUTChooseCharacter::StopPlayRoleAudios() {
    for (uint32_t voice : voices)
        XAudioManager::SP().CancelPlay(voice);
}

// --- His name ---

// A later wish takes the place of the one that still waits.
void XUTChooseCharacter::OnRandomName() {
    m_nameRoutine.Stop();
    m_nameRoutine = CoroutineManager::StartCoroutine(AskForName());
}

Routine XUTChooseCharacter::AskForName() {
    // Each way out of the routine has to run this, or the button for a new name stays disabled. A
    // routine stopped by OnRandomName skips it, but the one that follows takes the button over.
    auto end = [this] {
        SendEvent(EEvent::UI_Hide, EUIPanel::eReadTip);
        if (XChooseCharacterUI* view = LogicUI())
            view->SetRandomNameBtnIsEnabled(true);
    };
    // Cleared before the request, so that a reply to an earlier one doesn't end this wait at once.
    m_randomHasReply = false;
    m_randomName.clear();
    if (XChooseCharacterUI* view = LogicUI())
        view->SetRandomNameBtnIsEnabled(false);
    if (!IsConnected()) {
        Helper::LogWarning("------get random name failure, network is not connected");
        end();
        co_return;
    }
    constexpr int mage = 4; // as chosen
    bool isWoman = m_currentVocationIndex == mage;
    int language = AppLoader::m_multiLangVersion ? XSharedPrefs::GetInt("GameLang") : 0;
    double start = Frame::RealTime();
    LoginFunction::RandName(isWoman, language);
    // Looks every 0.2 seconds until OnRandomNameRet sets the flag or the time is up. On a timeout
    // the player is asked, and the box leads back to OnRandomName.
    do
        co_await Seconds(poll);
    while (!m_randomHasReply && Frame::RealTime() - start < Define::TINY_RESPONSE_TIME);
    if (!m_randomHasReply)
        AskAgainForName(434);
    end();
}

void XUTChooseCharacter::AskAgainForName(int text) {
    AskPlayer(ask::text(text), {this, &XUTChooseCharacter::OnRandomName});
}

void XUTChooseCharacter::OnRandomNameRet(int, Arguments args) {
    // Set before the arguments are looked at: an empty reply is still a reply and ends the wait in
    // AskForName, without the timeout box.
    m_randomHasReply = true;
    if (args.empty())
        return;
    m_randomName = args[0].ToText();
    if (m_randomName.empty())
        AskAgainForName(441);
    else if (XChooseCharacterUI* view = LogicUI())
        view->SetRandomName(m_randomName);
}

// --- Into the world ---

// A press counts for nothing while somebody is on his way in, and once he has gone back.
void XUTChooseCharacter::OnClickEnterGame(int, Arguments args) {
    if (args.empty() || m_enter.IsRunning() || !XLogicWorld::SP().IsInSelCharScene())
        return;
    m_needCreateCharacter = args[0].To<bool>().value_or(false);
    m_enter = CoroutineManager::StartCoroutine(EnterGame());
    LoginHandlerImpl::SP().OnClickLogin();
}

void XUTChooseCharacter::StopEntering() {
    if (!m_enter.IsRunning())
        return;
    // A stopped routine doesn't reach its own ending, so EndEntering is called for it here.
    m_enter.Stop();
    EndEntering();
}

void XUTChooseCharacter::EndEntering(bool entersByNewLogin) {
    // Readying stays set when EnterGame goes on to a new login, because the way in isn't over
    // then. In the other cases it is taken back.
    if (!entersByNewLogin)
        XLogicWorld::SP().Readying = false;
    SendEvent(EEvent::UI_Hide, EUIPanel::eReadTip);
    if (XChooseCharacterUI* view = LogicUI())
        view->SetEnterGameBtnIsEnabled(true);
}

// Sends either a request to make somebody, followed by his login, or the login of the chosen one,
// and then polls until he is in, is refused or is too late. Each way out passes through
// EndEntering, which enables the button and hides the waiting tip.
Routine XUTChooseCharacter::EnterGame() {
    XLogicWorld& world = XLogicWorld::SP();
    LoginHandlerImpl& login = LoginHandlerImpl::SP();
    XChooseCharacterUI* view = LogicUI();
    if (view)
        view->SetEnterGameBtnIsEnabled(false);
    if (!IsConnected()) {
        Helper::LogWarning("------DoEnterGame failure, network is not connected");
        EndEntering();
        world.HasEnterGameScene = false;
        login.Login();
        co_return;
    }
    world.Readying = true;
    // Both must be cleared before anything is sent, for OnCreateActorRep may set them from then
    // on.
    m_isRefused = m_createActorHasReply = false;
    m_randomName = view ? view->GetRandomName() : "";
    bool isCreating = m_needCreateCharacter;
    if (isCreating ? !SendCreateActor(m_randomName) : !SendLogin()) {
        EndEntering();
        co_return;
    }
    StopPlayRoleAudios();

    // Making somebody gets 5 seconds more. The same limit then serves for his login too, counted
    // from a fresh start.
    double limit = Define::TINY_RESPONSE_TIME + (isCreating ? createMore : 0);
    double start = Frame::RealTime();
    if (isCreating) {
        do
            co_await Seconds(poll);
        while (!m_createActorHasReply && Frame::RealTime() - start < limit);
        m_needCreateCharacter = false;
        // A reply alone isn't enough: without an ActorID there is nobody to log in.
        if (!m_createActorHasReply || login.ActorID == 0) {
            EndEntering();
            co_return;
        }
        LogicFunction::Login(login.AccountID, login.ActorID, 0);
        start = Frame::RealTime();
    }

    for (bool isTooLate = false; !isTooLate;) {
        co_await Seconds(poll);
        // Loading may outlast the limit, but its time counts: if it ends after the limit without
        // the scene having been entered, the next look is already too late.
        isTooLate = !world.Loading() && Frame::RealTime() - start >= limit;
        // Being too late ends the attempt here if loading failed. Without a load error the loop
        // ends instead, and what follows disconnects, drops the entities and logs in anew.
        if (world.HasEnterGameScene || m_isRefused || (isTooLate && world.LoadError)) {
            EndEntering();
            co_return;
        }
    }
    EndEntering(true);
    world.NetManager->DisconnectServer(false);
    Forgets::All(Forgetting::Entities);
    world.HasEnterGameScene = false;
    login.Login();
}

// False when the name won't do; the player is told.
bool XUTChooseCharacter::SendCreateActor(const std::string& name) {
    ask::noteNewActor(true);
    if (name.empty() || Utf16Length(name) > longestName) {
        TellInBox(ask::text(name.empty() ? 10037 : 10036));
        return false;
    }
    SendEvent(EEvent::UI_Show, EUIPanel::eReadTip);
    Helper::LogFormat("------CreateActor: {0}", name);
    LoginHandlerImpl::CreateActorName = name;
    // The stored 3 to 5 become 1 to 3, so choice 4 sends 2. Before any choice the index is -1,
    // which the clamp turns into 1.
    auto vocation = static_cast<uint8_t>(std::clamp(m_currentVocationIndex - 2, 1, 3));
    LoginFunction::CreateActor(name, 0, vocation, 0, 0, "", 0);
    return true;
}

// False when nobody is chosen.
bool XUTChooseCharacter::SendLogin() {
    LoginHandlerImpl& login = LoginHandlerImpl::SP();
    const Actor* actor = ActorAt(m_currentCharacterIndex);
    // An ActorID already known to the login will do when the slot is empty; with neither, nothing
    // is sent.
    if (!actor && login.ActorID == 0) {
        Helper::LogError("Please select a account!");
        return false;
    }
    SendEvent(EEvent::UI_Show, EUIPanel::eReadTip);
    if (actor)
        login.ActorID = actor->actorid;
    Helper::LogFormat("------AccountID:{0}, ActorID:{1}", login.AccountID, login.ActorID);
    LogicFunction::Login(login.AccountID, login.ActorID, 0);
    return true;
}

// Also comes, with 0, when the server lets nobody in.
void XUTChooseCharacter::OnCreateActorRep(uint32_t actor) {
    m_createActorHasReply = true;
    // An id of 0 also ends the second wait in EnterGame, so a refused login needn't run into the
    // limit.
    m_isRefused = actor == 0;
    Helper::LogFormat("------OnCreateActorRep ActorID:{0}", actor);
}

// --- Out of the world for ever ---

void XUTChooseCharacter::OnClickDeleteCharacter(int slot) {
    const Actor* actor = ActorAt(slot);
    // An empty slot sets 0, so that an earlier choice isn't left standing for the confirmation.
    m_showDeleteRole = actor ? actor->actorid : 0;
    if (!actor)
        Helper::Log("Please select a account!");
    else if (XChooseCharacterUI* view = LogicUI())
        view->ShowDeleteCharacterUI(std::string(actor->actorName), "", actor->level, true);
}

void XUTChooseCharacter::OnClickDeleteConfirm() {
    // Looked up by id in the present list; if he is gone from it by now, nothing is sent.
    auto actor = std::ranges::find(m_actorList, m_showDeleteRole, &Actor::actorid);
    if (actor == m_actorList.end())
        return;
    // Level 29 is deleted right away, while level 30 first goes through the input box, whose
    // callback does the deleting.
    if (actor->level < safeLevel) {
        DeleteActor();
        return;
    }
    Callback<void(SceneObject*)> confirm = [self = Ref(this)](SceneObject*) {
        if (self)
            self->DeleteActor();
    };
    SendEvent(EEvent::InputMessageBox, confirm, Value(), *actor);
}

void XUTChooseCharacter::DeleteActor() {
    LoginFunction::DelActor(m_showDeleteRole);
}

void XUTChooseCharacter::OnClickDeleteCancel() {
    if (XChooseCharacterUI* view = LogicUI())
        view->ShowDeleteCharacterUI("", "", 0, false);
}

void XUTChooseCharacter::OnDeleteCharacterRet() {
    // The delete page is closed first, then the list is read again, which also picks the slot to
    // show.
    OnClickDeleteCancel();
    UpdateActorList();
}

// --- Back ---

void XUTChooseCharacter::OnClickCloseBtn(int panel) {
    Helper::LogFormat("----Test: XUTChooseCharacter OnClickCloseBtn {0}", panel);
    if (panel == 1)
        StopPlayRoleAudios();
    // Panel 0 leads to the login, and so does panel 1 when there is nobody to go back to. With
    // characters in the list, panel 1 returns to the choose page.
    if (panel == 0 || (panel == 1 && m_actorList.empty())) {
        BackToLogin();
        return;
    }
    XChooseCharacterUI* view = LogicUI();
    if (panel != 1 || !view)
        return;
    view->ShowChooseCharacterUI();
    SendEvent(EEvent::Hide_CharacterDetail, false);
    CreateCharacterAnimManager::SP().ResetManager();
    // The list isn't empty here, so slot 0 has an actor and this can't open the create page again.
    SelectCharacterGrid(0);
}

void XUTChooseCharacter::BackToLogin() {
    XLogicWorld& world = XLogicWorld::SP();
    if (world.NetManager)
        world.NetManager->DisconnectServer(false);
    world.BackLogin();
}

DESCRIBE(XUTChooseCharacter) {}

} // namespace client

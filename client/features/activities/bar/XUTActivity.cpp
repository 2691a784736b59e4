/*
 * Decides when the player can leave a dungeon, asks him first, and carries out the leaving. The
 * request arrives as an event at onFuBenConfirmLeave, which picks the question and opens a message
 * box; its buttons lead to OnClickOKBtn or OnClickCancelBtn. The end of the countdown is kept here
 * as well as in the view, since it can arrive before there is a view, and Init then passes it on.
 * Finding the prison for a level and opening web pages stand apart from this.
 */
#include "client/features/activities/bar/XUTActivity.h"

#include <algorithm>
#include <optional>

#include "client/core/ask/GameText.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/hud/notices/XNoticeManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/ui/Window.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/phone/Browser.h"
#include "engine/phone/Device.h"
#include "protocol/Boss.h"
#include "protocol/FuBen.h"
#include "tables/XCfgPrison.h"
#include "tables/XCfgPrisonScene.h"
#include "tables/XCfgShopItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTActivity, XActivityUI> g_window(EUIPanel::eActivityUI, EUIAnchor::eTop_Right,
                                                {UI_MODE_STATIC_NORMAL, UI_MODE_NOMAL_MAINUI});

// The next character is in another place.
const Forgets g_countdown([] { SendEvent(EEvent::Activity_RightTop_CountDown, 0, std::string()); });

constexpr int leaveText = 641202, loseText = 968, okText = 3000;
constexpr int rewardWaitsText = 10070, noPlaceText = 13911;
constexpr int clearNameText = 11381, clearText = 969; // he has what it takes to be forgiven
constexpr int notClearedText = 5096, stayGuiltyText = 5097;

// Texts.
struct Asked {
    int question, ok;
};

// Who is in prison may be forgiven before his time. None for everybody else.
std::optional<Asked> AskPrisoner() {
    const XCfgPrison* prison = XCfgPrisonMgr::SP().GetConfig(1);
    const XMainPlayer* player = XMainPlayer::Get();
    // The colour of his name tells whether he is guilty. He must also be in the very scene that
    // belongs to his level, or he is asked like everybody else.
    bool isGuilty = player && (player->HeadNameColorIndex == NameColor::Attacker ||
                               player->HeadNameColorIndex == NameColor::Murderer);
    if (!prison || !isGuilty || XSceneManager::SP().LoadedSceneId != XUTActivity::GetEnterPrisonFubenId())
        return std::nullopt;
    // The prison names an entry of the shop, and that entry names the item to look for among his
    // things. If the shop has no such entry, he counts as having none.
    const XCfgShopItem* pardon = XCfgShopItemMgr::SP().GetConfig(prison->clearItem());
    bool hasPardon = pardon && OwnItems().GetItemCountByDataID(static_cast<uint32_t>(pardon->Item())) > 0;
    return hasPardon ? Asked{clearNameText, clearText} : Asked{notClearedText, stayGuiltyText};
}

// Both answers to the question end the hints at the leave button. The second event comes back to
// this class, to SetLeaveArrow.
void EndHints() {
    SendEvent(EEvent::FuBenLeave_BtnEffect, false);
    SendEvent(EEvent::FuBenLeave_BtnArrow, false);
}

} // namespace

XUTActivity::XUTActivity() {
    RegEventAgent_CheckCreated(EEvent::ActivityFuBenConfirmLeave, {this, &XUTActivity::onFuBenConfirmLeave});
    RegEventAgent_CheckCreated(EEvent::Activity_LeaveBtnState_Change, Unpacked(this, &XUTActivity::SetLeaveBtnState));
    RegEventAgent_CheckCreated(EEvent::OpenWWWUrl, {this, &XUTActivity::OpenWWWUrlFun});
    RegEventAgent_CheckCreated(EEvent::Activity_LeaveArrow_StateChange, Unpacked(this, &XUTActivity::ShowLeaveArrow));
    RegEventAgent_CheckCreated(EEvent::FuBenLeave_BtnArrow, Unpacked(this, &XUTActivity::SetLeaveArrow));
    // Registered with the event manager directly, and the handler tests LogicUI(), because a
    // countdown may start before the bar exists.
    XEventManager::SP().AddHandler(Unpacked(this, &XUTActivity::ChangeRightTopCountDown),
                                   {EEvent::Activity_RightTop_CountDown});
}

void XUTActivity::Init() {
    XUICtrlTemplate::Init();
    if (!LogicUI())
        return;
    SetLeaveArrow(false);
    LogicUI()->SetCountDown(m_countDownEnd);
    // Comes last, because it takes back the countdown set just before if he can't leave.
    SetLeaveBtnState();
}

// --- What the bar shows of a dungeon ---

void XUTActivity::SetLeaveBtnState() {
    bool canLeave = XMainUIManager::SP().m_leaveBtnState == 1;
    LogicUI()->SetLeaveBtnEnable(canLeave);
    if (canLeave)
        return;
    // Clears the stored end along with the shown one. Otherwise the next Init would bring the old
    // countdown back.
    LogicUI()->SetCountDown(m_countDownEnd = 0);
    SetLeaveArrow(false);
}

void XUTActivity::ChangeRightTopCountDown(int seconds, const std::string&) {
    // Turns a duration into a point in time: 30 seconds at 5000 end at 5030. Zero or less gives 0,
    // which means none.
    m_countDownEnd = seconds > 0 ? GlobalData::G_ServerTime() + seconds : 0;
    if (LogicUI())
        LogicUI()->SetCountDown(m_countDownEnd);
}

// --- The way out ---

void XUTActivity::onFuBenConfirmLeave(int, Arguments args) {
    const XFuBenManger& dungeons = XFuBenManger::SP();
    FubenState state = dungeons.GetCurFubenState(dungeons.FubenId);
    // This state skips the question and leaves at once.
    if (state == FubenState::NotMessageBox)
        return OnClickOKBtn(nullptr);
    std::optional<Asked> prisoner = AskPrisoner();
    std::string text = args.empty() ? "" : args[0].To<std::string>().value_or("");
    // The first case that fits wins: a reward still waiting, no scene loaded, prison, then the
    // text that came with the event. Only if that is empty does the number of the dungeon choose
    // between the two general questions.
    if (state == FubenState::FinishButNotGetReward)
        text = ask::text(rewardWaitsText);
    else if (XSceneManager::SP().LoadedSceneId == 0)
        text = ask::text(noPlaceText);
    else if (prisoner)
        text = ask::text(prisoner->question);
    else if (text.empty())
        text = ask::text(dungeons.FubenId > 0 ? loseText : leaveText);
    SendEvent(EEvent::MessageBox, Callback<void(SceneObject*)>(this, &XUTActivity::OnClickOKBtn),
              Callback<void(SceneObject*)>(this, &XUTActivity::OnClickCancelBtn), text,
              ask::text(prisoner ? prisoner->ok : okText));
}

void XUTActivity::OnClickOKBtn(SceneObject*) {
    // Read once at the start, so that every step below speaks of the same dungeon, whatever the
    // events change meanwhile.
    int dungeon = XFuBenManger::SP().FubenId;
    ask::stopAutoFight();
    SendEvent(EEvent::Quest_MainQuestFuben, dungeon);
    // A boss's home has no dungeon number, so only the loaded scene gives it away, and leaving it
    // takes a call of its own. The general request still follows, with 0.
    if (dungeon == 0 && XFuBenManger::IsHomeOfBoss(XSceneManager::SP().LoadedSceneId))
        BossFunction::ExitGodBoss();
    EndHints();
    SendEvent(EEvent::RequestQuitQuestFuBen);
    FuBenFunction::RequestQuitFuBen(dungeon);
    SendEvent(EEvent::Show_FightEncourge, false);
    XNoticeManager::SP().Notice_RefreshMonster(0, "", "");
    XNoticeManager::SP().Notice_RefreshMonsterBellowTip("");
}

void XUTActivity::OnClickCancelBtn(SceneObject*) {
    EndHints();
}

// Finds the prison scene for the player's level. 0 means none: the table or the player is missing,
// or no range fits.
int XUTActivity::GetEnterPrisonFubenId() {
    const XCfgPrisonScene* prisons = XCfgPrisonSceneMgr::SP().GetConfig(1);
    const XMainPlayer* player = XMainPlayer::Get();
    if (!prisons || !player)
        return 0;
    int level = player->Level();
    // The three lists belong together by position. Going only as far as the shortest keeps every
    // index within all of them.
    size_t count = std::min({prisons->levelmin().size(), prisons->levelmax().size(), prisons->sceneId().size()});
    for (size_t i = 0; i < count; ++i) {
        // The lower bound belongs to the range, the upper one doesn't. With 30 and 50, levels 30
        // to 49 fit, and 50 falls to a range that begins there. The first fit wins.
        if (prisons->levelmin()[i] <= level && level < prisons->levelmax()[i])
            return prisons->sceneId()[i];
    }
    return 0;
}

// --- The web ---

void XUTActivity::OpenWWWUrlFun(int, Arguments args) {
    std::string url = args.empty() ? "" : args[0].ToText();
    // An event without an argument ends here too, with nothing but a line in the log.
    if (url.empty()) {
        Helper::Log("URL   OpenWWWUrlFun  urlStr  IsNullOrEmpty!!!");
        return;
    }
    if (TheDevice().kind == DeviceKind::Iphone) // whose shop allows none
        return Helper::Log(" PhonePlayer OpenWWWUrlFun urlStr:" + url);
    Helper::Log(" PC or Android urlStr: " + url);
    // Reached on every kind of device but the iPhone, where the address is only logged.
    engine::Browser::Open(url);
}

DESCRIBE(XUTActivity) {
    METHOD(GetEnterPrisonFubenId);
}

} // namespace client

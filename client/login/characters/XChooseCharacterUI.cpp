/*
 * Runs the window in which a player picks, deletes or creates a character. It has two pages, and
 * m_goCurrentUI tells which one shows; buttons and events behave according to it. Clicks mostly
 * become events, and other code answers by calling the setters here, which fill the slots, the
 * class description and the name field. Slots and class buttons carry their index as their object
 * name, and the click handlers read it back from there. The figure itself belongs to
 * CreateCharacterAnimManager, which is told of a chosen class and of drags.
 */
#include "client/login/characters/XChooseCharacterUI.h"

#include <algorithm>

#include "client/app/LoginLog.h"
#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/presentation/heroes/CreateCharacterAnimManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XMainUIManager.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/TouchListener.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Used for more than the list: it is also the number of class buttons and the number of detail
// icons and tags that Init looks up.
constexpr int leastSlots = 3;
constexpr float slotStep = 170; // from one to the next
// Slots go down from here: y is 320, 150, -20 and so on. The x is only a start, as LayOut replaces
// it.
const Vector3 firstSlot{38, 320, 0};

// Paths are looked up below CreateCharacterPanel; the numbers are text ids.
constexpr FixedText fixedTexts[] = {
    {"backbtn/backlabel", 728},
    {"ChooseCharacterUI/anniulv/Label", 11866},
    {"ChooseCharacterUI/title/Label", 614002},
    {"CreateCharacterUI/anniulv/Label", 11866},
    {"CreateCharacterUI/title/Label", 614003},
    {"GameObject/CharacterDetailUI/InfoBg/Pro/sc", 15262},
    {"GameObject/CharacterDetailUI/InfoBg/Pro/jd", 15263},
    {"GameObject/CharacterDetailUI/InfoBg/Pro/at", 12099},
    {"GameObject/CharacterDetailUI/InfoBg/Pro/ct", 15264},
    {"GameObject/CharacterDetailUI/InfoBg/changeVLabel", 15155},
};
constexpr int createText = 831, deleteText = 10027;

struct ClassLook {
    const char* vocation; // picture beside the description
    std::string stem;     // of faces and skills
    const char* tag;      // its strengths
};
// The order is that of the jobs, which count from 1. The third takes its faces and skills from
// another stem than its vocation picture, so the two names can't be merged into one.
const ClassLook classLooks[] = {
    {"Icon_js", "Icon_js", "Bg_zljs"}, {"Icon_fs", "Icon_fs", "Bg_zlfs"}, {"Icon_lm", "Icon_ld", "Bg_zllm"}};

// None for a class that nobody knows.
const ClassLook* LookOf(int job) {
    // Job 0 and job 4 both give null, and callers then set an empty picture name.
    return job >= 1 && static_cast<size_t>(job) <= std::size(classLooks) ? &classLooks[job - 1] : nullptr;
}

void Report(int state, int page) {
    LoginLog::getLogger().sendLog(state, page);
}

Sprite* PartOf(const SceneObject& object, const std::string& path) {
    // The path must exist below the object, since the result of Find is used at once.
    return object.Find(path)->GetComponent<Sprite>();
}

int NumberOf(const SceneObject& object) {
    // An object's name is its index here. Renaming a slot or a button changes what its click
    // means, and a name that is no number gives -1.
    return ParseNumber<int>(object.Name()).value_or(-1);
}

} // namespace

bool XChooseCharacterUI::Init() {
    XUIBaseLogic::Init();
    UITools::SetLabels(Owner().Find("CreateCharacterPanel"), fixedTexts);
    // Sets the place where the description comes to rest when it slides in.
    Detail->GetComponent<PositionTween>()->to = {100, -50, 0};
    for (int i = 0; i < leastSlots; ++i) {
        auto index = static_cast<size_t>(i);
        detailIcons[index] = PartOf(*Detail, "InfoBg/v" + std::to_string(i + 1));
        // The first tag has no number in its name: proTag, proTag2, proTag3.
        propertyTag[index] = PartOf(*Detail, "InfoBg/Pro/proTag" + (i == 0 ? "" : std::to_string(i + 1)));
    }
    for (const Ref<SceneObject>& part : {CharacterNameUI, PopText, RandomName})
        part->SetActive(false);
    CreateEnter->Owner().SetActive(false);

    // A touch listener reports both the press and the release, so the handler has to sort out the
    // release. Both enter buttons share it and it tells them apart by the page that shows.
    TouchListener::Of(ChooseEnter->Owner()).onPress.Add({this, &XChooseCharacterUI::OnPressEnter});
    TouchListener::Of(CreateEnter->Owner()).onPress.Add({this, &XChooseCharacterUI::OnPressEnter});
    TouchListener::Of(RandomBtn->Owner()).onPress.Add({this, &XChooseCharacterUI::OnPressRandomName});
    BackBtn->onClick.Add({this, &XChooseCharacterUI::OnClickBack});
    TouchListener::Of(*Owner().Find("CreateCharacterPanel/clickpanel"))
        .onDrag.Add({this, &XChooseCharacterUI::OnDragFigure});
    for (auto [button, event] :
         {std::pair("anniuhong", EEvent::Login_DeleteCancel), std::pair("anniulv", EEvent::Login_DeleteConfirm)})
        DeletePage->Find(button)->GetComponent<engine::Button>()->onClick.Add(
            [event](SceneObject*) { SendEvent(event); });
    // Holds a Ref and looks at it at each change, so a slider that still reports when the window
    // is gone does nothing.
    ScrollValue->onChange.Add([self = Ref(this)](ProgressBar*, float value) {
        if (self)
            self->OnScroll(value);
    });
    // The slots have to exist before LayOut can place them.
    ResetChooesChar(leastSlots);
    InitClasses();
    LayOut();
    return true;
}

void XChooseCharacterUI::InitClasses() {
    for (int i = 0; i < leastSlots; ++i) {
        SceneObject* button = CreatePage->Find("Vocation" + std::to_string(i + 1));
        // Vocation1 becomes "0", Vocation2 "1", Vocation3 "2". It is renamed only after the search
        // by its old name; OnClickClass and SelectClass depend on the new one.
        button->SetName(std::to_string(i));
        auto* grid = button->AddComponent<XChooseCharacterGrid>();
        CreateCharacterGrids.push_back(grid);
        for (const char* look : {"Select", "UnSelect"}) {
            SceneObject* label = button->Find(look)->Find("GameObject/Label");
            // Jobs count from 1 and buttons from 0, hence the step.
            label->GetComponent<Label>()->SetText(XUtil::GetCircleName(i + 1, 0));
        }
        grid->ImageBtn = button->GetComponent<engine::Button>();
        grid->ImageBtn->onClick.Add({this, &XChooseCharacterUI::OnClickClass});
    }
}

void XChooseCharacterUI::Show() {
    XUIBaseLogic::Show();
    ChoosePage->SetActive(false);
    CreatePage->SetActive(false);
    // Forgetting the page makes the next ShowPage switch it on, even if it is the one that showed
    // last time. Both pages stay dark until then.
    m_goCurrentUI = nullptr;
    SendEvent(EEvent::UI_Hide, EUIPanel::eMessageBox);
    XEventManager::SP().QueueEvent(EEvent::UI_Destory, EUIPanel::eLoginUI);
    XEventManager::SP().QueueEvent(EEvent::Login_RetActorList);
}

void XChooseCharacterUI::Hide() {
    XUIBaseLogic::Hide();
    // Next time the window opens, the first request for the description is again only noted, and
    // the description counts as out.
    IsClicked = m_isDetailIn = false;
}

void XChooseCharacterUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    // The list's parent moves while the player scrolls. The slots are placed anew only when its
    // height differs from the one LayOut noted.
    if (Charactors->Owner().LocalPosition().y != scrollViewPosY)
        LayOut();
}

// --- The list ---

XChooseCharacterGrid* XChooseCharacterUI::GridAt(int slot) const {
    // A slot outside the list gives null, and the setters below then do nothing. The sign is
    // checked before the cast, which would turn -1 into a huge number.
    return slot >= 0 && static_cast<size_t>(slot) < chooseList.size() ? chooseList[static_cast<size_t>(slot)].Get()
                                                                      : nullptr;
}

void XChooseCharacterUI::ResetChooesChar(int count) {
    // At least three slots stay, filled or not: a count of 1 gives 3, a count of 5 gives 5.
    size_t wanted = static_cast<size_t>(std::max(leastSlots, count));
    // Slots are taken from the end, so the names of those that remain still match their places in
    // the list.
    while (chooseList.size() > wanted) {
        if (chooseList.back())
            chooseList.back()->Owner().Destroy();
        chooseList.pop_back();
    }
    while (chooseList.size() < wanted)
        AddSlot();
    // New slots stand on a straight line until they are laid out, and the arrows depend on the
    // number of slots, so both are brought up to date here.
    LayOut();
    OnScroll(ScrollValue->Value());
}

void XChooseCharacterUI::AddSlot() {
    // Read before the slot is added to the list, so it is the place the slot will have there.
    int index = static_cast<int>(chooseList.size());
    SceneObject* slot = Copy(*SlotTemplate, Content.Get());
    slot->SetName(std::to_string(index));
    slot->SetLocalPosition(firstSlot - Vector3(0, slotStep * static_cast<float>(index), 0));
    slot->SetActive(true);
    auto* grid = slot->AddComponent<XChooseCharacterGrid>();
    // Fills the grid's parts from the DESCRIBE below; the lines that follow use deletebtn and need
    // this done.
    FillFromChildren(*grid, *slot);
    grid->ImageBtn = slot->GetComponent<engine::Button>();
    grid->ImageBtn->onClick.Add({this, &XChooseCharacterUI::OnClickSlot});
    UITools::SetLabel(slot, "rolenamebg/createlabel", createText);
    UITools::SetLabel(slot, "deletebtn/Label", deleteText);
    // The delete button takes the slot's number as its name, because OnClickDelete gets the button
    // and not the slot.
    grid->deletebtn->Owner().SetName(slot->Name());
    grid->deletebtn->onClick.Add({this, &XChooseCharacterUI::OnClickDelete});
    chooseList.push_back(grid);
}

void XChooseCharacterUI::LayOut() {
    // Noted first, so that OnFrame sees no difference until the list moves again.
    scrollViewPosY = Charactors->Owner().LocalPosition().y;
    for (const Ref<XChooseCharacterGrid>& grid : chooseList) {
        if (!grid)
            continue;
        Vector3 place = grid->Owner().LocalPosition();
        float fromMiddle = scrollViewPosY + place.y - 150;
        // Bends the column into an arc that is furthest right at the middle. With the list at
        // height 0, the slot at y 150 gets x 50, while those at 320 and -20 are 170 away and get
        // 50 - 28900 / 752, about 11.6. Only x changes, so repeated calls don't add up.
        place.x = fromMiddle * fromMiddle / -752 + 50;
        grid->Owner().SetLocalPosition(place);
    }
}

void XChooseCharacterUI::OnScroll(float value) {
    // Three slots fit without scrolling, so arrows show only from the fourth on. At 0 only the
    // lower one shows, at 0.5 both, at 1 only the upper one.
    bool hasMore = Content->ChildCount() > leastSlots;
    UpArrow->SetActive(hasMore && value > 0.1f);
    DownArrow->SetActive(hasMore && value < 0.99f);
}

void XChooseCharacterUI::SetRoleName(int slot, const std::string& text) {
    if (XChooseCharacterGrid* grid = GridAt(slot)) {
        // Each slot has two sets of labels, one for the chosen look and one for the other. Both
        // get the text, so SetDelBtnShow only has to switch between them.
        grid->RoleName->SetText(text);
        grid->RoleName2->SetText(text);
    }
}

void XChooseCharacterUI::SetRoleLevel(int slot, const std::string& text) {
    if (XChooseCharacterGrid* grid = GridAt(slot)) {
        grid->RoleLevel->SetText(text);
        grid->RoleLevel2->SetText(text);
    }
}

void XChooseCharacterUI::SetCircleIcon(int slot, bool isShown) {
    if (XChooseCharacterGrid* grid = GridAt(slot)) {
        grid->CircleIcon->SetActive(isShown);
        grid->CircleIcon2->SetActive(isShown);
    }
}

void XChooseCharacterUI::SetCharacterHeadImage(int slot, int job, const std::string& imageName, bool isCreate) {
    XChooseCharacterGrid* grid = GridAt(slot);
    if (!grid || isCreate) // classes keep the faces of the template
        return;
    const ClassLook* look = LookOf(job);
    // The name only tells whether the slot is taken; the picture itself follows from the job. For
    // job 3 the large face is "Icon_ldl_1" and the small one "Icon_ld1".
    bool isEmpty = imageName.empty();
    grid->RoleInfoObj->SetActive(isEmpty);
    grid->AddImage->Owner().SetActive(isEmpty);
    grid->touxiang->Owner().SetActive(!isEmpty);
    grid->touxiang->SetPictureName(look ? look->stem + "l_1" : "");
    grid->touxiang2->SetPictureName(look ? look->stem + "1" : "");
}

void XChooseCharacterUI::SetShowCreateLabel(int slot, bool isShown) {
    if (XChooseCharacterGrid* grid = GridAt(slot)) {
        // This label's state is also how SetDelBtnShow knows an empty slot, so set it before
        // calling that one.
        grid->CreateLabel->SetActive(isShown);
        grid->deletebtn->Owner().SetActive(!isShown);
    }
}

void XChooseCharacterUI::SetDelBtnShow(int selected) {
    for (size_t i = 0; i < chooseList.size(); ++i) {
        XChooseCharacterGrid* grid = chooseList[i].Get();
        if (!grid)
            continue;
        // The chosen slot shows the first set of labels and the large face, a filled slot that
        // isn't chosen the second set and the small face. An empty slot shows neither face.
        bool isChosen = static_cast<int>(i) == selected, isEmpty = grid->CreateLabel->IsActive();
        grid->deletebtn->Owner().SetActive(isChosen);
        for (const Ref<Label>& label : {grid->RoleLevel, grid->RoleName})
            label->Owner().SetActive(isChosen);
        for (const Ref<Label>& label : {grid->RoleLevel2, grid->RoleName2})
            label->Owner().SetActive(!isChosen && !isEmpty);
        grid->BackGround->SetPictureName(isChosen ? "Bg_jsd" : "Bg_jshd");
        // The two backgrounds may differ in size, so the sprite has to take the new picture's size
        // after each change.
        grid->BackGround->TakeOwnSize();
        grid->touxiang->Owner().SetActive(isChosen && !isEmpty);
        grid->touxiang2->Owner().SetActive(!isChosen && !isEmpty);
    }
}

void XChooseCharacterUI::SetSelectedCharacterName(const std::string& text) {
    Write(PlayerName, text);
}

void XChooseCharacterUI::InvokeEvent(int slot) {
    constexpr float moment = 0.2f;
    m_CurrIndex = slot;
    // Drops a call still waiting, so several requests within 0.2 seconds end in one event, for the
    // last slot asked for.
    NewCancelInvoke({this, &XChooseCharacterUI::ChooseSlot});
    NewInvoke({this, &XChooseCharacterUI::ChooseSlot}, moment);
}

void XChooseCharacterUI::ChooseSlot() {
    // Reads the slot when the time is up, not when it was asked for.
    SendEvent(EEvent::Login_ChooseCharacter, m_CurrIndex);
}

// --- The class ---

void XChooseCharacterUI::SetVocationName(const std::string& text) {
    Write(VocationName, text);
}

void XChooseCharacterUI::SetVocationDescription(const std::string& text) {
    Write(VocationDescription, text);
}

void XChooseCharacterUI::SetVocationIcon(int job) {
    const ClassLook* look = LookOf(job);
    // The picture takes the place of the written name, so one is switched on and the other off.
    VocationIcon->Owner().SetActive(true);
    VocationName->Owner().SetActive(false);
    VocationIcon->SetPictureName(look ? look->vocation : "");
}

void XChooseCharacterUI::ShowDetailJobIcon(int job) {
    const ClassLook* look = LookOf(job);
    // The number 1 after the stem is the small face, so the icons start at 2: job 1 gets Icon_js2,
    // Icon_js3 and Icon_js4.
    for (size_t i = 0; i < detailIcons.size(); ++i)
        detailIcons[i]->SetPictureName(look ? look->stem + std::to_string(i + 2) : "");
    for (size_t i = 0; i < propertyTag.size(); ++i) {
        propertyTag[i]->SetPictureName(look ? look->tag : "");
        propertyTag[i]->TakeOwnSize();
        // All tags get the class's picture, but only the one at the job's place is shown: job 2
        // shows proTag2. An unknown job shows none.
        propertyTag[i]->Owner().SetActive(static_cast<int>(i) == job - 1);
    }
}

void XChooseCharacterUI::SelectClass(const std::string& number) {
    // The exchange stores the new number and compares the old one with it. Choosing the same class
    // again leaves the flag alone, so its description doesn't slide in twice.
    if (std::exchange(m_class, number) != number)
        m_isDetailIn = false; // that of the new one comes in anew
    for (const Ref<XChooseCharacterGrid>& grid : CreateCharacterGrids) {
        // The buttons' names are just their indexes since InitClasses, so one digit matches one
        // button.
        bool isChosen = grid->Owner().Name().ends_with(number);
        grid->Owner().Find("Select")->SetActive(isChosen);
        grid->Owner().Find("UnSelect")->SetActive(!isChosen);
    }
    // Text that is no number becomes -1, which the manager turns away, leaving the figure as it
    // is.
    CreateCharacterAnimManager::SP().TriggerCreateActorEvent(ParseNumber<int>(number).value_or(-1));
}

void XChooseCharacterUI::OnHideMyDetail(bool isShown) {
    // It is asked for twice: when a class is chosen, and when its hero has arrived.
    if (!std::exchange(IsClicked, true) || (isShown && m_isDetailIn))
        return;
    m_isDetailIn = isShown;
    auto* slide = Detail->GetComponent<PositionTween>();
    slide->SetEnabled(true);
    // Coming in starts from the beginning; going out plays the same way backwards.
    if (isShown)
        slide->Restart();
    else
        slide->PlayReverse();
    // The enter button and the name field come and go with the description, so a player can't
    // enter a name before a class is presented.
    CreateEnter->Owner().SetActive(isShown);
    RandomName->SetActive(isShown);
}

// --- Pages ---

// The one that shows already stays as it is.
void XChooseCharacterUI::ShowPage(SceneObject& page) {
    if (m_goCurrentUI == &page)
        return;
    // The old page goes before m_goCurrentUI is overwritten, since that is the only note of it.
    SetShown(m_goCurrentUI, false);
    m_goCurrentUI = &page;
    page.SetActive(true);
}

void XChooseCharacterUI::ShowChooseCharacterUI() {
    CreateCharacterAnimManager::SP().IsCreate = false;
    // Looks for the stage before a figure is asked for; if it has been found already, the call
    // does nothing.
    CreateCharacterAnimManager::SP().InitManager();
    ChooseEnter->Owner().SetActive(true);
    ShowPage(*ChoosePage);
}

void XChooseCharacterUI::ShowCreateCharacterUI() {
    CreateCharacterAnimManager::SP().IsCreate = true;
    CreateCharacterAnimManager::SP().InitManager();
    // The create page's own enter button isn't switched on here; OnHideMyDetail does that when the
    // description comes in.
    ChooseEnter->Owner().SetActive(false);
    ShowPage(*CreatePage);
    SendEvent(EEvent::Hide_CharacterDetail, false);
    // Asks for a name right away, so the field needn't start empty.
    SendEvent(EEvent::CharOper_RandomName);
}

void XChooseCharacterUI::ShowDeleteCharacterUI(const std::string&, const std::string&, int, bool isShown) {
    // The page in the window is put away in either case. The question is asked by the common
    // message box, whose two answers send the same events as that page's buttons. The role's name
    // and level play no part.
    DeletePage->SetActive(false);
    if (!isShown)
        return;
    Callback<void(SceneObject*)> confirm = [](SceneObject*) { SendEvent(EEvent::Login_DeleteConfirm); };
    Callback<void(SceneObject*)> cancel = [](SceneObject*) { SendEvent(EEvent::Login_DeleteCancel); };
    SendEvent(EEvent::MessageBox, confirm, cancel, ask::text(10026), ask::text(deleteText));
}

void XChooseCharacterUI::PopUp(const std::string& text) {
    PopText->SetActive(true);
    if (auto* label = PopText->GetComponentBelow<Label>(true))
        label->SetText(text);
    // Both tweens start over, so a second message during the first is seen in full. The object is
    // made active before that.
    PopText->GetComponent<PositionTween>()->Restart();
    PopText->GetComponent<AlphaTween>()->Restart();
}

// --- Name and buttons ---

void XChooseCharacterUI::SetRandomName(const std::string& name) {
    NameInput->SetText(name);
}

std::string XChooseCharacterUI::GetRandomName() const {
    return NameInput->Text();
}

void XChooseCharacterUI::SetRandomNameBtnIsEnabled(bool isEnabled) {
    RandomBtn->SetEnabled(isEnabled);
}

void XChooseCharacterUI::SetEnterGameBtnIsEnabled(bool isEnabled) {
    ChooseEnter->SetEnabled(isEnabled);
    // Both buttons are set, whichever page shows, so the state holds after a change of page.
    CreateEnter->SetEnabled(isEnabled);
}

void XChooseCharacterUI::OnPressEnter(SceneObject*, bool isPressed) {
    // The release of the button arrives here too and must not enter the game a second time.
    if (!isPressed)
        return;
    bool isCreating = m_goCurrentUI == CreatePage;
    // Selected() is true while no class is chosen. In that case the player is told so and nothing
    // is sent.
    if (isCreating && CreateCharacterAnimManager::SP().Selected()) {
        PopUp("你需要先选择角色职业!!!");
        return;
    }
    // The flag tells the receiver whether to create a character first or to enter with the chosen
    // one.
    XEventManager::SP().QueueEvent(EEvent::Login_EnterGame, isCreating);
    XMainUIManager::SP().Reset();
    Report(5, 1);
}

void XChooseCharacterUI::OnPressRandomName(SceneObject*, bool isPressed) {
    if (!isPressed)
        return;
    SendEvent(EEvent::CharOper_RandomName);
    Report(4, 30);
}

void XChooseCharacterUI::OnClickSlot(SceneObject* slot) {
    // A click is sent at once, without the delay of InvokeEvent.
    SendEvent(EEvent::Login_ChooseCharacter, NumberOf(*slot));
    Report(4, NumberOf(*slot));
}

void XChooseCharacterUI::OnClickDelete(SceneObject* button) {
    SendEvent(EEvent::Login_DeleteUIOpen, NumberOf(*button));
}

void XChooseCharacterUI::OnClickClass(SceneObject* button) {
    int index = NumberOf(*button);
    // The button's name goes on as text, since SelectClass compares it with the names of the
    // buttons.
    SelectClass(button->Name());
    // Buttons 0 to 2 send 3 to 5, and report 10 to 12 below. Receivers of this event have to
    // expect the shifted numbers.
    SendEvent(EEvent::CharOper_SelectClassSex, index + 3);
    Report(4, index + 10);
}

void XChooseCharacterUI::OnClickBack(SceneObject*) {
    // Before a page shows there is nothing to go back from. The choosing page sends 0, the
    // creating page 1.
    if (m_goCurrentUI)
        SendEvent(EEvent::CharOper_ClickCloseBtn, m_goCurrentUI == ChoosePage ? 0 : 1);
}

void XChooseCharacterUI::OnDragFigure(SceneObject*, Vector2 movement) {
    CreateCharacterAnimManager::SP().OnDrop(movement);
}

// The parts of a slot, found by their names or paths below it. AddSlot fills them for the list;
// the class buttons use the same type but get only ImageBtn. The slot setters use the parts
// without asking, so a slot's template needs them although each is marked optional.
DESCRIBE(XChooseCharacterGrid) {
    CHILD(touxiang).Optional();
    CHILD(touxiang2).Optional();
    CHILD(BackGround).At("rolenamebg/grd").Optional();
    CHILD(AddImage).Optional();
    CHILD(deletebtn).Optional();
    CHILD(RoleLevel).At("rolenamebg/Select/rolelevel").Optional();
    CHILD(RoleName).At("rolenamebg/Select/rolename").Optional();
    CHILD(RoleLevel2).At("rolenamebg/Unselect/LV").Optional();
    CHILD(RoleName2).At("rolenamebg/Unselect/NM").Optional();
    CHILD(CreateLabel).At("rolenamebg/createlabel").Optional();
    CHILD(RoleInfoObj).At("rolenamebg/createTag").Optional();
    CHILD(CircleIcon).At("rolenamebg/Select/rolelevel/icon").Optional();
    CHILD(CircleIcon2).At("rolenamebg/Unselect/LV/icon").Optional();
}

// Paths start at the window's owner and have to match its object tree, so a renamed object needs
// its path changed here, and in fixedTexts if it is listed there.
DESCRIBE(XChooseCharacterUI) {
    CHILD(ChoosePage).At("CreateCharacterPanel/ChooseCharacterUI");
    CHILD(CreatePage).At("CreateCharacterPanel/CreateCharacterUI");
    CHILD(DeletePage).At("CreateCharacterPanel/DeleteCharacterUI");
    CHILD(Detail).At("CreateCharacterPanel/GameObject/CharacterDetailUI");
    CHILD(VocationName).At("CreateCharacterPanel/GameObject/CharacterDetailUI/VocationName");
    CHILD(VocationIcon).At("CreateCharacterPanel/GameObject/CharacterDetailUI/job");
    CHILD(VocationDescription).At("CreateCharacterPanel/GameObject/CharacterDetailUI/VocationDescription");
    CHILD(ChooseEnter).At("CreateCharacterPanel/ChooseCharacterUI/anniulv");
    CHILD(CreateEnter).At("CreateCharacterPanel/CreateCharacterUI/anniulv");
    CHILD(NameInput).At("CreateCharacterPanel/CreateCharacterUI/RandomName/TextBG");
    CHILD(RandomName).At("CreateCharacterPanel/CreateCharacterUI/RandomName");
    CHILD(RandomBtn).At("CreateCharacterPanel/CreateCharacterUI/RandomName/RandomBtn");
    CHILD(PopText).At("CreateCharacterPanel/CreateCharacterUI/PopText");
    CHILD(BackBtn).At("CreateCharacterPanel/backbtn");
    CHILD(CharacterNameUI).At("CreateCharacterPanel/ChooseCharacterUI/CharacterNameUI");
    CHILD(PlayerName).At("CreateCharacterPanel/ChooseCharacterUI/CharacterNameUI/PlayerName");
    CHILD(Charactors).At("CreateCharacterPanel/ChooseCharacterUI/Charactors");
    CHILD(Content).At("CreateCharacterPanel/ChooseCharacterUI/Charactors/Content");
    // The template lies beside the list and not in Content, so it doesn't count as a slot when
    // OnScroll counts the children.
    CHILD(SlotTemplate).At("CreateCharacterPanel/ChooseCharacterUI/Charactor");
    CHILD(UpArrow).At("CreateCharacterPanel/ChooseCharacterUI/UpDownTip/Up");
    CHILD(DownArrow).At("CreateCharacterPanel/ChooseCharacterUI/UpDownTip/Down");
    CHILD(ScrollValue).At("CreateCharacterPanel/ChooseCharacterUI/fadeSlider");
}

} // namespace client

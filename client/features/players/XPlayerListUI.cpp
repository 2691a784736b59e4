/*
 * Builds the window about another player from a few models and fills it through setters. Init
 * copies the models into buttons, gear cells and legend cells, and it has to run before Icon or
 * SetEquip can be used. A cell's number is its place in EquipItemList, and a button's place in
 * m_PlayListBtn is the PlayerAction that a tap hands to XPlayerListManager. The two columns, the
 * special page and the legend page share the same room, and the handlers of the two page buttons
 * show one of them at a time.
 */
#include "client/features/players/XPlayerListUI.h"

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/players/XPlayerListManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/TouchListener.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int levelMark = 3005, rebornMark = 3006;
constexpr int titleText = 11850, actionsText = 11849, levelText = 3387, jobText = 11851, guildText = 11852;
constexpr int privateText = 630500;                  // on pages about which nothing is told
// The order has to follow PlayerAction, because the place of a button is passed on as the action.
// The 0 keeps the first place filled without a button that can be seen.
constexpr int actionTexts[] = {0, 3029, 3032, 3036}; // by PlayerAction; this window is the first one itself
constexpr int lanterns = 2005, heads = 1002;         // a picture, an atlas

// What belongs into each cell. The sixth of both columns stays closed.
constexpr const char* cellPictures[] = {"0", "1", "7", "8", "9", "5", "2", "3", "4", "10", "6", "11"};
constexpr const char* specialPicture = "goods-item-bg2";
// Cells 0 to 5 are the left column and 6 to 11 the right, so these are the last of each.
constexpr int closedCells[] = {5, 11};
constexpr const char* legendPictures[] = {"0", "1", "7", "8", "9", "2", "3", "4", "10", "6"};

// The models are switched off in Init, so a copy is switched on here.
SceneObject* Add(const SceneObject* model, SceneObject* parent) {
    SceneObject* made = XUtil::Instantiate(model, parent);
    made->SetActive(true);
    return made;
}

XActionIcon* MakeIcon(SceneObject* object) {
    auto* icon = object->AddComponent<XActionIcon>();
    icon->BindParts();
    icon->NotUseImg = nullptr; // whether the user could wear it doesn't matter
    return icon;
}

void SetPicture(const Ref<Sprite>& sprite, const char* picture) {
    if (sprite)
        sprite->SetPictureName(picture);
}

} // namespace

// --- The window ---

bool XPlayerListUI::Init() {
    XUIBaseLogic::Init();
    // The models only serve to be copied; left on, they would show beside their copies.
    for (const Ref<SceneObject>& model : {LegendEquipCell, EquipIcon, LeftBgItem, RightBgItem, BtnItem})
        model->SetActive(false);
    // With markup on, a name that holds something like [00c517] would change its own colour
    // instead of being shown as typed. The level label keeps its markup, as SetLevel relies on it.
    for (Label* written : {PlayerName.Get(), nameLabel.Get(), groupLabel.Get()}) {
        if (written)
            written->SetMarkup(false); // players have written it
    }
    WriteTexts();
    MakeButtons();
    MakeCells();
    MakeLegendCells();
    if (m_ground)
        UITools::SetUITexture(m_ground.Get(), lanterns, false);
    // The window starts on the two columns. The handlers of the page buttons read the state of the
    // pages from the objects themselves, so both pages must be off here.
    ShowColumns(true);
    spcialEqu->SetActive(false);
    legendEquip->SetActive(false);
    OnTap(CloseBtn, {this, &XPlayerListUI::onClickCloseBtn});
    OnTap(SpcialBtn, {this, &XPlayerListUI::onClickSwitchBtn});
    OnTap(legendBtn, {this, &XPlayerListUI::onClicklegendBtn});
    return true;
}

void XPlayerListUI::WriteTexts() {
    UITools::SetLabels(&Owner(), {{"title/Sprite", titleText},
                                  {"button/Sprite/Label", actionsText},
                                  {"spcequip/Words", privateText},
                                  {"legendEquip/Words", privateText}});
    // The caption is a label on the parent of the value's own object, and it is left alone where
    // there is none.
    for (auto [value, text] :
         {std::pair(levelLabel.Get(), levelText), {jobLabel.Get(), jobText}, {groupLabel.Get(), guildText}}) {
        if (auto* caption = value->Owner().Parent()->GetComponent<Label>())
            caption->SetText(ask::text(text));
    }
}

void XPlayerListUI::MakeButtons() {
    for (int action : actionTexts) {
        SceneObject* button = Add(BtnItem.Get(), BtnGrid.Get());
        m_PlayListBtn.push_back(button);
        // The action of this window itself gets a button that is never seen. It leaves the grid,
        // so that it takes no place there, but stays in m_PlayListBtn, so that the others keep
        // their numbers. Show also uses it to put the highlight away.
        if (action == 0) {
            button->SetParentKeepLocal(BtnGrid->Parent());
            button->SetActive(false);
            continue;
        }
        // The button has already been added, so the name is its place in the list: the second one
        // is called "1", which is PlayerAction::PrivateChat.
        button->SetName(std::to_string(m_PlayListBtn.size() - 1));
        Write(button, "label", ask::text(action));
        TouchListener& fingers = TouchListener::Of(*button);
        fingers.onClick.Add({this, &XPlayerListUI::onClickPlayerListBtn});
        fingers.onHover.Add({this, &XPlayerListUI::onHoverPlayerListBtn});
    }
    Reposition(BtnGrid.Get());
}

void XPlayerListUI::Show() {
    XUIBaseLogic::Show();
    // The highlight stays on the button that was last hovered, so it is moved to the hidden first
    // button each time the window appears.
    if (!m_PlayListBtn.empty())
        onHoverPlayerListBtn(m_PlayListBtn[0].Get(), false); // nobody sees it there
}

// --- The cells ---

void XPlayerListUI::MakeCells() {
    for (int cell = 0; cell < columnCells; ++cell)
        MakeCell(cell, LeftBgItem.Get(), LeftGrid.Get());
    for (int cell = columnCells; cell < 2 * columnCells; ++cell)
        MakeCell(cell, RightBgItem.Get(), RightGrid.Get());
    // Cells 12 to 15 go to shenfu0 to shenfu3 on the special page. Those places are fixed, so no
    // grid has to be laid out for them.
    for (int cell = 2 * columnCells; cell < equipCells; ++cell)
        MakeCell(cell, LeftBgItem.Get(), spcialEqu->Find("shenfu" + std::to_string(cell - 2 * columnCells)));
    // The parent of the icon is the ground that MakeCell made, so the whole cell goes. It still
    // has its icon, and code that walks through all the cells needs no exception for it. This
    // comes before the grids are arranged.
    for (int cell : closedCells)
        Icon(cell)->Owner().Parent()->SetActive(false);
    Reposition(LeftGrid.Get());
    Reposition(RightGrid.Get());
}

// Puts an icon on a ground and enters it in EquipItemList. Cells below 12 take their picture from
// cellPictures, while the four special ones share a single picture.
void XPlayerListUI::MakeCell(int cell, const SceneObject* model, SceneObject* parent) {
    SceneObject* ground = Add(model, parent);
    ground->SetName(std::to_string(cell));
    SceneObject* icon = Add(EquipIcon.Get(), ground);
    icon->Find("bg")->GetComponent<Sprite>()->SetPictureName(cell < 2 * columnCells ? cellPictures[cell]
                                                                                    : specialPicture);
    EquipItemList[static_cast<size_t>(cell)] = MakeIcon(icon);
}

// These cells get a background picture only. They have no XActionIcon and aren't in EquipItemList,
// so SetEquip doesn't reach them.
void XPlayerListUI::MakeLegendCells() {
    for (int cell = 0; cell < legendCells; ++cell) {
        SceneObject* made = Add(LegendEquipCell.Get(), Legendnode.Get());
        made->SetName(std::to_string(cell));
        made->Find("ActionIcon/bg")->GetComponent<Sprite>()->SetPictureName(legendPictures[cell]);
    }
    Reposition(Legendnode.Get());
}

// Other numbers are ignored. The icon is switched on even for an empty cell, because the
// background that tells what belongs there is a child of it.
void XPlayerListUI::SetEquip(int cell, bool isWorn) {
    if (cell < 0 || cell >= equipCells)
        return;
    Icon(cell)->Owner().SetActive(true);
    Icon(cell)->Owner().Find("bg")->SetActive(!isWorn);
}

// --- Pages ---

void XPlayerListUI::ShowColumns(bool isShown) {
    LeftGrid->Parent()->SetActive(isShown);
    RightGrid->Parent()->SetActive(isShown);
}

// Works as a toggle. The columns and the legend button come back when the special page closes, and
// go when it opens. With the other button hidden, the user has to return to the columns before he
// can open the legend.
void XPlayerListUI::onClickSwitchBtn(SceneObject*) {
    bool wasShown = spcialEqu->IsActive();
    SetPicture(SpcialSprite, wasShown ? "special-btn" : "equip-btn");
    ShowColumns(wasShown);
    spcialEqu->SetActive(!wasShown);
    legendEquip->SetActive(false);
    legendBtn->SetActive(wasShown);
}

// The counterpart of onClickSwitchBtn: while the legend is open, the button for the special page
// is hidden.
void XPlayerListUI::onClicklegendBtn(SceneObject*) {
    bool wasShown = legendEquip->IsActive();
    SetPicture(legendSprite, wasShown ? "legendbtn_1" : "legendbtn_2");
    ShowColumns(wasShown);
    spcialEqu->SetActive(false);
    legendEquip->SetActive(!wasShown);
    SpcialBtn->SetActive(wasShown);
}

// --- Who he is ---

void XPlayerListUI::SetName(const std::string& name) {
    for (Label* label : {PlayerName.Get(), nameLabel.Get()}) {
        if (label)
            label->SetText(name);
    }
}

void XPlayerListUI::SetHead(uint32_t iconId) {
    if (iconId == 0)
        return;
    Helper::LogFormat("My Head Icon is {0}", iconId);
    XUIDynamicAtlas::SP().SetSprite(headSprite.Get(), heads, std::to_string(iconId), true, {});
}

// Each part has a colour of its own. Level 80 with nCircle 2 gives a green "2" with its mark and
// then a near-white "80" with its mark; with nCircle 0 only the second part is written.
void XPlayerListUI::SetLevel(int level, int nCircle) {
    std::string text;
    if (nCircle > 0)
        text = "[-][00c517]" + std::to_string(nCircle) + ask::text(rebornMark) + "[-]";
    levelLabel->SetText(text + "[-][fdfdfd]" + std::to_string(level) + ask::text(levelMark) + "[-]");
}

void XPlayerListUI::SetJob(const std::string& job) {
    jobLabel->SetText(job);
}

void XPlayerListUI::SetGuild(const std::string& guildName) {
    groupLabel->SetText(guildName);
}

void XPlayerListUI::SetFightPower(uint32_t power) {
    FightPower->SetText(std::to_string(power));
}

void XPlayerListUI::SetVipLevel(int vipLevel) {
    // Below 1 the badge is hidden and its picture is left as it was. Otherwise level 3 takes the
    // picture "VIP3", and the size is taken afterwards, as it depends on the picture.
    vipSprite->Owner().SetActive(vipLevel >= 1);
    if (vipLevel < 1)
        return;
    vipSprite->SetPictureName("VIP" + std::to_string(vipLevel));
    vipSprite->TakeOwnSize();
}

// --- Buttons ---

void XPlayerListUI::onClickPlayerListBtn(SceneObject* button) {
    // The place in the list is the action, so place 2 is PlayerAction::Team. An object that isn't
    // in the list does nothing, and the window stays open.
    auto place = std::ranges::find(m_PlayListBtn, button, &Ref<SceneObject>::Get);
    if (place == m_PlayListBtn.end())
        return;
    XPlayerListManager::SP().Process(static_cast<int>(place - m_PlayListBtn.begin()));
    SendEvent(EEvent::UI_Hide, EUIPanel::ePlayerListUI);
}

// Moves the one highlight under the given button. The flag isn't read, so the highlight stays
// where it is when the pointer leaves.
void XPlayerListUI::onHoverPlayerListBtn(SceneObject* button, bool) {
    if (!Select || !button)
        return;
    Select->SetParentKeepLocal(button);
    Select->SetLocalPosition(Vector3(0));
}

void XPlayerListUI::onClickCloseBtn(SceneObject*) {
    SendEvent(EEvent::UI_Destory, EUIPanel::ePlayerListUI);
}

// The parts marked Optional are the ones that the code tests for null before it uses them.
DESCRIBE(XPlayerListUI) {
    CHILD(PlayerName).At("attr/name").Optional();
    CHILD(FightPower).At("attr/fightattr/label");
    CHILD(nameLabel).At("mainInfo/headbg/Label").Optional();
    CHILD(headSprite).At("mainInfo/headbg/head");
    CHILD(levelLabel).At("mainInfo/Level/Label");
    CHILD(jobLabel).At("mainInfo/job/Label");
    CHILD(groupLabel).At("mainInfo/hanghui/Label");
    CHILD(vipSprite).At("mainInfo/vip");
    CHILD(CloseBtn).At("closeBtn");
    CHILD(SpcialBtn).At("teshuBtn");
    CHILD(SpcialSprite).At("teshuBtn/Sprite");
    CHILD(legendBtn).At("legendBtn");
    CHILD(legendSprite).At("legendBtn/Sprite");
    CHILD(spcialEqu).At("spcequip");
    CHILD(legendEquip).At("legendEquip");
    CHILD(Legendnode).At("legendEquip/grid");
    CHILD(LegendEquipCell);
    CHILD(EquipIcon);
    CHILD(LeftBgItem).At("leftequip/item");
    CHILD(LeftGrid).At("leftequip/grid");
    CHILD(RightBgItem).At("rightequip/item");
    CHILD(RightGrid).At("rightequip/grid");
    CHILD(BtnItem).At("button/item");
    CHILD(BtnGrid).At("button/grid");
    CHILD(Select).At("button/select");
    CHILD(ModelPanel).At("model/player");
    CHILD(ModelTexture).At("model/player/rtt");
    CHILD(m_ground).At("model/player/rtt/ModelBG").Optional();
}

} // namespace client

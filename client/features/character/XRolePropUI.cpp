#include "client/features/character/XRolePropUI.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/character/RolePages.h"
#include "client/features/character/XUTRoleProp.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/widgets/LeftScrollUI.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/TouchListener.h"
#include "tables/VocationType.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgTouxian.h"

namespace client {

namespace {

constexpr const char *chosen = "selected_button", *unchosen = "no_select";
constexpr Color chosenColor{1, 1, 1, 1};
constexpr Color unchosenColor{165 / 255.0f, 145 / 255.0f, 105 / 255.0f, 1};
constexpr Color closedColor{85 / 255.0f, 90 / 255.0f, 95 / 255.0f, 1};
constexpr int fontSize = 52;
constexpr int strengthText = 12333, starsText = 13821, groundPicture = 4044;

constexpr bool Is(int page, RolePageType type) {
    return page == static_cast<int>(type);
}

void ShowTip(SceneObject* tip, bool isShown, BodyBonus (*tell)()) {
    if (!tip)
        return;
    tip->SetActive(isShown);
    if (!isShown)
        return;
    BodyBonus bonus = tell();
    Write(tip, "Title", bonus.title);
    Write(tip, "Content", bonus.content);
}

// The classes stand differently on the floor.
float HeightOfReflection() {
    constexpr int warrior = 103, mage = 104, archer = 105; // game parameters
    constexpr float usual = 136;
    const XMainPlayer* player = XMainPlayer::Get();
    int vocation = player ? player->Vocation : 0;
    const XCfgGameParam* row = XCfgGameParamMgr::SP().GetConfig(vocation == VocationType::Mage     ? mage
                                                                : vocation == VocationType::Archer ? archer
                                                                                                   : warrior);
    return row ? static_cast<float>(row->Value()) : usual;
}

} // namespace

bool XRolePropUI::Init() {
    XUIBaseLogic::Init();
    OnTap(ExitBtn, {this, &XRolePropUI::Exit});
    if (EquipPanelTrans) {
        roleEquip.OnCreate(EquipPanelTrans.Get());
        RoleEquip.OnCreated(&roleEquip);
    }
    if (ModeTextureDown)
        ModeTextureDown->Owner().SetLocalPosition({0, HeightOfReflection(), 0});
    if (Ground)
        UITools::SetUITexture(Ground.Get(), groundPicture, false);
    SetShown(AchieveBtn, false);
    Write(StrengThenBtn, "Label", ask::text(strengthText));
    Write(StarBtn, "Label", ask::text(starsText));
    if (StrengThenBtn)
        TouchListener::Of(*StrengThenBtn).onPress.Set({this, &XRolePropUI::OnPressStrengthenBtn});
    if (StarBtn)
        TouchListener::Of(*StarBtn).onPress.Set({this, &XRolePropUI::OnPressStarBtn});
    MakeButtons();
    m_ChildPanelIdList.push_back(EUIPanel::eBagSellItemUI);
    return true;
}

void XRolePropUI::MakeButtons() {
    constexpr float first = 164, step = 66.3f;
    m_propLeftPageDic.clear();
    if (!LeftScroll)
        return;
    LeftScrollUI list(LeftScroll.Get(), first, step);
    for (const RolePages::Entry* entry : RolePages::InOrder()) {
        int page = static_cast<int>(entry->number);
        std::string text = ask::text(entry->tab.text);
        SceneObject* object = list.AddItem(entry->tab.picture, text);
        if (!object)
            continue;
        auto button = std::make_unique<RolePropLeftPageItem>(object, page, text, entry->tab.redDot);
        button->SetSpriteName(chosen, unchosen, unchosen, closedColor);
        button->SetLabelColor(chosenColor, unchosenColor);
        button->SetLabelFont(fontSize, fontSize);
        m_propLeftPageDic[page] = std::move(button);
    }
    list.SetCanScroll(false); // they all fit
}

void XRolePropUI::Show() {
    XUIBaseLogic::Show();
    SetBtnState();
    SendEvent(EEvent::Show_NewItem, false);
    if (const XMainPlayer* player = XMainPlayer::Get())
        NameLabel->SetText(player->Name());
    ShowLevel();
    SetTouxianSprite();
}

void XRolePropUI::Hide() {
    XUIBaseLogic::Hide();
    RoleEquip.OnHide();
    for (const Ref<SceneObject>& tip : {StrengthenTip, StarTip}) {
        SetShown(tip, false); // the finger may still be down
    }
    if (auto button = m_propLeftPageDic.find(mCurrPage); button != m_propLeftPageDic.end())
        button->second->SetSelect(false);
    mCurrPage = -1;
}

void XRolePropUI::Exit(SceneObject*) {
    SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI);
}

// --- Pages ---

bool XRolePropUI::GetBtnState(int page) const {
    const RolePages::Entry* entry = RolePages::Of(static_cast<RolePageType>(page));
    return !entry || ask::isFunctionOpen(entry->tab.function);
}

void XRolePropUI::SetCurrPage(int page) {
    const RolePages::Entry* entry = RolePages::Of(static_cast<RolePageType>(page));
    if (page == mCurrPage || !m_propLeftPageDic.contains(page) || !entry)
        return;
    if (!GetBtnState(page))
        return ask::tellWhenFunctionOpens(entry->tab.function);
    if (auto former = m_propLeftPageDic.find(mCurrPage); former != m_propLeftPageDic.end())
        former->second->SetSelect(false);
    mCurrPage = page;
    m_propLeftPageDic[page]->SetSelect(true);
    SendEvent(EEvent::Role_PageChange, page);
    SetAttr(page);
}

// What stands beside that page only.
void XRolePropUI::SetAttr(int page) {
    if (Title)
        Title->SetActive(Is(page, RolePageType::Title));
    for (const Ref<SceneObject>& button : {StrengThenBtn, StarBtn}) {
        SetShown(button, Is(page, RolePageType::Pack));
    }
}

void XRolePropUI::SetLeftPageShow(bool isBag) {
    for (const auto& [page, button] : m_propLeftPageDic)
        button->SetActive(XUTRoleProp::IsShowBagPanel(page) == isBag);
    if (auto* grid = LeftScroll ? LeftScroll->GetComponentBelow<Layout>(true) : nullptr)
        grid->Reposition();
}

void XRolePropUI::SetBtnState() {
    for (const auto& [page, button] : m_propLeftPageDic)
        button->SetOpenState(GetBtnState(page));
}

// --- The player ---

void XRolePropUI::SetItem(int page) {
    if (Is(page, RolePageType::Pack) || Is(page, RolePageType::BagShop))
        RoleEquip.OnShow();
    else
        RoleEquip.OnHide();
}

void XRolePropUI::SetEquipPanelShow(bool isShown) {
    ModelPanel->SetActive(isShown);
    EquipPanel->SetActive(isShown);
}

void XRolePropUI::SetFightPower(uint32_t power) {
    FightLabel->SetText(std::to_string(power));
}

void XRolePropUI::AttrChanged(XDynamicAttrMgr& changes) {
    if (changes.Has(EPD::PROP_CREATURE_LEVEL) || changes.Has(EPD::PROP_ACTOR_CIRCLE))
        ShowLevel();
    if (changes.Has(EPD::PROP_ACTOR_BATTLE_POWER))
        SetFightPower(changes.GetUInt(EPD::PROP_ACTOR_BATTLE_POWER));
    if (changes.Has(EPD::PROP_ACTOR_TOUXIAN_ID))
        SetTouxianSprite();
}

void XRolePropUI::SetTouxianSprite() {
    XMainPlayer* player = XMainPlayer::Get();
    const XCfgTouxian* rank =
        player ? XCfgTouxianMgr::SP().GetConfig(player->DynGet(EPD::PROP_ACTOR_TOUXIAN_ID)) : nullptr;
    if (!TouxianSprite)
        return;
    TouxianSprite->Owner().SetActive(rank != nullptr);
    if (rank)
        TouxianSprite->SetPictureName(std::string(rank->Name()));
}

void XRolePropUI::ShowLevel() {
    const XMainPlayer* player = XMainPlayer::Get();
    int peak = UITools::PeakdnessLevel(-1, -1);
    LevelLabel->SetText("Lv." + std::to_string(peak > 0 ? peak : player ? player->Level() : 0));
    SetShown(circleIconTr, peak > 0);
}

// --- Tips ---

void XRolePropUI::OnPressStrengthenBtn(SceneObject*, bool isPressed) {
    ShowTip(StrengthenTip.Get(), isPressed, &BodyBonus::OfStrength);
}

void XRolePropUI::OnPressStarBtn(SceneObject*, bool isPressed) {
    ShowTip(StarTip.Get(), isPressed, &BodyBonus::OfStars);
}

DESCRIBE(XRolePropUI) {
    CHILD(ModelPanel).At("RootWin/RoleModelPanel");
    CHILD(ModelTexture).At("RootWin/RoleModelPanel/RoleModel").FirstBelow();
    CHILD(ModeTextureDown).At("RootWin/RoleModelPanel/RoleModel/RoleModelFollow").Optional();
    CHILD(Ground).At("RootWin/RoleModelPanel/Sprite").FirstBelow().Optional();
    CHILD(EquipPanel).At("RootWin/EquipPanel");
    CHILD(Title).At("RootWin/EquipPanel/title").Optional();
    CHILD(TouxianSprite).At("RootWin/EquipPanel/attr/touxian").Optional();
    CHILD(StrengThenBtn).At("RootWin/EquipPanel/strengthen/Btn").Optional();
    CHILD(StrengthenTip).At("RootWin/EquipPanel/strengthen/Tip").Optional();
    CHILD(AchieveBtn).At("RootWin/EquipPanel/strengthen/AchieveBtn").Optional();
    CHILD(StarBtn).At("RootWin/EquipPanel/Star/Btn").Optional();
    CHILD(StarTip).At("RootWin/EquipPanel/Star/Tip").Optional();
    CHILD(EquipPanelTrans).At("RootWin/EquipPanel/EquipPanel").Optional();
    CHILD(NameLabel).At("RootWin/EquipPanel/attr/name").FirstBelow();
    CHILD(LevelLabel).At("RootWin/EquipPanel/attr/lv");
    CHILD(circleIconTr).At("RootWin/EquipPanel/attr/icon").Optional();
    CHILD(FightLabel).At("RootWin/EquipPanel/attr/fight/label").FirstBelow();
    CHILD(LeftScroll).At("RootWin/scrollbg/left-scroll").Optional();
    CHILD(ExitBtn).At("RootWin/ExitBtn").Optional();
    PROPERTY(CurrPage, CurrPage, SetCurrPage);
    METHOD(GetBtnState);
    METHOD(SetFightPower);
}

} // namespace client

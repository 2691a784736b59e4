#include "client/features/trade/score/XScorePageUI.h"

#include <algorithm>

#include "client/features/trade/treasure/XTreasurePageUI.h"
#include "client/slots/ItemFunc.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int exchangeText = 3329, tooLittleText = 3328;
constexpr int priceText = 11465, priceWithThingText = 11466;
constexpr int gotText = 11461, noNewsText = 628880;
constexpr int picture = 4106;
constexpr size_t mostTabs = 5;

std::string_view NameOf(int itemId) {
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(itemId);
    return row ? row->Name() : "";
}

} // namespace

// --- The page ---

void XScorePageUI::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    OnTap(m_exit, [] { SendEvent(EEvent::TreasurePageChange, ETreasurePage::TreasurePage); });
    UITools::SetUITexture(m_picture.Get(), picture, false);
    InitBtnItem();
    InitLang();
}

void XScorePageUI::InitLang() {
    UITools::SetLabels(m_root.Get(), {{"Record/Label", 11462},
                                      {"Record/bar1/Label", 11463},
                                      {"Record/bar2/Label", 11464},
                                      {"bg/JinbiCell/Label", 11480},
                                      {"bg/GetBtn/Label", exchangeText},
                                      {"title", 11475}});
}

void XScorePageUI::InitBtnItem() {
    constexpr float step = 105, first = -200, height = 158;
    if (!m_tabs || !m_tab)
        return;
    for (const auto& [type, goods] : XTreasureManager::SP().GetCfgList()) {
        if (m_pageBtn.size() == mostTabs)
            return;
        auto index = static_cast<int>(m_pageBtn.size());
        SceneObject* tab = Copy(*m_tab, m_tabs.Get());
        tab->SetName(std::to_string(index));
        tab->SetLocalPosition({step * static_cast<float>(index) + first, height, 0});
        std::string name(goods.front()->itemTypeName());
        m_pageBtn.push_back(std::make_unique<ScorePageItem>(tab, index, name, type));
    }
}

void XScorePageUI::Show() {
    XUIBase::Show();
    SetCurrPage(0);
    ShowPoints();
    UpdateNews();
    if (m_title)
        m_TitleEffect.SetShown(true, *m_title);
}

void XScorePageUI::ShowPoints() {
    XMainPlayer* player = XMainPlayer::Get();
    if (m_points && player)
        m_points->SetText(std::to_string(player->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_DMKJ_POINT)));
}

void XScorePageUI::UpdateNews() {
    const XTreasureManager::News& news = XTreasureManager::SP().GetHuntTreasureExNews();
    XTreasurePageUI::SetLog(m_newsLabel.Get(), news, gotText);
    if (m_newsLabel && news.empty())
        m_newsLabel->SetText(std::string(XStringManager::SP().GetString(noNewsText)));
}

// --- Tabs ---

void XScorePageUI::SetCurrPage(int page) {
    mCurrPage = page;
    OnPageChange();
    for (size_t i = 0; i < m_pageBtn.size(); ++i)
        m_pageBtn[i]->SetSelect(static_cast<int>(i) == page);
}

void XScorePageUI::OnPageChange() {
    if (mCurrPage < 0 || static_cast<size_t>(mCurrPage) >= m_pageBtn.size())
        return;
    uint16_t type = m_pageBtn[static_cast<size_t>(mCurrPage)]->GetPageItemType();
    const XTreasureManager::Goods& all = XTreasureManager::SP().GetCfgList();
    auto goods = std::ranges::find(all, type, &XTreasureManager::Goods::value_type::first);
    if (goods != all.end())
        UpdateShopList(goods->second);
}

// --- Goods ---

void XScorePageUI::UpdateShopList(const std::vector<const XCfgHuntShop*>& goods) {
    if (!m_row || !m_grid || !m_rightScroll)
        return;
    while (m_scrollItemList.size() > goods.size())
        m_scrollItemList.pop_back();
    while (m_scrollItemList.size() < goods.size())
        m_scrollItemList.push_back(std::make_unique<ScrollItem>(Copy(*m_row, &m_grid->Owner()), *this));
    for (size_t i = 0; i < goods.size(); ++i)
        m_scrollItemList[i]->SetInfo(*goods[i]);
    if (!goods.empty())
        SetPreSelectItem(*m_scrollItemList.front());
    m_grid->Reposition();
    m_rightScroll->ResetPosition();
}

void XScorePageUI::SetPreSelectItem(const ScrollItem& chosen) {
    for (const auto& item : m_scrollItemList)
        item->SetSelectState(item.get() == &chosen);
}

XScorePageUI::ScrollItem::ScrollItem(SceneObject* row, XScorePageUI& parent)
    : m_gameObject(row), buyBtn(row->Find("buybtn")), selectSprite(row->Find("selectSprite")) {
    row->SetActive(true);
    if (const SceneObject* name = row->Find("itemname"))
        m_nameLabel = name->GetComponentBelow<Label>(true);
    if (const SceneObject* tip = row->Find("tip"))
        m_tipLabel = tip->GetComponentBelow<Label>(true);
    if (SceneObject* cell = row->Find("item")) {
        auto* icon = cell->AddComponent<XActionIcon>();
        icon->BindParts();
        m_actionIcon.SetUIIcon(icon);
    }
    OnTap(row, {&parent, [this, &parent] { parent.SetPreSelectItem(*this); }});
}

XScorePageUI::ScrollItem::~ScrollItem() {
    if (m_gameObject) // else the window has taken it along
        m_gameObject->Destroy();
}

void XScorePageUI::ScrollItem::SetSelectState(bool isSelected) {
    SetShown(selectSprite, isSelected);
}

void XScorePageUI::ScrollItem::SetInfo(const XCfgHuntShop& info) {
    m_info = &info;
    ShowThing();
    ShowPrice();
}

void XScorePageUI::ScrollItem::ShowThing() {
    m_actionIcon.Reset();
    m_actionIcon.SetLogicData(ActionIcon_Type::ActionIcon_Show, m_info->itemid());
    m_actionIcon.item = ItemFunc::MakeItem(static_cast<uint32_t>(m_info->itemid()));
    const XCfgItem* row = m_actionIcon.item ? m_actionIcon.item->CfgItem() : nullptr;
    if (m_nameLabel)
        m_nameLabel->SetText(std::string(row ? row->Name() : ""));
    if (!row)
        return;
    m_actionIcon.item->starLevel = static_cast<uint8_t>(m_info->starLevel());
    XActionIcon::Look look = XActionIcon::Look::Of(*row, 1);
    look.state = ItemFunc::CompareEquip(m_actionIcon.item);
    look.isBound = look.isEquipment = true;
    look.stars = m_info->starLevel();
    m_actionIcon.SetSprite(look);
}

void XScorePageUI::ScrollItem::ShowPrice() {
    const XStringManager& texts = XStringManager::SP();
    bool isAffordable = XTreasureManager::CanAfford(*m_info);
    UITools::SetLabel(buyBtn.Get(), "label", isAffordable ? exchangeText : tooLittleText);
    if (auto* frame = buyBtn ? buyBtn->GetComponent<Sprite>() : nullptr)
        frame->SetEnabled(isAffordable);
    if (!m_tipLabel)
        return;
    std::string_view thing = m_info->costnum_2() != 0 ? NameOf(m_info->costid_2()) : "";
    m_tipLabel->SetText(thing.empty()
                            ? texts.Format(priceText, m_info->costnum_1())
                            : texts.Format(priceWithThingText, thing, m_info->costnum_1(), m_info->costnum_2()));
}

DESCRIBE(XScorePageUI) {
    CHILD(m_tabs).At("bg/left-scroll").Optional();
    CHILD(m_tab).At("bg/left-scroll/top-btn").Optional();
    CHILD(m_rightScroll).At("bg/right-scroll").Optional();
    CHILD(m_row).At("bg/right-scroll/sellitem").Optional();
    CHILD(m_grid).At("bg/right-scroll/Grid").Optional();
    CHILD(m_exit).At("bg/ExitBtn").Optional();
    CHILD(m_picture).At("bg/bgTexture").Optional();
    CHILD(m_points).At("bg/JinbiCell/countLab").FirstBelow().Optional();
    CHILD(m_newsLabel).At("Record/treasurenews/log/label").Optional();
    CHILD(m_title).At("title").Optional();
}

} // namespace client

// What the page shows of the chosen piece.
#include <cmath>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/features/forge/rules/Missing.h"
#include "client/features/forge/rules/Strengthening.h"
#include "client/features/forge/strengthen/XUIStrengthenPage.h"
#include "client/resources/start/AppLoader.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XItemTip.h"
#include "engine/widgets/Layout.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgStrengthen.h"

namespace client {

namespace {

constexpr int powerText = 11418, experienceText = 12967, highestExperienceText = 13208;

std::string MoneyCount(uint32_t amount) {
    if (AppLoader::IsEuropean())
        return UITools::GetCoinString(amount);
    constexpr std::pair<double, int> units[] = {{1e8, 13030}, {1e4, 3159}};
    for (const auto& [unit, text] : units) {
        if (amount >= unit)
            return FormatText("{0}{1}", std::nearbyint(amount / unit * 10) / 10, ask::text(text));
    }
    return std::to_string(amount);
}

// 0 for what the row hasn't got.
float ValueOf(const XCfgStrengthen* row, int attribute) {
    auto types = row ? row->AttrTypes() : decltype(row->AttrTypes())();
    for (size_t i = 0; i < types.size(); ++i) {
        if (types[i] == attribute)
            return i < row->AttrValues().size() ? row->AttrValues()[i] : 0;
    }
    return 0;
}

// Of the levels above the highest one, which a piece may keep when the tables change.
int ExperienceAbove(const XUserItem& item, int highest) {
    uint32_t sum = 0;
    for (int level = highest + 1; level <= item.btStrong; ++level) {
        const XCfgStrengthenConsume* step = XCfgStrengthenConsumeMgr::SP().GetConfig(level);
        sum += step ? step->NeedExp() : 0;
    }
    return static_cast<int>(sum);
}

} // namespace

void XUIStrengthenPage::SetAttackLabelValue(int value) {
    AttackLabel->SetText(FormatText(ask::text(powerText), value));
}

void XUIStrengthenPage::ShowItem(const Item& item, bool isAnimated) {
    m_item = item;
    int highest = item ? item->GetItemMaxStrongLevel() : 0;
    bool canGrow = item && item->btStrong < highest, hasSteps = item && NextStep(*item);
    SetShown(EquipItem, item != nullptr);
    SetShown(StaticNextLevelLabel, canGrow);
    SetShown(MaxLevelTip, item && !canGrow);
    SetShown(ItemIcon, canGrow && hasSteps);
    SetShown(ItemCostLab, canGrow && hasSteps);
    SetShown(Progress, hasSteps);
    SetShown(AttackLabel, item != nullptr);
    if (!item) {
        for (const Ref<SceneObject>& row : m_attributes)
            row->SetActive(false);
        return;
    }
    auto next = std::make_shared<XUserItem>();
    next->CopyData(*item);
    ++next->btStrong;
    EquipItemData.SetItemData(next);
    EquipItemData.GetActionIcon()->SetStrong(0); // that level stands below
    NextLevelLabel->SetText(std::to_string(next->btStrong));
    ShowAttributes(*item);
    RefreshCurMoney();
    SetProgress(*item, isAnimated);
}

// --- What it gains ---

void XUIStrengthenPage::ShowAttributes(const XUserItem& item) {
    const XCfgItem& row = *item.CfgItem();
    auto level = static_cast<uint8_t>(item.GetItemStrongLevel());
    bool canGrow = CanGrow(item);
    const XCfgStrengthen* now = ItemFunc::GetStrengthenCfg(row, row.StrengthenID(), level);
    const XCfgStrengthen* next =
        ItemFunc::GetStrengthenCfg(row, row.StrengthenID(), static_cast<uint8_t>(level + canGrow));
    auto types = row.AttrTypes();
    while (m_attributes.size() < types.size())
        m_attributes.emplace_back(Copy(*AttrValue, AttrGrid.Get()));
    for (size_t i = 0; i < m_attributes.size(); ++i) {
        SceneObject& line = *m_attributes[i];
        int type = i < types.size() ? types[i] : 0;
        bool isShown = ValueOf(next, type) > 0 && XCfgAttrIDMgr::SP().GetConfig(type);
        line.SetActive(isShown);
        if (!isShown)
            continue;
        float own = i < row.AttrValues().size() ? row.AttrValues()[i] : 0;
        ShowAttribute(line, type, own + ValueOf(now, type), ValueOf(next, type) - ValueOf(now, type));
        for (const char* mark : {"NextAttr", "promote"})
            SetShown(line.Find(mark), canGrow);
    }
    AttrGrid->GetComponent<Layout>()->Reposition();
}

void XUIStrengthenPage::ShowAttribute(SceneObject& row, int id, float value, float gain) {
    const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(id);
    row.GetComponent<Label>()->SetText(
        FormatText("[FFFF00]{0}：[-]{1}", attribute->bufftype(), XItemTip::GetAttrValue(attribute, value)));
    Write(&row, "NextAttr", "+ " + XItemTip::GetAttrValue(attribute, gain));
}

// --- What it costs ---

void XUIStrengthenPage::RefreshCurMoney() {
    const XCfgStrengthenConsume* step = m_item ? NextStep(*m_item) : nullptr;
    if (!step || !CanGrow(*m_item))
        return;
    auto coins = static_cast<uint32_t>(Owned(AwardType::Coins));
    ItemCostLab->SetText((CanPay(*step) ? "[00c800]" : "[c80000]") + MoneyCount(coins) + "[-]/" +
                         MoneyCount(step->NeedGold()));
}

// --- How far it is ---

// Each level that was gained fills the bar once.
void XUIStrengthenPage::SetProgress(const XUserItem& item, bool isAnimated) {
    auto* bar = Progress->GetComponent<ProgressBar>();
    int gained = std::exchange(OldLevel, int{item.btStrong});
    gained = item.btStrong - gained;
    const XCfgStrengthenConsume* step = NextStep(item);
    auto* motion = Progress->GetOrAddComponent<TweenProgress>();
    motion->SetEnabled(false);
    if (!step || !CanGrow(item)) {
        int highest = item.GetItemMaxStrongLevel();
        Write(Progress, "Label",
              FormatText(ask::text(highestExperienceText) + "{0}",
                         ExperienceAbove(item, highest) + static_cast<int>(item.btStrongExp)));
        return bar->SetValue(1);
    }
    Write(Progress, "Label", FormatText(ask::text(experienceText), item.btStrongExp, step->NeedExp()));
    float share = step->NeedExp() == 0 ? 0 : static_cast<float>(item.btStrongExp) / static_cast<float>(step->NeedExp());
    if (!isAnimated || static_cast<float>(gained) + share == bar->Value())
        return bar->SetValue(share);
    constexpr float seconds = 0.2f;
    motion->playTime = seconds;
    motion->init(bar, Callback<void()>([bar = Ref<ProgressBar>(bar), share] {
                     if (bar)
                         bar->SetValue(share);
                 }));
    motion->setDataAndPlay(bar->Value(), static_cast<float>(gained) + share);
}

} // namespace client

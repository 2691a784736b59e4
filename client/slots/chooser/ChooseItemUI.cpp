/*
 * Shows a list of items in a popup and gives the chosen one to the settings slot that asked. A
 * request arrives through the answer to ask::chooseItem, which hands the item numbers and the slot
 * to the chooser. The rows are kept between requests and refilled, with rows added or destroyed to
 * fit the list. A tap on a row passes its number to the slot's SliderInfoUI and closes the box.
 */
#include "client/slots/chooser/ChooseItemUI.h"

#include <algorithm>

#include "client/core/ask/Things.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/widgets/SliderInfoUI.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

// The first row stands at y 72 and each next one 78 lower: -6, -84, -162.
constexpr float firstRow = 72, rowStep = 78;
constexpr size_t rowsInView = 3;

const Answers g_chooseItem(ask::chooseItem, [](SceneObject* popup, const std::vector<int>& items, SceneObject* slot) {
    if (auto* chooser = popup->GetComponent<ChooseItemUI>())
        chooser->ReSetItemType(items, slot);
});

} // namespace

void ChooseItemUI::OnCreate() {
    m_scroll = Owner().Find("scroll");
    m_scrollView = m_scroll ? m_scroll->GetComponent<ScrollView>() : nullptr;
    OnTap(Owner().Find("close-btn"), {this, &ChooseItemUI::OnClickClose});
}

void ChooseItemUI::ReSetScrollList(const std::vector<int>& itemIDList, SceneObject* itemBtn) {
    m_itemBtn = itemBtn;
    for (; m_scrollItemList.size() > itemIDList.size(); m_scrollItemList.pop_back())
        m_scrollItemList.back().row->Destroy();
    // Each pass adds one row, so the loop ends at the right number. Without a scroll object or
    // model row it must not start, as AddRow uses both.
    while (m_scrollItemList.size() < itemIDList.size() && m_scroll && Owner().Find("item"))
        AddRow();
    // This counts rows, not ids: there may be fewer rows if none could be made, but never more,
    // since the surplus went above.
    for (size_t i = 0; i < m_scrollItemList.size(); ++i)
        SetItem(m_scrollItemList[i], itemIDList[i]);
    if (!m_scrollView)
        return;
    m_scrollView->ResetPosition();
    // Up to three rows fit, so scrolling starts with the fourth.
    m_scrollView->SetEnabled(m_scrollItemList.size() > rowsInView);
}

void ChooseItemUI::AddRow() {
    float y = firstRow - rowStep * static_cast<float>(m_scrollItemList.size());
    SceneObject* row = XUtil::Instantiate(Owner().Find("item"), m_scroll.Get());
    row->SetLocalPosition(Vector3(0, y, 0));
    row->SetActive(true);
    OnTap(row, {this, &ChooseItemUI::OnClickRow});
    m_scrollItemList.push_back({row});
}

void ChooseItemUI::SetItem(ScrollItem& item, int itemId) {
    // The number is kept even if the table lacks it, as a tap reports this number and not the
    // table row.
    item.itemId = itemId;
    const XCfgItem* config = XCfgItemMgr::SP().GetConfig(itemId);
    if (!config)
        return;
    const SceneObject* picture = item.row->Find("ItemCell/imageSprite");
    if (auto* sprite = picture ? picture->GetComponentBelow<Sprite>(true) : nullptr)
        XUIDynamicAtlas::SP().SetSprite(sprite, static_cast<int>(config->IconAtlasID()), std::string(config->IconID()),
                                        true, {});
    Write(item.row, "name", std::string(config->Name()));
    Write(item.row, "desc", std::string(config->EffectText()));
}

void ChooseItemUI::OnClickRow(SceneObject* row) {
    auto item = std::ranges::find(m_scrollItemList, row, [](const ScrollItem& own) { return own.row.Get(); });
    auto* slot = m_itemBtn ? m_itemBtn->GetComponent<SliderInfoUI>() : nullptr;
    if (slot && item != m_scrollItemList.end())
        slot->SetChooseItem(item->itemId);
    // The box closes after a tap even when no slot could take the choice.
    Owner().SetActive(false);
}

DESCRIBE(ChooseItemUI) {
    METHOD(ReSetItemType);
    METHOD(ReSetScrollList);
}

} // namespace client

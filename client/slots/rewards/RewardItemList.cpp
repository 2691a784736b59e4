/*
 * Lays out up to four rewards side by side in slots copied from one template. OnCreate only keeps
 * the template; the first list that is set makes the copies, and later lists reuse them.
 * RewardItem stands apart from this and puts an item's picture and name on widgets that it looks
 * up once, when it is made.
 */
#include "client/slots/rewards/RewardItemList.h"

#include "client/ui/XUIDynamicAtlas.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr float step = 76;
const Vector3 first{-40, -185.5f, 0};

template <class T>
T* WidgetOf(SceneObject* entry, const char* child) {
    const SceneObject* object = entry ? entry->Find(child) : nullptr;
    return object ? object->GetComponentBelow<T>(true) : nullptr;
}

} // namespace

void RewardItemList::ReSetRewardItemList(const std::vector<int>& itemIds, const std::vector<int>& counts) {
    while (m_root && m_rewardItemList.Size() < most)
        m_rewardItemList.Add(m_root.Get(), m_root->Parent());
    size_t place = 0;
    // Here i walks the entries and place the slots, so an unknown item leaves no gap. With ids 7,
    // 8, 9 and no row for 8, places 0 and 1 show 7 and 9, with counts[0] and counts[2].
    for (size_t i = 0; i < itemIds.size() && place < m_rewardItemList.Size(); ++i) {
        const XCfgItem* row = XCfgItemMgr::SP().GetConfig(itemIds[i]);
        if (!row)
            continue;
        // The x of the four places is -40, 36, 112 and 188.
        if (SceneObject* cell = m_rewardItemList.ObjectOf(place))
            cell->SetLocalPosition(first + Vector3(step * static_cast<float>(place), 0, 0));
        m_rewardItemList.Show(place++, *row, i < counts.size() ? counts[i] : 1);
    }
    // A longer list may have filled these slots before.
    m_rewardItemList.HideFrom(place);
}

RewardItemList::RewardItem::RewardItem(SceneObject* entry)
    : m_rewardItem(entry), m_imageSprite(WidgetOf<Sprite>(entry, "image")),
      m_nameLabel(WidgetOf<Label>(entry, "name")) {}

void RewardItemList::RewardItem::SetItemInfo(int itemId, float x, float y, float z) {
    m_itemId = itemId;
    const XCfgItem* row = XCfgItemMgr::SP().GetConfig(itemId);
    if (row && m_imageSprite)
        XUIDynamicAtlas::SP().SetSprite(m_imageSprite.Get(), static_cast<int>(row->IconAtlasID()),
                                        std::string(row->IconID()));
    if (row && m_nameLabel)
        m_nameLabel->SetText(std::string(row->Name()));
    if (m_rewardItem)
        m_rewardItem->SetLocalPosition(Vector3(x, y, z));
}

void RewardItemList::RewardItem::Remove() {
    if (m_rewardItem)
        m_rewardItem->Destroy();
}

DESCRIBE(RewardItemList) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(ReSetRewardItemList);
}

DESCRIBE(RewardItemList::RewardItem) {
    self.Constructor<SceneObject*>();
    METHOD(SetItemInfo);
    METHOD(Remove);
}

} // namespace client

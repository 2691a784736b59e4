/*
 * Fills cells of a window with an item's icon, without the window keeping a slot of its own. The
 * Make functions first get an item, either built from loose numbers or handed in, and pass it to
 * Fill. Fill finds or adds the icon widget and the slot on the cell, then sets the look. What it
 * returns tells the caller whether stars, levels or effects may follow. The last two setters
 * change a widget that is already there.
 */
#include "client/slots/XSpringActivity.h"

#include <algorithm>
#include <limits>

#include "client/slots/ItemFunc.h"
#include "client/slots/ShowSlots.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

using Item = std::shared_ptr<XUserItem>;

// Goes with the object that it fills.
class DisplaySlot : public Component {
    DESCRIBED(DisplaySlot, Component)

public:
    XShowActionIcon slot;
};

DESCRIBE(DisplaySlot) {}

// BindParts runs just for a widget added here; one that was found is used as it is.
XActionIcon& IconOf(SceneObject& cell) {
    if (auto* icon = cell.GetComponent<XActionIcon>())
        return *icon;
    auto* icon = cell.AddComponent<XActionIcon>();
    icon->BindParts();
    return *icon;
}

// Its own count has no more than 16 bits; what the slot shows, has.
Item Make(uint32_t itemId, int strong, int flag, int count) {
    Item item = ItemFunc::MakeItem(itemId);
    if (!item)
        return nullptr;
    item->btStrong = static_cast<uint8_t>(strong);
    item->btFlag = static_cast<uint8_t>(flag);
    // Clamping keeps a large count large: 70000 becomes 65535, where the bare cast would give
    // 4464. A negative count becomes 0.
    item->btCount = static_cast<uint16_t>(std::clamp<int>(count, 0, std::numeric_limits<uint16_t>::max()));
    return item;
}

// None when there is no object, or nothing to show: then the slot is empty.
XShowActionIcon* Fill(SceneObject* cell, const Item& item, int64_t count) {
    if (!cell)
        return nullptr;
    XActionIcon& icon = IconOf(*cell);
    XShowActionIcon& slot = cell->GetOrAddComponent<DisplaySlot>()->slot;
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    // Cells are filled again and again, so the item of the last filling must go first. Callers
    // that want one set it after Fill.
    slot.item = nullptr;
    slot.SetUIIcon(&icon);
    if (!row) {
        slot.ResetUIAndLogic();
        return nullptr;
    }
    // The same item with a new count keeps the slot's state; another id clears it before the new
    // data goes in.
    if (slot.IconData != item->wItemId)
        slot.Reset(); // nothing of the last thing stays
    slot.SetLogicData(ActionIcon_Type::ActionIcon_Show, item->wItemId);
    XActionIcon::Look look = XActionIcon::Look::Of(*row, count);
    look.strengthenLevel = item->btStrong;
    slot.SetSprite(look);
    return &slot;
}

} // namespace

void XSpringActivity::SetUITexture(TextureWidget* uiTex, int textureId, bool perfect) {
    UITools::SetUITexture(uiTex, textureId, perfect);
}

void XSpringActivity::MakeActionIcon(SceneObject* go, uint32_t itemId, int btStrong, int btFlag, int cnt) {
    Item item = Make(itemId, btStrong, btFlag, cnt);
    // A slot comes back only if the item and its table row exist, so the item needs no test of its
    // own here.
    if (XShowActionIcon* slot = Fill(go, item, cnt))
        slot->SetSpecLevel(item->CfgItem());
}

void XSpringActivity::MakeNewActionIcon(SceneObject* go, uint32_t itemId, int btStrong, int btFlag, int cnt,
                                        int starlevel, int suitlevel) {
    Item item = Make(itemId, btStrong, btFlag, cnt);
    // Make gives null for an item that can't be built; Fill still has to run then, to empty the
    // cell.
    if (item) {
        item->starLevel = static_cast<uint8_t>(starlevel);
        item->suitLevel = static_cast<uint8_t>(suitlevel);
    }
    if (XShowActionIcon* slot = Fill(go, item, cnt)) {
        slot->item = item;
        slot->SetStarLevel(starlevel);
        slot->SetSpecLevel(item->CfgItem());
    }
}

void XSpringActivity::MakeActionIconByUserItem(SceneObject* go, const Item& data, bool addEffect) {
    // The count is read before Fill can test the item, hence the 0 for null data, which leads to
    // an empty slot.
    XShowActionIcon* slot = Fill(go, data, data ? data->btCount : 0);
    if (!slot)
        return;
    if (addEffect)
        slot->CreateStarEffect(*data->CfgItem());
    slot->SetUserItem(data);
}

void XSpringActivity::SetActionIconItemNum(SceneObject* go, int num) {
    // No widget is added here: a cell that was never filled, or a null one, is left alone.
    if (auto* icon = go ? go->GetComponent<XActionIcon>() : nullptr)
        icon->SetItemNum(num);
}

void XSpringActivity::EnableActionIconEffect(SceneObject* go, uint32_t nEffID, bool isAutoDestory) {
    if (auto* icon = go ? go->GetComponent<XActionIcon>() : nullptr)
        icon->EnableEffect(nEffID, isAutoDestory, true);
}

DESCRIBE(XSpringActivity) {
    METHOD(SetUITexture);
    METHOD(MakeActionIcon);
    METHOD(MakeNewActionIcon);
    METHOD(MakeActionIconByUserItem);
    METHOD(SetActionIconItemNum);
    METHOD(EnableActionIconEffect);
}

} // namespace client

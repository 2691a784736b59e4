// The order of a box, and stacks that go onto others.
#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "core/EPD.h"
#include "protocol/Bag.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using Item = XItemManager::Item;

// Below 0 when x is to come first.
int LowestFirst(int64_t x, int64_t y) {
    // The comparison x > y turns into 1 or 0, so 3 against 7 gives -1, 7 against 3 gives 1 and
    // equal numbers give 0.
    return x < y ? -1 : x > y;
}
int HighestFirst(int64_t x, int64_t y) {
    return LowestFirst(y, x);
}
int TrueFirst(bool x, bool y) {
    // As numbers true is 1 and false is 0, so the higher one is the true one.
    return HighestFirst(x, y);
}

// The first difference that counts.
int FirstOf(std::initializer_list<int> differences) {
    // Every difference in the list has been worked out before the call, so an earlier entry can't
    // guard a later one against a missing row. Such checks have to come before the list is built.
    auto first = std::ranges::find_if(differences, [](int difference) { return difference != 0; });
    return first == differences.end() ? 0 : *first;
}

// Both things must have a row in the tables, as the pointers are followed unchecked. Comparison
// sees to that before it calls.
int CompareGear(const XUserItem& x, const XUserItem& y) {
    const XCfgItem &a = *x.CfgItem(), &b = *y.CfgItem();
    // Gems go behind all other gear. When just one of the two is a gem, the first entry already
    // decides.
    if (x.isDiamond() || y.isDiamond())
        return FirstOf({TrueFirst(!x.isDiamond(), !y.isDiamond()), LowestFirst(a.SortValue(), b.SortValue()),
                        LowestFirst(x.wItemId, y.wItemId)});
    int own = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    // Quality outweighs stars: quality 3 without stars comes before quality 2 with nine. Then the
    // player's own class leads, and the rest follow by class number, so that 0, which fits every
    // class, is next.
    return FirstOf({HighestFirst(a.QualityLevel(), b.QualityLevel()), HighestFirst(x.starLevel, y.starLevel),
                    TrueFirst(a.UseVocation() == own, b.UseVocation() == own),
                    LowestFirst(a.UseVocation(), b.UseVocation()), LowestFirst(a.ItemType(), b.ItemType())});
}

bool IsFull(const XUserItem& stack, int count) {
    // A thing without a row has a limit of 0 and therefore counts as full.
    return count >= stack.MaxPileCount();
}

void TellNewOrder(int boxType) {
    if (boxType == XItemManager::Bag)
        SendEvent(EEvent::Bag_Update);
    else if (boxType == XItemManager::Bank)
        SendEvent(EEvent::Bank_Update);
}

} // namespace

int XItemManager::Comparison(const XUserItem& x, const XUserItem& y) {
    const XCfgItem *a = x.CfgItem(), *b = y.CfgItem();
    // Things without a row go last. Two of them count as equal, and the stable sort leaves them as
    // they lay.
    if (!a || !b)
        return TrueFirst(a, b);
    if (x.isEquipment() != y.isEquipment())
        return TrueFirst(x.isEquipment(), y.isEquipment());
    // Gear that ties on all of this falls through to the general criteria below.
    if (int difference = x.isEquipment() ? CompareGear(x, y) : 0)
        return difference;
    return FirstOf({TrueFirst(!x.isMedicament(), !y.isMedicament()), LowestFirst(a->SortValue(), b->SortValue()),
                    HighestFirst(a->UseCircle(), b->UseCircle()), HighestFirst(a->UseLevel(), b->UseLevel()),
                    LowestFirst(x.wItemId, y.wItemId), HighestFirst(x.btStrong, y.btStrong)});
}

// Leaves out the empty places and keeps the order of the rest.
XItemManager::Items XItemManager::Present(int boxType) const {
    Items items;
    std::ranges::copy_if(In(boxType), std::back_inserter(items), [](const Item& item) { return item != nullptr; });
    return items;
}

void XItemManager::Refill(int boxType, const Items& items) {
    // The list must not be the box's own storage, which is emptied here before anything is put
    // back. Things from places 0, 3 and 7 end up in 0, 1 and 2.
    ClearAllItemData(boxType);
    for (size_t pos = 0; pos < items.size(); ++pos)
        SetItem(boxType, static_cast<int>(pos), items[pos]);
}

void XItemManager::doTidyBag(int boxType) {
    Items items = Present(boxType);
    // Being stable, the sort doesn't shuffle equal things when a tidy box is tidied again.
    std::ranges::stable_sort(items, [](const Item& x, const Item& y) { return Comparison(*x, *y) < 0; });
    Refill(boxType, items);
    MergeStacks(items);
    TellNewOrder(boxType);
}

// Asks the server to merge stacks that are not full, the later ones taking in those before them. It answers with new
// numbers, so nothing changes here.
void XItemManager::MergeStacks(const Items& items) {
    // The count is the one expected after the merges asked for so far, while the thing itself
    // keeps its old one. The bare pointer is good only as long as the caller's list.
    struct Stack {
        const XUserItem* item;
        int count;
    };
    std::vector<Stack> stacks;
    for (const Item& item : items) {
        if (item->MaxPileCount() >= 2 && !IsFull(*item, item->btCount))
            stacks.push_back({item.get(), item->btCount});
    }
    while (!stacks.empty()) {
        Stack target = stacks.back();
        stacks.pop_back();
        // Walking backwards makes the erasing below harmless: what moves down by one has been
        // looked at already.
        for (size_t i = stacks.size(); i-- > 0 && !IsFull(*target.item, target.count);) {
            const auto [source, count] = stacks[i];
            // Stacks are joined whole or not at all. With a limit of 10 and counts 4, 5 and 7, the
            // 7 can take neither, and then the 5 takes the 4 to make 9.
            if (source->wItemId != target.item->wItemId || source->IsBinding() != target.item->IsBinding() ||
                count + target.count > target.item->MaxPileCount())
                continue;
            BagFunction::SendMergeItem(source->series, target.item->series);
            // CloseGapOf looks here to learn that the place was emptied by a merge.
            m_joining.insert(source->series);
            target.count += count;
            stacks.erase(stacks.begin() + static_cast<ptrdiff_t>(i));
        }
    }
}

void XItemManager::CloseGapOf(int boxType, uint64_t guid) {
    // Only a stack that MergeStacks gave away closes its gap, and only once. Whatever else leaves
    // the box leaves its place empty.
    if (m_joining.erase(guid) == 0)
        return;
    Refill(boxType, Present(boxType));
    TellNewOrder(boxType);
}

// --- One stack onto another ---

bool XItemManager::IsCanPile(uint16_t srcSlot, uint16_t targetSlot, uint16_t itemCount) const {
    Item source = GetItem(srcSlot), target = GetItem(targetSlot);
    // An empty target takes anything, but an empty source has nothing to give.
    if (!source || !target)
        return source != nullptr;
    return source->wItemId == target->wItemId && itemCount + target->btCount <= target->MaxPileCount();
}

XItemManager::ESWAP_ERROR XItemManager::IsCanSwapItem(int srcType, uint16_t srcIndex, int targetType,
                                                      uint16_t targetIndex) const {
    // The order decides which error is told: the same place comes before an empty source.
    if (srcType == targetType && srcIndex == targetIndex)
        return ESWAP_ERROR_OTHER;
    if (!GetItem(srcType, srcIndex))
        return ESWAP_ERROR_SRC_EMPTY;
    bool isInBag = srcType == Bag && targetType == Bag;
    return isInBag && GetItem(targetType, targetIndex) ? ESWAP_ERROR_OK : ESWAP_ERROR_OTHER;
}

bool XItemManager::SwapItem(int srcType, uint16_t srcIndex, int targetType, uint16_t targetIndex) {
    if (IsCanSwapItem(srcType, srcIndex, targetType, targetIndex) != ESWAP_ERROR_OK)
        return false;
    // The check above lets through only two filled places of the bag, so neither pointer needs a
    // test here.
    Item source = GetItem(Bag, srcIndex), target = GetItem(Bag, targetIndex);
    if (IsCanPile(srcIndex, targetIndex, source->btCount)) {
        // The sum is within the pile's limit, which has 16 bits itself, so the cast loses nothing.
        target->SetItemCount(static_cast<uint16_t>(target->btCount + source->btCount));
        SetItem(Bag, srcIndex, nullptr);
    }
    SendEvent(EEvent::Bag_SetSprite, EUIPanel::eBagWindow, 0, srcIndex);
    SendEvent(EEvent::Strengthen_UpdateUI);
    return true;
}

void XItemManager::CharSwapItem(int srcType, int srcIndex, int targetType, int targetIndex) {
    Item source = OwnItems().GetItem(srcType, srcIndex);
    Item target = OwnItems().GetItem(targetType, targetIndex);
    // Only asks the server and leaves both counts alone. Whether the sum fits isn't looked at
    // here.
    if (source && target && source->wItemId == target->wItemId && source->MaxPileCount() > 1)
        BagFunction::SendMergeItem(source->series, target->series);
}

} // namespace client

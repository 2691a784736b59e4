/*
 * Rebuilds a shared item from the entries of its link. Each entry is compared with the table of
 * keys, and the number behind a matching key goes through that key's setter into the field.
 * Entries with an unknown key are passed over, and fields that the link doesn't name keep what a
 * new XUserItem has.
 */
#include "client/features/chat/strip/SharedItem.h"

#include "engine/base/Numbers.h"

namespace client {

namespace {

struct Key {
    std::string_view text;
    void (*set)(XUserItem& item, uint64_t value);
};

// Numbers lose what doesn't fit.
template <auto field>
void Set(XUserItem& item, uint64_t value) {
    item.*field = static_cast<std::remove_reference_t<decltype(item.*field)>>(value);
}
// Field and index are template arguments, so each setter is a plain function without state and its
// address fits into the table. The cast follows the type of the field.
template <auto list, size_t index>
void SetIn(XUserItem& item, uint64_t value) {
    auto& numbers = item.*list;
    numbers[index] = static_cast<std::remove_reference_t<decltype(numbers[index])>>(value);
}

// Each key ends with its "=", which keeps "strong=" from taking "strongExp=5" and "dura=" from
// taking "duraMax=9". A new key needs it too, as the entries are compared by their beginning.
constexpr Key keys[] = {
    {"@seriesID=", [](XUserItem& item, uint64_t value) { item.series = value; }},
    {"itemID=", [](XUserItem& item, uint64_t value) { item.wItemId = static_cast<uint16_t>(value); }},
    {"quanlity=", Set<&XUserItem::btQuality>},
    {"strong=", Set<&XUserItem::btStrong>},
    {"dura=", Set<&XUserItem::wDura>},
    {"duraMax=", Set<&XUserItem::wDuraMax>},
    {"hold0=", SetIn<&XUserItem::wHoles, 0>},
    {"hold1=", SetIn<&XUserItem::wHoles, 1>},
    {"hold2=", SetIn<&XUserItem::wHoles, 2>},
    {"hold3=", SetIn<&XUserItem::wHoles, 3>},
    {"time=", Set<&XUserItem::time>},
    {"smith0=", SetIn<&XUserItem::smithAttrs, 0>},
    {"smith1=", SetIn<&XUserItem::smithAttrs, 1>},
    {"smith2=", SetIn<&XUserItem::smithAttrs, 2>},
    {"initAttrs=", Set<&XUserItem::initAttrs>},
    {"count=", Set<&XUserItem::btCount>},
    {"flag=", Set<&XUserItem::btFlag>},
    {"luck=", Set<&XUserItem::btLuck>},
    {"smithCount=", Set<&XUserItem::btSmithCount>},
    {"deportId=", Set<&XUserItem::btDeportId>},
    {"handPos=", Set<&XUserItem::btHandPos>},
    {"sharp=", Set<&XUserItem::btSharp>},
    {"reserve=", Set<&XUserItem::btReserve>},
    {"strongExp=", Set<&XUserItem::btStrongExp>},
    {"bless=", Set<&XUserItem::btBless>},
};

// Negative ones stand for all their bits.
uint64_t ReadNumber(std::string_view text) {
    // "-1" becomes 64 set bits, and the cast in the setter then leaves a narrower field with all
    // of its bits set. Text that is no number gives 0.
    if (text.starts_with('-'))
        return static_cast<uint64_t>(ParseNumber<int64_t>(text).value_or(0));
    return ParseNumber<uint64_t>(text).value_or(0);
}

} // namespace

// If a key comes twice, the later entry wins. The result is never null, but its id may be unknown
// to the tables, so callers must check CfgItem.
std::shared_ptr<XUserItem> ReadSharedItem(const std::vector<std::string_view>& entries) {
    auto item = std::make_shared<XUserItem>();
    for (std::string_view entry : entries) {
        for (const Key& key : keys) {
            if (entry.starts_with(key.text))
                key.set(*item, ReadNumber(entry.substr(key.text.size())));
        }
    }
    return item;
}

} // namespace client

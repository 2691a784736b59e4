/*
 * Turns a thing into the server's bytes or the scripts' text and back, and answers what kind of
 * thing it is. Two field lists fix the order, one for the bytes and one for the text, and reading
 * and writing walk the same list, so they can't drift apart. Copying goes through the bytes as
 * well. Questions about kind, name and limits look up the table row by the thing's id, and mostly
 * fall back to a harmless answer when there is none. Sockets are a list of numbers in which 0 is
 * empty.
 */
#include "client/items/XUserItem.h"

#include <bit>

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/protocol/BodyReader.h"
#include "core/EPD.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgMessieurGrade.h"
#include "tables/XCfgTyrantGrade.h"

namespace client {

namespace {

constexpr int suitTexts[] = {0, 13098, 13099}; // by the suit's level
// Both counts include the leading id. The short text is that and the 24 numbers up to the legend
// attributes; the whole one has ten more.
constexpr size_t shortText = 25, wholeText = 35;

// Both ends are included. Since it is a range of numbers, a new type placed between them joins the
// kind.
bool IsOfType(const XUserItem& item, int first, int last) {
    const XCfgItem* row = item.CfgItem();
    return row && row->ItemType() >= first && row->ItemType() <= last;
}

// All numbers of the server's record, in its order.
template <class Item, class Each>
void ForRecord(Item& item, Each each) {
    // The fold runs strictly from left to right, which is what makes the order of the arguments
    // the order of the bytes.
    auto all = [&each](auto&... numbers) { (each(numbers), ...); };
    auto list = [&each](auto& numbers) {
        for (auto& number : numbers)
            each(number);
    };
    // Widths matter as much as order: up to wStrongTimes it is 84 bytes, the four levels add 4 and
    // the last numbers 12, which makes the 100 of recordSize. A field that is added, moved or
    // widened shifts all that follow it.
    all(item.series, item.wItemId, item.btQuality, item.btStrong, item.wDura, item.wDuraMax);
    list(item.wHoles);
    all(item.time);
    list(item.smithAttrs);
    all(item.locksmith, item.initAttrs, item.starLevel, item.suitLevel);
    list(item.legendAttrs);
    all(item.btCount, item.btFlag, item.btLuck, item.btSmithCount, item.btDeportId, item.btHandPos, item.btSharp,
        item.btReserve, item.btStrongExp, item.btBless, item.wStrongTimes, item.godequiplv, item.diamonlv,
        item.messieurlv, item.tyrantlv, item.extpamar1, item.extpamar2, item.extpamar3, item.extpamar4);
}

// All numbers of the text behind the first, in its order.
template <class Item, class Each>
void ForText(Item& item, Each each) {
    auto all = [&each](auto&... numbers) { (each(numbers), ...); };
    auto list = [&each](auto& numbers) {
        for (auto& number : numbers)
            each(number);
    };
    // The order differs from the record's, and some fields are missing: series, locksmith,
    // btDeportId, btReserve, btStrongExp and wStrongTimes. A thing that is read from text keeps
    // its own values for these.
    all(item.btQuality, item.btStrong, item.wDura, item.wDuraMax, item.btCount, item.btFlag, item.btHandPos);
    list(item.wHoles);
    all(item.time);
    list(item.smithAttrs);
    all(item.initAttrs, item.btSmithCount, item.btLuck, item.suitLevel, item.starLevel);
    list(item.legendAttrs);
    // A short text ends before this line.
    all(item.btSharp, item.btBless, item.godequiplv, item.diamonlv, item.messieurlv, item.tyrantlv, item.extpamar1,
        item.extpamar2, item.extpamar3, item.extpamar4);
}

} // namespace

// --- Record and text ---

void XUserItem::Init(std::span<const uint8_t> data) {
    BodyReader record(data);
    ForRecord(*this, [&record](auto& number) { record.Read(number); });
}

std::vector<uint8_t> XUserItem::GetData() const {
    std::vector<uint8_t> data;
    data.reserve(recordSize);
    ForRecord(*this, [&data](const auto& number) {
        // Each number goes out by itself with its own width, in the machine's byte order, so
        // padding in the struct never gets into the record.
        auto bytes = std::bit_cast<std::array<uint8_t, sizeof(number)>>(number);
        data.insert(data.end(), bytes.begin(), bytes.end());
    });
    return data;
}

std::shared_ptr<XUserItem> XUserItem::Read(std::span<const uint8_t> record, std::string_view handler, LogKind unknown) {
    // Init would fill up a short record with zeros, so being cut off has to be noticed here. Bytes
    // beyond the record are ignored.
    if (record.size() < recordSize) {
        Helper::LogErrorFormat("{0} item record of {1} bytes", handler, record.size());
        return nullptr;
    }
    auto item = std::make_shared<XUserItem>();
    item->Init(record);
    if (item->CfgItem())
        return item;
    // The caller chooses how loudly an unknown id is logged; a short record is always an error.
    LogLine(unknown, FormatText("{0} item id not find  cfgitem{1}", handler, item->wItemId));
    return nullptr;
}

std::string XUserItem::GetDataStr() const {
    std::string text = NumberToText(wItemId);
    // The comma goes before each number, so none is left at the end.
    ForText(*this, [&text](const auto& number) { text += "," + NumberToText(number); });
    return text;
}

void XUserItem::InitByStr(std::string_view itemData) {
    std::vector<std::string_view> parts = SplitAt(itemData, ",");
    if (parts.size() < shortText)
        return;
    // A text of 30 numbers is read like one of 25, and the five behind are ignored.
    size_t end = parts.size() < wholeText ? shortText : wholeText;
    XUserItem read;
    // All is read into a second thing first, so a wrong number leaves this one untouched. A plain
    // copy wouldn't do, since it would share the sockets and attributes and write into them at
    // once.
    read.CopyData(*this);
    // Starts behind the id.
    size_t next = 1;
    ForText(read, [&]<class Number>(Number& number) {
        // The walk over the fields can't be broken off, so after a short text the remaining ones
        // pass through here unchanged.
        if (next == end)
            return;
        std::optional<Number> parsed = ParseNumber<Number>(parts[next]);
        if (!parsed)
            throw ValueError(FormatText("\"{0}\" can't be number {1} of an item's text", parts[next], next));
        number = *parsed;
        ++next;
    });
    // Only what is in the record comes over; the client's marks stay.
    CopyData(read);
}

// --- Copies ---

void XUserItem::CopyData(const XUserItem& srcItem) {
    // The bytes are complete before the first number is written, so copying a thing onto itself
    // does no harm. The numbers go into the lists that this thing already has.
    Init(srcItem.GetData());
}

std::shared_ptr<XUserItem> XUserItem::Clone() const {
    return std::make_shared<XUserItem>(*this);
}

void XUserItem::Reset() {
    // Sockets, attributes, levels and the other marks are left as they were.
    series = 0;
    wItemId = btCount = btFlag = 0;
    CDEndTick = 0;
}

// --- What is shown of it ---

std::string XUserItem::Name() const {
    const XCfgItem* row = CfgItem();
    if (!row)
        return {};
    // Only equipment gets a colour and grades.
    if (!isEquipment())
        return std::string(row->Name());
    const std::vector<std::string>& colours = XGameColorDefine::Quality_Color;
    // A quality beyond the list of colours leaves the name without one.
    std::string name = row->QualityLevel() < colours.size() ? colours[row->QualityLevel()] : "";
    // Levels 1 and 2 have a text; 0 and anything higher add nothing.
    if (suitLevel > 0 && suitLevel < std::size(suitTexts))
        name += ask::text(suitTexts[suitLevel]);
    // At level 0 nothing is added, even if the table has a row for it.
    if (const XCfgTyrantGrade* grade = XCfgTyrantGradeMgr::SP().GetConfig(row->ItemType(), tyrantlv); tyrantlv && grade)
        name += grade->TyrantName();
    if (const auto* grade = XCfgMessieurGradeMgr::SP().GetConfig(row->ItemType(), messieurlv); messieurlv && grade)
        name += grade->MessieurName();
    return name += row->Name();
}

EItem_Quality XUserItem::Color() const {
    const XCfgItem* row = CfgItem();
    // Unknown things pass as white.
    return row ? static_cast<EItem_Quality>(row->QualityLevel()) : EItem_Quality::EITEM_QUALITY_WHITE;
}

const XCfgItem* BaseUserItem::CfgItem() const {
    return XCfgItemMgr::SP().GetConfig(wItemId);
}

double BaseUserItem::LuaGUID() const {
    // The bits are carried over, not the value, because a conversion would round numbers above 2
    // to the power of 53. The result is good for handing back, not for arithmetic.
    return std::bit_cast<double>(series);
}

bool XUserItem::IsVocation() const {
    const XCfgItem* row = CfgItem();
    // 0 in the table stands for every class.
    return row && (row->UseVocation() == 0 || row->UseVocation() == ask::ownAttribute(EPD::PROP_ACTOR_VOCATION));
}

void XUserItem::SetItemCount(uint16_t count) {
    // This clears wItemId as well, so the event below carries 0 for an emptied pile.
    if (count == 0)
        Reset();
    btCount = count;
    SendEvent(EEvent::Bag_ItemNumChanged, wItemId);
}

uint16_t XUserItem::MaxPileCount() const {
    const XCfgItem* row = CfgItem();
    // Without a row the limit is 0, so nothing can be piled onto it.
    return row ? row->PileAmount() : 0;
}

// --- What kind of thing it is ---

bool XUserItem::isEquipment() const {
    return IsOfType(*this, ItemType::itWeapon, ItemType::itHunzhu);
}
bool XUserItem::isBaseEquipment() const {
    return IsOfType(*this, ItemType::itWeapon, ItemType::itEarring);
}
bool XUserItem::isTeShuEquip() const {
    return IsOfType(*this, ItemType::itXuefu, ItemType::itHunzhu);
}
bool XUserItem::isDiamond() const {
    return IsOfType(*this, ItemType::itAttackDiamond, ItemType::itLifeDimand);
}
bool XUserItem::IsSoulEquip() const {
    return IsOfType(*this, ItemType::itSoulItem, ItemType::itSoulItem2);
}
bool XUserItem::isRadeEquip() const {
    return IsOfType(*this, ItemType::itRideEquipArmor, ItemType::itRideEquipShoe);
}
bool XUserItem::isAlmirah() const {
    return IsOfType(*this, ItemType::itFashionDress, ItemType::itFashionSecondWeapon);
}
bool XUserItem::isAchieveXunZhang() const {
    return IsOfType(*this, ItemType::itMeterial, ItemType::itMeterial);
}
bool XUserItem::isMine() const {
    return IsOfType(*this, ItemType::itMine, ItemType::itMine);
}
bool XUserItem::isDiamondFragment() const {
    return IsOfType(*this, ItemType::itDiamondFragment, ItemType::itDiamondFragment);
}
bool XUserItem::isMedicament() const {
    return IsOfType(*this, ItemType::itMedicaments, ItemType::itFastMedicaments);
}
bool XUserItem::IsExpJade() const {
    return IsOfType(*this, ItemType::itHpPot, ItemType::itHpPot);
}

bool XUserItem::IsTimedGift() const {
    const XCfgItem* row = CfgItem();
    // Both a time and a price are needed; a function item with only one of them doesn't count.
    return row && row->ItemType() == ItemType::itFunctionItem && row->UseTime() != 0 && row->useNeedYB() != 0;
}

bool XUserItem::IsWorked() const {
    auto isSet = [](int word) { return word != 0; };
    // One of these above 0 is enough. Stars and legend attributes don't count, so gear that has
    // only those can still sell itself.
    return btStrong + btStrongExp + suitLevel + godequiplv + diamonlv > 0 || GetGemNum() > 0 ||
           std::ranges::any_of(smithAttrs, isSet);
}

// --- Sockets ---

uint32_t XUserItem::GemID(int index) const {
    constexpr uint32_t idBits = 0x7FFF;
    // The top bit of the 16 is the mark: 0x8005 gives gem 5.
    return wHoles.At(index) & idBits;
}

uint32_t XUserItem::GetGemID(int index) const {
    // Unlike GemID this leaves the mark in, and it gives 0 for anything but equipment.
    return isEquipment() ? wHoles.At(index) : 0;
}

uint8_t XUserItem::GetGemNum() const {
    // Counts the empty sockets and takes them off: 7, 0, 9, 0 gives 4 - 2 = 2.
    auto count = [this] { return wHoles.size() - static_cast<size_t>(std::ranges::count(wHoles, 0)); };
    return isEquipment() ? static_cast<uint8_t>(count()) : 0;
}

void XUserItem::AddGem(uint8_t index, int gemID) {
    // An index beyond the last socket is ignored, and a gem that is already there is replaced.
    if (index < wHoles.size())
        wHoles[index] = static_cast<uint16_t>(gemID);
}

void XUserItem::RemoveGem(uint32_t gemID) {
    // Compares the whole number with its mark, so 5 doesn't find 0x8005. Of two equal gems only
    // the first goes.
    if (auto hole = std::ranges::find(wHoles, gemID); hole != wHoles.end())
        *hole = 0;
}

void XUserItem::RemoveGemAll() {
    // A clone shares these sockets and loses its gems too.
    std::ranges::fill(wHoles, uint16_t{0});
}

bool XUserItem::IsInlayGem(int gemid) const {
    // Asks only whether the tables know the id, not whether such a gem sits in this thing.
    return XCfgItemMgr::SP().GetConfig(gemid);
}

} // namespace client

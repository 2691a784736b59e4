/*
 * Fills the cells of the forge's gear list, for worn pieces and for parts that the player lacks.
 * ShowGear first brings a cell back to a plain name, then lets the page's row in looks add what
 * that page tells. For the other parts, MissingParts gives the order and ShowMissingPart fills a
 * cell. HasTask answers whether a piece has something to do on a page. Which of the two suits is
 * shown is asked from outside, so labels and tasks of the suit page change with it.
 */
#include "client/features/forge/EquipCellLooks.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/text/ColorTable.h"
#include "client/core/text/StringUtil.h"
#include "client/core/text/WithLines.h"
#include "client/features/forge/rules/Gems.h"
#include "client/features/forge/rules/ShownSuits.h"
#include "client/features/forge/rules/Suits.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/slots/ItemFunc.h"
#include "client/tables/XStringManager.h"
#include "core/EPD.h"
#include "tables/ItemType.h"
#include "tables/XCfgJewelCost.h"
#include "tables/XCfgJingLiang.h"
#include "tables/XCfgWashRefine.h"

namespace client {

namespace {

enum Text {
    washAttributes = 13106, // behind their number
    washLevel = 13062,
    refineGrade = 15299, // behind it
    suitOfOld = 13098,
    suitOfLegend = 13099,
    notOfOld = 13100,
    canBecomeLegend = 13101,
    suitCount = 13102,
    needsStar = 13103,
    notOfLegend = 13104,
    needsTwoStars = 13105,
    partNames = 13035, // all in one, by ItemType
    washPartNames = 13060,
};
constexpr int emerald = 2; // a kind of gem

constexpr Color white{1, 1, 1, 1}, red{1, 0, 0, 1};

int OwnLevel() {
    return ask::ownAttribute(EPD::PROP_CREATURE_LEVEL);
}

std::string PlusLevel(int level) {
    return level > 0 ? "+" + std::to_string(level) : "";
}

// What has a level to come says so in red.
void SetCondition(XEquipItemCell& cell, bool isLocked, const std::string& text) {
    cell.SetSecondLine(isLocked ? text : "", red, isLocked);
}

// --- Gems ---

// Gems from the left, locked sockets from the right.
void ShowSockets(XEquipItemCell& cell, const XUserItem& item) {
    // Gems are packed without gaps, whatever socket they sit in, and those beyond the last mark
    // are left out.
    size_t mark = 0;
    for (uint16_t gem : item.wHoles) {
        if (gem == 0 || mark == cell.jewelList.size())
            continue;
        const XCfgJewelCost* row = XCfgJewelCostMgr::SP().GetConfig(gem);
        cell.jewelList[mark++].ShowGem(!row ? "" : row->GemType() == emerald ? "greenbs" : "redbs");
    }
    // Becomes the index of the first locked mark. With five marks and five sockets, gems in
    // sockets 0 and 2, and sockets 3 and 4 locked, it is 3: marks 0 and 1 show gems, 2 is empty, 3
    // and 4 are locked.
    size_t open = cell.jewelList.size();
    for (int socket = 0; socket < static_cast<int>(item.wHoles.size()); ++socket)
        open -= StateOfSocket(item, socket) != SocketState::Open;
    for (; mark < cell.jewelList.size(); ++mark)
        cell.jewelList[mark].ShowEmpty(mark >= open);
}

// Swaps the single name for the block with three lines. ShowGear swaps them back before the next
// look.
void ShowBlock(XEquipItemCell& cell, const std::string& name, const std::string& below, const std::string& suit) {
    XActionIcon::Activate(&cell.NameLab->Owner(), false);
    XActionIcon::Activate(cell.suitShowObj.Get(), true);
    cell.sName->SetText(name);
    cell.sWeartipLab->SetText(below);
    cell.sSuitTypeLab->SetText(suit);
}

void ShowJewels(XEquipItemCell& cell, const XUserItem& item) {
    const XCfgItem& row = *item.CfgItem();
    std::string_view suit =
        item.suitLevel == 0 ? "" : XStringManager::SP().GetString(item.suitLevel == 1 ? suitOfOld : suitOfLegend);
    ShowBlock(cell, ItemFunc::GetItemQualityName(row, PlusLevel(item.btStrong)), "",
              XGameColorDefine::OfQuality(row.QualityLevel()) + std::string(suit) + "[-]");
    // ShowSuit uses the same block and hides this list, so it must be switched on again here.
    XActionIcon::Activate(cell.jewelListObj.Get(), true);
    ShowSockets(cell, item);
}

// --- The other pages ---

void ShowStrength(XEquipItemCell& cell, const XUserItem& item) {
    // Capped here: strength 12 on a piece that allows 10 reads "+10". Strength 0 adds nothing to
    // the name.
    cell.NameLab->SetText(item.Name() + PlusLevel(std::min<int>(item.btStrong, item.GetItemMaxStrongLevel())));
}

// How many of a suit he wears: "(2/6)".
std::string CountOf(int suitId, const XUserItem& item) {
    return std::string(XStringManager::SP().GetString(suitCount)) +
           std::to_string(getCountBySuitId(GearInOrder(), suitId)) + "/" +
           std::to_string(getSuitAllNumByItemId(item.wItemId, ask::shownSuits()));
}

std::string SuitLabel(const XUserItem& item, const XCfgSuitUpCost& row) {
    bool isLegend = ask::shownSuits() == suitType::legend;
    // Stars come before everything else: a piece with one star gets needsTwoStars while the legend
    // suits are shown, whatever its suitLevel.
    if (item.starLevel < (isLegend ? 2 : 1))
        return ask::text(isLegend ? needsTwoStars : needsStar);
    switch (item.suitLevel) {
    case 0:
        return ask::text(isLegend ? notOfLegend : notOfOld);
    case 1: {
        // With two stars the hint that it can rise stands before the count; with one star the
        // count stands alone.
        std::string canRise = item.starLevel >= 2 ? WithLines(ask::text(canBecomeLegend), "\\n") : "";
        return canRise + "[00dc00]" + CountOf(row.HistoryId(), item) + "[-]";
    }
    case 2:
        return CountOf(row.LegendId(), item);
    default:
        return "";
    }
}

// Weapons belong to no suit.
const XCfgSuitUpCost* SuitRowOf(const XUserItem& item) {
    int type = item.CfgItem()->ItemType();
    return type == ItemType::itWeapon || type == ItemType::itSecondWeapon ? nullptr : SuitCostOf(item);
}

void ShowSuit(XEquipItemCell& cell, const XUserItem& item) {
    const XCfgSuitUpCost* row = SuitRowOf(item);
    // The pointer serves as the condition: without a suit row the whole cell disappears. ShowGear
    // switches it on again for the next page.
    XActionIcon::Activate(cell.Root(), row);
    ShowBlock(cell, item.Name(), row ? SuitLabel(item, *row) : "", "");
    XActionIcon::Activate(cell.jewelListObj.Get(), false);
}

// The next step may be among the other suits, where the page leads by a mark.
bool HasSuitTask(const XUserItem& item) {
    BagCounts bag;
    if (!CanForge(item, bag))
        return false;
    // A piece at suitLevel 0 has its next step among the history suits, any other among the legend
    // ones. At suitLevel 1 with history shown, this is false: the other suits get the mark and the
    // answer is no. Asking thus has an effect of its own.
    bool isShown = (item.suitLevel == 0) == (ask::shownSuits() == suitType::history);
    if (!isShown)
        ask::markOtherSuits();
    return isShown;
}

// A part that the row doesn't tell is open from the start.
int WashOpensAt(const XCfgWashRefine* row, int part) {
    if (!row)
        return 0;
    auto levels = row->OpenSlotLevel();
    // Parts count from 1, so part 3 reads levels[2]. Part 0 wraps round to a huge index and falls
    // under the rule for parts that the row doesn't tell.
    auto index = static_cast<size_t>(part - 1);
    return index < levels.size() ? static_cast<int>(levels[index]) : 0;
}

void ShowWashing(XEquipItemCell& cell, const XUserItem& item) {
    const XCfgItem& row = *item.CfgItem();
    // A worn piece names its own row; parts without one go by FirstWashRow.
    int level = WashOpensAt(XCfgWashRefineMgr::SP().GetConfig(static_cast<int>(row.WashRefineID())), row.ItemType());
    // A part that is still closed shows only the level it needs, not the attributes.
    if (OwnLevel() < level)
        return SetCondition(cell, true, XStringManager::SP().Format(washLevel, level));
    int attributes = 0;
    // Slots with attribute id 0 are empty and don't count; with none filled, the second line stays
    // away.
    for (int i = 0; i < static_cast<int>(item.smithAttrs.size()); ++i)
        attributes += item.GetAttrID(item.smithAttrs, i) != 0;
    std::string text = std::to_string(attributes) + std::string(XStringManager::SP().GetString(washAttributes));
    cell.SetSecondLine(attributes > 0 ? text : "", white, false);
}

void ShowRefining(XEquipItemCell& cell, const XUserItem& item) {
    const XCfgItem& row = *item.CfgItem();
    const XCfgJingLiang* line = XCfgJingLiangMgr::SP().GetConfig(row.ItemType());
    int grade = line ? static_cast<int>(line->NeedCircle()) : 0;
    // The piece's own level is compared here, not the player's: with a grade of 5, a piece of
    // level 4 shows the condition in red. Without a row the grade is 0.
    SetCondition(cell, row.EquipLevel() < grade,
                 std::to_string(grade) + std::string(XStringManager::SP().GetString(refineGrade)));
}

// --- What he doesn't wear ---

constexpr auto& inListOrder = XUTStrengthenEquipPanel::ItemTypeIndex;
constexpr std::array byType{1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
// As byType, but with 8 straight after 3.
constexpr std::array byPlace{1, 2, 3, 8, 4, 5, 6, 7, 9, 10};
using Parts = std::array<int, 10>;

struct Look {
    void (*show)(XEquipItemCell& cell, const XUserItem& item);
    const Parts& missing;   // the order of the parts that he doesn't wear,
    const Parts& nothingOn; // and when he wears none at all
};
// By ForgePageType.
constexpr Look looks[] = {
    {&ShowStrength, inListOrder, inListOrder}, {&ShowJewels, byPlace, byType},        {&ShowSuit, byPlace, byType},
    {&ShowWashing, byPlace, byType},           {&ShowRefining, byPlace, inListOrder},
};
// Guards only the number of rows. Their order must follow the enum by hand, since ShowGear and
// MissingParts take the page number as the index.
static_assert(std::size(looks) == static_cast<size_t>(ForgePageType::Count));

constexpr int washPage = static_cast<int>(ForgePageType::WashRefine);

// A part without a piece has no WashRefineID to look up, so the first row stands for it. With an
// empty table this is null, and WashOpensAt then gives 0.
const XCfgWashRefine* FirstWashRow() {
    auto&& rows = XCfgWashRefineMgr::SP().Rows();
    return rows.begin() == rows.end() ? nullptr : &*rows.begin();
}

} // namespace

void ShowGear(XEquipItemCell& cell, const XUserItem& item, int pageNumber) {
    // What an earlier look switched or wrote is undone first, as a look sets only what it needs
    // itself.
    XActionIcon::Activate(cell.Root(), true);
    XActionIcon::Activate(&cell.NameLab->Owner(), true);
    XActionIcon::Activate(cell.suitShowObj.Get(), false);
    cell.NameLab->SetText(item.Name());
    cell.SetSecondLine("", white, false);
    // A negative number becomes huge by the cast and fails the test, so an unknown page keeps the
    // plain name.
    if (static_cast<size_t>(pageNumber) < std::size(looks))
        looks[pageNumber].show(cell, item);
}

// The item must not be null: the gem and suit pages read it at once. Pages other than these two
// answer for themselves.
bool HasTask(const XItemManager::Item& item, int pageNumber, XUTStrengthenPageBase& page) {
    switch (static_cast<ForgePageType>(pageNumber)) {
    case ForgePageType::Jewel:
        return GemsInBag().HasUseFor(*item);
    case ForgePageType::Suit:
        return HasSuitTask(*item);
    default:
        return page.CheckRedPoint(item);
    }
}

std::vector<int> MissingParts(int pageNumber, const XItemManager::Items& worn) {
    // An unknown page takes the order of the first row.
    const Look& look = looks[static_cast<size_t>(pageNumber) < std::size(looks) ? pageNumber : 0];
    // Entries may be null, as in GearForList, so a list that isn't empty can still mean that he
    // wears nothing.
    bool hasAny = std::ranges::any_of(worn, [](const auto& item) { return item != nullptr; });
    const Parts& all = hasAny ? look.missing : look.nothingOn;
    std::vector<int> missing;
    std::ranges::copy_if(all, std::back_inserter(missing), [&worn](int part) {
        return std::ranges::none_of(worn,
                                    [part](const auto& item) { return item && item->CfgItem()->ItemType() == part; });
    });
    if (pageNumber == washPage && hasAny) // those that are open come first
        std::ranges::stable_partition(
            missing, [row = FirstWashRow()](int part) { return OwnLevel() >= WashOpensAt(row, part); });
    return missing;
}

void ShowMissingPart(XEquipItemCell& cell, int part, int pageNumber) {
    bool isWash = pageNumber == washPage;
    std::string_view all = XStringManager::SP().GetString(isWash ? washPartNames : partNames);
    std::vector<std::string_view> names = SplitAt(all, ",");
    // The part is the index itself, so part 3 takes the fourth name. A number outside the list
    // takes the first.
    cell.ShowMissing(std::string(names[static_cast<size_t>(part) < names.size() ? static_cast<size_t>(part) : 0]));
    // The same row and level by which MissingParts sorts, so the cells with a red line are those
    // it put behind. On other pages 0 sets no condition.
    int level = isWash ? WashOpensAt(FirstWashRow(), part) : 0;
    if (OwnLevel() < level)
        SetCondition(cell, true, XStringManager::SP().Format(washLevel, level));
}

} // namespace client

/*
 * Writes the tips about the bonus that all worn gear brings together. OfStrength and OfStars each
 * take a sum and look for the tier that holds and the one after it, the first mainly through its
 * manager, the second by walking the table. Both pass these to Tell, which orders the parts by
 * whether the sum reaches the table's first tier. TextOf writes a single tier.
 */
#include "client/slots/worn/BodyBonus.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/items/XItemManager.h"
#include "client/items/XStrengthenManager.h"
#include "core/EPD.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgStarAttr.h"

namespace client {

namespace {

struct Words {
    int title, tier, total;
};
constexpr Words strengthWords{13092, 13093, 13094}, starWords{13710, 13715, 13716};
constexpr int noneYet = 13095, allCounts = 4041;

// Rows of a table of bonuses, each with the sum from which it holds.
template <class Tier>
struct Tiers {
    // The two tables name their threshold differently; a pointer to its getter lets the same
    // templates serve both.
    uint32_t (Tier::*level)() const;
    const Tier* current;
    const Tier* next;
};

template <class Tier>
std::string TextOf(const Tier* tier, uint32_t (Tier::*level)() const, const Words& words) {
    // A missing tier adds no text, so a player at the top simply sees no next one.
    if (!tier)
        return "";
    std::string text = FormatText("[00ff00]{0}+{1}[-]\n", ask::text(words.tier), (tier->*level)());
    auto types = tier->AttrTypes();
    auto values = tier->AttrValues();
    // Types and values are parallel, and the shorter list ends the loop. A type without a row
    // still shows its value, as "+50" without a name.
    for (size_t i = 0; i < std::min(types.size(), values.size()); ++i) {
        const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(types[i]);
        text += FormatText("{0}+{1}\n", attribute ? attribute->bufftype() : "", values[i]);
    }
    return text;
}

template <class Tier>
BodyBonus Tell(const Words& words, uint32_t sum, std::span<const Tier> table, const Tiers<Tier>& tiers) {
    std::string current = TextOf(tiers.current, tiers.level, words);
    std::string total =
        FormatText("[F0B00F]{0}+{1}[-]\n\n[00ff00]{2}[-]\n", ask::text(words.total), sum, ask::text(allCounts));
    // Where the table begins, all vocations begin.
    bool isReached = !table.empty() && sum >= (table.front().*tiers.level)();
    BodyBonus bonus{FormatText("[BF7609]{0}[-]", ask::text(words.title)), ""};
    // Below the first tier, current goes last, after the total, and next is left out. For stars
    // both are then the same tier, which would otherwise be told twice.
    bonus.content = isReached ? current + total + TextOf(tiers.next, tiers.level, words)
                              : FormatText("[B2B2B2]{0}[-]\n", ask::text(noneYet)) + total + current;
    return bonus;
}

uint32_t OwnVocation() {
    return static_cast<uint32_t>(ask::ownAttribute(EPD::PROP_ACTOR_VOCATION));
}

} // namespace

BodyBonus BodyBonus::OfStrength() {
    uint32_t vocation = OwnVocation(), sum = static_cast<uint32_t>(XItemManager::GetMainPlayerStrongLv());
    const XStrengthenManager& manager = XStrengthenManager::SP();
    const XCfgStrongAttr* current = manager.GetFrontStrongCfg(vocation, sum);
    auto own = XCfgStrongAttrMgr::SP().Where<&XCfgStrongAttr::Vocation>(static_cast<int>(vocation));
    // A vocation without rows leaves current null, and its part of the tip stays empty.
    if (!current && !own.empty())
        current = own.back(); // he is beyond the last one
    return Tell(strengthWords, sum, XCfgStrongAttrMgr::SP().Rows(),
                {&XCfgStrongAttr::StrengthenLevel, current, manager.GetNextStrongCfg(vocation, sum)});
}

BodyBonus BodyBonus::OfStars() {
    auto sum = static_cast<uint32_t>(XItemManager::GetMainPlayerStarCount());
    Tiers<XCfgStarAttr> tiers{&XCfgStarAttr::StarLevel, nullptr, nullptr};
    // This relies on the rows of a vocation rising by star level. With tiers at 10, 20 and 30, a
    // sum of 25 gives 20 as current and 30 as next; 5 gives 10 for both; 40 gives 30 and no next.
    for (const XCfgStarAttr* tier :
         XCfgStarAttrMgr::SP().Where<&XCfgStarAttr::Vocation>(static_cast<int>(OwnVocation()))) {
        bool isReached = tier->StarLevel() <= sum;
        if (isReached || !tiers.current)
            tiers.current = tier;
        if (!isReached && !tiers.next)
            tiers.next = tier;
    }
    return Tell(starWords, sum, XCfgStarAttrMgr::SP().Rows(), tiers);
}

} // namespace client

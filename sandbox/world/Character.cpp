/*
 * Fills and searches a player's bag, finds his purses, and lists which fields of him and his
 * things are described to the engine. Add tops up piles that have room and leaves the rest to
 * AddPiles, which numbers each new pile from owner and lastItem. What is listed in laidDown is
 * passed over when piles are topped up, found or counted. The check at the top sets the bounds
 * within which a character counts as sound.
 */
#include "sandbox/world/Character.h"

#include <algorithm>
#include <cmath>

#include "sandbox/server/State.h"
#include "sandbox/world/Calendar.h"
#include "tables/eMoneyType.h"
#include "tables/VocationType.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

// Clients make a cell for each place in a bag, and look at each level that somebody has reached.
const State::Sound<Character> g_sound([](const Character& one) {
    constexpr int mostCells = 1000;
    constexpr float farthest = 10'000;
    auto areThings = [](const std::vector<Item>& things) {
        return std::ranges::all_of(things, [](const Item& thing) {
            return std::min({thing.id, thing.count, thing.strength, thing.stars, thing.grade}) >= 0;
        });
    };
    return !client::VocationType::NameOf(one.vocation).empty() && one.level >= 1 &&
           one.level <= Character::highestLevel &&
           std::min({one.experience, one.coins, one.boundCoins, one.yuanbao, one.boundYuanbao}) >= 0 &&
           std::min({one.cells, one.bankCells, one.place, one.vip, one.title, one.rank, one.achievement}) >= 0 &&
           std::max(one.cells, one.bankCells) <= mostCells && std::abs(one.x) <= farthest &&
           std::abs(one.z) <= farthest && areThings(one.bag) && areThings(one.bank);
});

} // namespace

// The looks of a vocation stand among the game's parameters.
uint32_t Character::Model() const {
    // Rows lie two apart: vocation 1 reads row 9, vocation 2 row 11, vocation 3 row 13. Without
    // such a row the model is 0.
    const client::XCfgGameParam* param = client::XCfgGameParamMgr::SP().GetConfig(7 + 2 * vocation);
    return param ? static_cast<uint32_t>(param->Value()) : 0;
}

std::optional<std::vector<size_t>> Character::Add(int item, int count, bool isBound) {
    const client::XCfgItem* row = client::XCfgItemMgr::SP().GetConfig(item);
    if (!row || count <= 0)
        return std::nullopt;
    // At least one to a pile, or the loop over new piles below would never bring the count down.
    int pile = std::max<int>(1, row->PileAmount());
    // Bound and unbound things never share a pile, and one that is already over the limit offers
    // 0, not less.
    auto roomOn = [&](const Item& one) {
        return one.id == item && one.isBound == isBound && IsFree(one) ? std::max(0, pile - one.count) : 0;
    };
    // Reckoned before anything is touched, so a refusal leaves the bag as it was. Two free cells
    // and a pile of 15 out of 20 have room for 45.
    int64_t room = (static_cast<int64_t>(cells) - static_cast<int64_t>(bag.size())) * pile;
    for (const Item& one : bag)
        room += roomOn(one);
    if (room < count)
        return std::nullopt;
    std::vector<size_t> changed;
    for (size_t i = 0; i < bag.size() && count > 0; ++i) {
        int more = std::min(roomOn(bag[i]), count);
        if (more == 0)
            continue;
        bag[i].count += more;
        count -= more;
        changed.push_back(i);
    }
    for (size_t i = bag.size(); count > 0; ++i) {
        changed.push_back(i);
        // At most one pile is asked for, so exactly one cell is filled: place i, which the line
        // before has noted and the next reads back.
        AddPiles({.id = item, .count = std::min(pile, count), .isBound = isBound});
        count -= bag.back().count;
    }
    return changed;
}

bool Character::AddPiles(Item item) {
    const client::XCfgItem* row = client::XCfgItemMgr::SP().GetConfig(item.id);
    if (!row || item.count <= 0)
        return false;
    int pile = std::max<int>(1, row->PileAmount());
    // Rounded up: 45 in piles of 20 need 64 / 20 = 3 cells.
    int64_t needed = (static_cast<int64_t>(item.count) + pile - 1) / pile;
    if (static_cast<int64_t>(bag.size()) + needed > cells)
        return false;
    if (row->UseTime() > 0)
        item.opensAt = Now() + row->UseTime();
    for (int left = item.count; left > 0; left -= pile) {
        // The owner fills the upper 32 bits and a running count the lower. The count goes up
        // first, so it starts from 1, and it is described with the character so that it can go on
        // from there.
        item.series = static_cast<uint64_t>(owner) << 32 | ++lastItem;
        item.count = std::min(pile, left);
        bag.push_back(item);
    }
    return true;
}

bool Character::IsFree(const Item& item) const {
    return std::ranges::find(laidDown, item.series) == laidDown.end();
}

// The pointer leads into the bag itself, so it holds only until something is added or removed
// there.
Item* Character::Find(uint64_t series) {
    auto found = std::ranges::find(bag, series, &Item::series);
    return found == bag.end() || !IsFree(*found) ? nullptr : &*found;
}

int Character::CountOf(int item) const {
    int count = 0;
    for (const Item& one : bag)
        count += one.id == item && IsFree(one) ? one.count : 0;
    return count;
}

// The purse itself, not a copy: what the caller writes there is what he then has.
int64_t* Character::Money(int kind) {
    using client::eMoneyType;
    switch (kind) {
    case eMoneyType::mtBindCoin:
        return &boundCoins;
    case eMoneyType::mtCoin:
        return &coins;
    case eMoneyType::mtBindYuanbao:
        return &boundYuanbao;
    case eMoneyType::mtYuanbao:
        return &yuanbao;
    default:
        return nullptr;
    }
}

DESCRIBE(Item) {
    FIELD(series);
    FIELD(id);
    FIELD(count);
    FIELD(strength);
    FIELD(stars);
    FIELD(grade);
    FIELD(isBound);
    FIELD(charge);
    FIELD(opensAt);
    FIELD(gems);
    FIELD(washed);
    FIELD(keptByWash);
    FIELD(suit);
    FIELD(edge);
    FIELD(setting);
    FIELD(strengthExperience);
}

DESCRIBE(LearnedSkill) {
    FIELD(id);
    FIELD(level);
}

DESCRIBE(Character) {
    FIELD(name);
    FIELD(guild);
    FIELD(guildId);
    FIELD(achievement);
    FIELD(title);
    FIELD(rank);
    FIELD(mountTitle);
    FIELD(vocation);
    FIELD(level);
    FIELD(experience);
    FIELD(coins);
    FIELD(boundCoins);
    FIELD(yuanbao);
    FIELD(boundYuanbao);
    FIELD(pkMode);
    FIELD(vip);
    FIELD(weapon);
    FIELD(place);
    FIELD(x);
    FIELD(z);
    FIELD(hp);
    FIELD(mp);
    FIELD(skills);
    FIELD(bag);
    FIELD(cells);
    FIELD(bank);
    FIELD(bankCells);
    FIELD(lastItem);
    FIELD(owner);
}

} // namespace sandbox

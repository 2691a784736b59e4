#include "sandbox/world/Character.h"

#include <algorithm>

#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"

namespace sandbox {

// The looks of a vocation stand among the game's parameters.
uint32_t Character::Model() const {
    const client::XCfgGameParam* param = client::XCfgGameParamMgr::SP().GetConfig(7 + 2 * vocation);
    return param ? static_cast<uint32_t>(param->Value()) : 0;
}

std::optional<std::vector<size_t>> Character::Add(int item, int count) {
    const client::XCfgItem* row = client::XCfgItemMgr::SP().GetConfig(item);
    if (!row || count <= 0)
        return std::nullopt;
    int pile = std::max<int>(1, row->PileAmount());
    int64_t room = (static_cast<int64_t>(cells) - static_cast<int64_t>(bag.size())) * pile;
    for (const Item& one : bag)
        room += one.id == item ? std::max(0, pile - one.count) : 0;
    if (room < count)
        return std::nullopt;
    std::vector<size_t> changed;
    for (size_t i = 0; i < bag.size() && count > 0; ++i) {
        int more = bag[i].id == item ? std::clamp(pile - bag[i].count, 0, count) : 0;
        if (more == 0)
            continue;
        bag[i].count += more;
        count -= more;
        changed.push_back(i);
    }
    for (; count > 0; count -= bag.back().count) {
        changed.push_back(bag.size());
        bag.push_back({static_cast<uint64_t>(owner) << 32 | ++lastItem, item, std::min(pile, count)});
    }
    return changed;
}

Item* Character::Find(uint64_t series) {
    auto found = std::find_if(bag.begin(), bag.end(), [series](const Item& item) { return item.series == series; });
    return found == bag.end() ? nullptr : &*found;
}

DESCRIBE(Item) {
    FIELD(series);
    FIELD(id);
    FIELD(count);
}

DESCRIBE(LearnedSkill) {
    FIELD(id);
    FIELD(level);
}

DESCRIBE(Character) {
    FIELD(name);
    FIELD(guild);
    FIELD(achievement);
    FIELD(title);
    FIELD(rank);
    FIELD(vocation);
    FIELD(level);
    FIELD(experience);
    FIELD(coins);
    FIELD(boundCoins);
    FIELD(yuanbao);
    FIELD(boundYuanbao);
    FIELD(pkMode);
    FIELD(weapon);
    FIELD(place);
    FIELD(x);
    FIELD(z);
    FIELD(hp);
    FIELD(mp);
    FIELD(skills);
    FIELD(bag);
    FIELD(cells);
    FIELD(lastItem);
    FIELD(owner);
}

} // namespace sandbox

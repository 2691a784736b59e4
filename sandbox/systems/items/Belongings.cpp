/*
 * Writes items as the record that clients read, and takes and gives what a character holds: piles
 * in his bag, money, presents. Piles shrink through Spend, which SpendKind calls for each pile it
 * touches; money leaves through Pay, which PayBoundFirst calls twice. Whatever may refuse checks
 * first and changes afterwards, so that false leaves everything as it was. PresentsFor picks from
 * a table's row what GiveAll then hands over.
 */
#include "sandbox/systems/items/Belongings.h"

#include <algorithm>

#include "protocol/Bag.h"
#include "sandbox/systems/vip/Payments.h"
#include "sandbox/world/Calendar.h"
#include "tables/eMoneyType.h"

namespace sandbox {

std::vector<uint8_t> ItemRecord(const Item& item) {
    // Byte positions in the record. Four gems at 2 bytes each fill 16 to 23, right up to timeAt,
    // and four washed values at a stride of 4 fill 28 to 43, right up to keptByWashAt. A fifth of
    // either would overwrite its neighbour.
    constexpr size_t size = 100, idAt = 8, strengthAt = 11, chargeAt = 12, gemsAt = 16, timeAt = 24, washedAt = 28,
                     keptByWashAt = 44, starsAt = 52, suitAt = 53, countAt = 66, boundAt = 68,
                     strengthExperienceAt = 76, edgeAt = 84, settingAt = 85, gradeAt = 86;
    constexpr size_t slots = 4; // for gems, and for what washing brings
    std::vector<uint8_t> record(size);
    // Writes as many bytes as the value's type has, so the casts below decide the width of each
    // field. What nobody puts stays zero.
    auto put = [&record](size_t at, auto value) { std::memcpy(record.data() + at, &value, sizeof value); };
    put(0, item.series);
    put(idAt, static_cast<uint16_t>(item.id));
    put(strengthAt, static_cast<uint8_t>(item.strength));
    put(chargeAt, item.charge);
    if (item.opensAt > 0)
        put(timeAt, TimeForClients(item.opensAt));
    for (size_t i = 0; i < std::min(slots, item.gems.size()); ++i)
        put(gemsAt + 2 * i, static_cast<uint16_t>(item.gems[i]));
    for (size_t i = 0; i < std::min(slots, item.washed.size()); ++i)
        put(washedAt + 4 * i, item.washed[i]);
    put(keptByWashAt, item.keptByWash);
    put(starsAt, static_cast<uint8_t>(item.stars));
    put(suitAt, static_cast<uint8_t>(item.suit));
    put(countAt, static_cast<uint16_t>(item.count));
    put(boundAt, static_cast<uint8_t>(item.isBound));
    put(strengthExperienceAt, item.strengthExperience);
    put(edgeAt, static_cast<uint8_t>(item.edge));
    put(settingAt, static_cast<uint8_t>(item.setting));
    put(gradeAt, static_cast<uint8_t>(item.grade));
    return record;
}

// The pile must lie in the bag itself, not be a copy, since its place is worked out from its
// address. Once it is used up, the reference no longer stands for it.
void Spend(Session& session, Item& pile, int count) {
    pile.count -= count;
    if (pile.count > 0)
        return session.Gets(pile, false);
    std::vector<Item>& bag = session.player->Kept().bag;
    // Before the erasing, which would leave another item or none behind this reference.
    session.Send(client::SBagDelItem{.itemGuid = pile.series});
    bag.erase(bag.begin() + (&pile - bag.data()));
}

bool SpendKind(Session& session, int item, int count) {
    Character& kept = session.player->Kept();
    if (kept.CountOf(item) < count)
        return false;
    // Erasing moves only the piles behind, which have had their turn. To spend 5 from piles of 3
    // and 4, the last gives its 4 and vanishes, then the first gives 1 and keeps 2.
    for (size_t i = kept.bag.size(); i-- > 0 && count > 0;) { // backwards, since piles disappear
        if (kept.bag[i].id != item || !kept.IsFree(kept.bag[i]))
            continue;
        int spent = std::min(count, kept.bag[i].count);
        Spend(session, kept.bag[i], spent);
        count -= spent;
    }
    return true;
}

bool SpendKinds(Session& session, const client::TableList<int>& items, const client::TableList<int>& counts) {
    // All kinds are counted before the first is spent, so a missing last one costs nothing of the
    // others.
    for (size_t i = 0; i < items.size(); ++i) {
        if (session.player->Kept().CountOf(items[i]) < counts[i])
            return false;
    }
    for (size_t i = 0; i < items.size(); ++i)
        SpendKind(session, items[i], counts[i]);
    return true;
}

bool Pay(Session& session, int money, int64_t amount) {
    int64_t* purse = session.player->Kept().Money(money);
    // No purse means an unknown kind of money. A negative amount would fill the purse instead of
    // emptying it.
    if (!purse || amount < 0 || *purse < amount)
        return false;
    *purse -= amount;
    session.player->changes |= Fighter::Money;
    if (money == client::eMoneyType::mtYuanbao)
        CountSpending(session, amount);
    return true;
}

void Earn(Session& session, int money, int64_t amount) {
    if (int64_t* purse = session.player->Kept().Money(money)) {
        *purse += amount;
        session.player->changes |= Fighter::Money;
    }
}

bool PayBoundFirst(Session& session, int money, int64_t amount) {
    using client::eMoneyType;
    // The bound kind is reached as money - 1 below, which holds only while the two are neighbours.
    static_assert(eMoneyType::mtCoin == eMoneyType::mtBindCoin + 1);
    static_assert(eMoneyType::mtYuanbao == eMoneyType::mtBindYuanbao + 1);
    Character& kept = session.player->Kept();
    // Of a price of 100 with 30 bound in the purse, 30 are paid bound and 70 not.
    int64_t bound = std::min(*kept.Money(money - 1), amount);
    // The second purse is checked before the first pays, or the bound money would be gone when the
    // rest is refused.
    return *kept.Money(money) >= amount - bound && Pay(session, money - 1, bound) &&
           Pay(session, money, amount - bound);
}

std::vector<Present> PresentsFor(int vocation, const client::TableList<int>& items,
                                 const client::TableList<int>& counts, const client::TableList<int>& jobs,
                                 std::optional<client::TableList<int>> bound) {
    std::vector<Present> presents;
    for (size_t i = 0; i < items.size(); ++i) {
        // The lists run side by side. An item of 0 is an empty place, and a count below 1 still
        // gives one.
        if (items[i] != 0 && (jobs[i] == 0 || jobs[i] == vocation))
            presents.push_back({items[i], std::max(1, counts[i]), !bound || (*bound)[i] != 0});
    }
    return presents;
}

bool GiveAll(Session& session, const std::vector<Present>& presents) {
    // The copy takes all of them in turn, because each present leaves less room for the next.
    Character trial = session.player->Kept();
    if (!GiveAll(trial, presents))
        return false;
    for (const Present& present : presents)
        session.world.Give(*session.player, present.item, present.count, present.isBound);
    return true;
}

bool GiveAll(Character& away, const std::vector<Present>& presents) {
    Character after = away;
    for (const Present& present : presents) {
        if (!after.Add(present.item, present.count, present.isBound))
            return false;
    }
    // Replaced as a whole once everything fitted; no client is told here.
    away = std::move(after);
    return true;
}

} // namespace sandbox

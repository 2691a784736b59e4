/*
 * Works out a guild's power, level and leader from its current data on each call instead of
 * storing them, so they follow whatever changes the members or the experience. It also starts a
 * player's daily counts afresh and names the fields of each record for the class builder.
 */
#include "sandbox/systems/guild/GuildRecords.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "sandbox/world/Calendar.h"

namespace sandbox {

// Takes what changes by playing. Position, contribution and the flags belong to the guild and stay
// as they are.
void GuildMember::Resemble(const GuildMember& portrait) {
    level = portrait.level;
    power = portrait.power;
    vip = portrait.vip;
    rank = portrait.rank;
    seen = portrait.seen;
}

// std::exchange stores today and gives back the day kept before, so the counts are cleared once,
// by the first call of a new day. Contribution and removedBy outlast the day.
void GuildRecord::BeginDay() {
    int64_t today = Today();
    if (std::exchange(day, today) == today)
        return;
    coinsGiven = yuanbaoGiven = warGiven = 0;
    isPaid = false;
}

// The pointer holds until the list of members grows or shrinks.
GuildMember* Guild::Find(uint32_t id) {
    auto found = std::ranges::find(members, id, &GuildMember::id);
    return found == members.end() ? nullptr : &*found;
}

// Needs at least one member, as the end is not checked. Among equals the first in the list wins.
const GuildMember& Guild::Leader() const {
    return *std::ranges::max_element(members, {}, &GuildMember::position);
}

int Guild::CountOf(Position position) const {
    return static_cast<int>(
        std::ranges::count_if(members, [position](const GuildMember& member) { return member.Is(position); }));
}

int Guild::Power() const {
    return std::accumulate(members.begin(), members.end(), 0,
                           [](int sum, const GuildMember& member) { return sum + member.power; });
}

// 4500 experience gives 1 + 4500 / 2000 = 3. From 18000 on the level stays at 10.
int Guild::Level() const {
    constexpr int experienceForLevel = 2000;
    return std::min(highestLevel, 1 + experience / experienceForLevel);
}

DESCRIBE(GuildMember) {
    FIELD(id);
    FIELD(name);
    FIELD(vocation);
    FIELD(level);
    FIELD(power);
    FIELD(vip);
    FIELD(rank);
    FIELD(seen);
    FIELD(isHere);
    FIELD(position);
    FIELD(given);
    FIELD(isCalled);
    FIELD(hasMissed);
}

DESCRIBE(GuildRecord) {
    FIELD(contribution);
    FIELD(day);
    FIELD(coinsGiven);
    FIELD(yuanbaoGiven);
    FIELD(warGiven);
    FIELD(isPaid);
    FIELD(removedBy);
}

DESCRIBE(GuildNews) {
    FIELD(time);
    FIELD(text);
    FIELD(values);
}

DESCRIBE(GuildGift) {
    FIELD(item);
    FIELD(giver);
    FIELD(giverName);
}

DESCRIBE(Guild) {
    FIELD(number);
    FIELD(name);
    FIELD(founder);
    FIELD(notice);
    FIELD(declaration);
    FIELD(rank);
    FIELD(fund);
    FIELD(experience);
    FIELD(takesAll);
    FIELD(neededLevel);
    FIELD(neededPower);
    FIELD(members);
    FIELD(applicants);
    FIELD(news);
    FIELD(warehouse);
    FIELD(isInWar);
    FIELD(warPoints);
    FIELD(isBossFought);
}

} // namespace sandbox

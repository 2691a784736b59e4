// What a server remembers of its guilds.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sandbox/world/Character.h"

namespace sandbox {

// What a member is in his guild, as clients count it.
enum class Position : uint8_t { Common = 0, Captain = 1, Deputy = 4, Leader = 5 };

// Somebody in a guild, or who wants to be. Players are remembered as they were when they last played.
struct GuildMember {
    static constexpr uint32_t firstStranger = 0x20000000; // above all players, below bots that walk about

    uint32_t id = 0;
    std::string name;
    int vocation = 1, level = 1, power = 0, vip = 0, rank = 0;
    int64_t seen = 0;    // when he was last there, or when he applied
    bool isHere = false; // of the sandbox's own people
    int position = 0;
    int given = 0;          // contribution that he has earned here
    bool isCalled = false;  // to the boss that is fought
    bool hasMissed = false; // those who wait, until his client has heard of them

    bool IsPlayer() const { return id < firstStranger; }
    bool Is(Position one) const { return position == static_cast<int>(one); }
    bool IsOfficer() const { return position >= static_cast<int>(Position::Deputy); }
    void Resemble(const GuildMember& portrait);
    static void Describe(engine::ClassBuilder<GuildMember>& self);
};

// What stays a player's when he leaves his guild, so that nobody is paid by two in a day.
struct GuildRecord {
    int contribution = 0; // what he has done, and can spend
    // Of the day on which he last gave something or was paid.
    int64_t day = 0;
    int coinsGiven = 0, yuanbaoGiven = 0, warGiven = 0; // in units
    bool isPaid = false;
    std::string removedBy; // until he has heard of it

    void BeginDay(); // unless it has begun already
    static void Describe(engine::ClassBuilder<GuildRecord>& self);
};

struct GuildNews {
    int64_t time = 0;
    std::string text; // in English, as Translations.tsv has it
    std::vector<std::string> values;
    static void Describe(engine::ClassBuilder<GuildNews>& self);
};

struct GuildGift {
    Item item;
    uint32_t giver = 0;
    std::string giverName;
    static void Describe(engine::ClassBuilder<GuildGift>& self);
};

struct Guild {
    static constexpr int highestLevel = 10;

    uint32_t number = 0;
    std::string name, founder, notice, declaration; // the notice is for members
    int rank = 0;                                   // new ones have none
    int fund = 0, experience = 0;
    bool takesAll = false; // who meet these conditions, without being asked
    int neededLevel = 0, neededPower = 0;
    std::vector<GuildMember> members, applicants;
    std::vector<GuildNews> news; // latest first
    std::vector<GuildGift> warehouse;
    bool isInWar = false; // has signed up for the next one
    int warPoints = 0;
    bool isBossFought = false;

    GuildMember* Find(uint32_t id);
    const GuildMember& Leader() const;
    int CountOf(Position position) const;
    int Power() const;
    int Level() const;
    static void Describe(engine::ClassBuilder<Guild>& self);
};

} // namespace sandbox

// What the server remembers of a player from one day to the next.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/description/Class.h"

namespace sandbox {

// One item, or a pile of equal ones.
struct Item {
    uint64_t series = 0; // its own number, which no other item has
    int id = 0;
    int count = 1;
    int strength = 0; // levels that the forge has added
    int stars = 0;
    int grade = 0;        // 0 to 3: its slot glows
    bool isBound = false; // to its owner
    int charge = 0;       // what a jade has gathered
    int64_t opensAt = 0;  // by itself, in seconds since 1970; 0 is never
    // What the forge has made of a piece of gear.
    std::vector<int> gems;      // by their sockets; an empty one holds 0
    std::vector<int> washed;    // by their slots: an attribute, and its value above the lowest byte
    int keptByWash = 0;         // a bit for each slot
    int suit = 0;               // 1 of old, 2 of legend
    int edge = 0, setting = 0;  // how far the piece and its gems are refined
    int strengthExperience = 0; // towards the next level
    static void Describe(engine::ClassBuilder<Item>& self);
};

// Those that are there before anybody founds one. Their numbers count from 1.
inline constexpr std::string_view firstGuilds[] = {"Riverguard", "Lantern Watch", "The Quiet Bell"};

struct LearnedSkill {
    int id = 0;
    int level = 1;
    static void Describe(engine::ClassBuilder<LearnedSkill>& self);
};

struct Character {
    static constexpr int highestLevel = 999;

    std::string name; // empty until somebody plays it for the first time
    int vocation = 1; // 1 warrior, 2 mage, 3 archer
    int level = 1;
    int64_t experience = 0; // towards the next level
    int64_t coins = 0;
    int64_t boundCoins = 0;
    int64_t yuanbao = 0;
    int64_t boundYuanbao = 0;
    int pkMode = 0;
    int vip = 0;         // his grade
    uint32_t weapon = 0; // the model of what he has in his hand

    uint32_t Model() const; // by his vocation

    std::string guild; // empty without one
    uint32_t guildId = 0;
    int achievement = 0, title = 0, rank = 0; // rows of their tables; 0 is none
    int mountTitle = 0;                       // the number of its picture

    int place = 0; // a row of SceneConfig; 0 for where newcomers begin
    float x = 0;
    float z = 0;
    int64_t hp = 0; // 0 for all that he can have; below it he lies dead
    int mp = 0;

    std::vector<LearnedSkill> skills;
    std::vector<Item> bag;
    int cells = 40; // that his bag has
    std::vector<Item> bank;
    int bankCells = 30;
    uint32_t lastItem = 0;

    // The upper half of the numbers of his items, so that no two players have the same.
    uint32_t owner = 0;

    // Series of what lies in a trade. Nothing changes, uses or moves it until the trade is over.
    std::vector<uint64_t> laidDown;
    bool IsFree(const Item& item) const;

    // Into piles that have room, then into free cells. None, and nothing changed, when not all of them fit. Gives the
    // places in the bag that are new or have grown.
    std::optional<std::vector<size_t>> Add(int item, int count, bool isBound = false);
    // Into free cells, in piles of their own. False, and nothing changed, when not all of them fit.
    bool AddPiles(Item item);
    bool HasRoom() const { return bag.size() < static_cast<size_t>(cells); }
    // In the bag, and free; null when he doesn't have it.
    Item* Find(uint64_t series);
    int CountOf(int item) const; // that are free
    // What he has of it, by eMoneyType; null for what no purse holds.
    int64_t* Money(int kind);

    static void Describe(engine::ClassBuilder<Character>& self);
};

} // namespace sandbox

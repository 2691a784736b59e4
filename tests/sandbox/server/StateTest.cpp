/*
 * Saves records to text and loads them into a second State, which must then give the same values
 * and the same text. Records are found by type and by the number of their owner, and only the
 * fields listed in a DESCRIBE block are written. The other tests cover what can't be saved and
 * what can't be read.
 */
#include "sandbox/server/State.h"

#include <gmock/gmock.h>

namespace sandbox {

namespace {

struct Item {
    uint64_t guid = 0;
    int16_t count = 1;
    static void Describe(engine::ClassBuilder<Item>& self);
    bool operator==(const Item&) const = default;
};

// Has a field of each kind that must survive, and notSaved, which its description leaves out.
struct Bag {
    std::string owner;
    std::vector<Item> items;
    engine::Vector3 place{0};
    bool isOpen = false;
    double weight = 0;
    std::vector<int32_t> sizes;
    std::map<int, int64_t> counts;
    int notSaved = 0;
    static void Describe(engine::ClassBuilder<Bag>& self);
};

struct Clock {
    int64_t time = 12;
    static void Describe(engine::ClassBuilder<Clock>& self);
};

DESCRIBE(Item) {
    FIELD(guid);
    FIELD(count);
}

DESCRIBE(Bag) {
    FIELD(owner);
    FIELD(items);
    FIELD(place);
    FIELD(isOpen);
    FIELD(weight);
    FIELD(sizes);
    FIELD(counts);
}

DESCRIBE(Clock) {
    FIELD(time);
}

TEST(State, ComesBackAsItWasSaved) {
    State state;
    Bag& bag = state.Of<Bag>(7);
    // Awkward values on purpose: quotes that need escaping, the largest 64-bit number, which a
    // double can't hold exactly, negative numbers and keys, and a fraction without an exact binary
    // form.
    bag = {"Ada \"the first\"",
           {{0xFFFFFFFFFFFFFFFF, 2}, {5, -3}},
           {1.5f, -2, 0},
           true,
           0.1,
           {3, 2, 1},
           {{-1, 5}, {7, 0}},
           9};
    state.Of<Bag>(8);
    // Without a number the record belongs to owner 0, as the "0" under "Clock" in the last test
    // shows.
    state.Of<Clock>().time = -5;
    // Other records have been added since, and references to this one must still hold.
    EXPECT_EQ(&state.Of<Bag>(7), &bag) << "a record stays in its place";

    State again;
    ASSERT_TRUE(again.Load(state.Save()));
    EXPECT_EQ(again.Save(), state.Save()) << "also before anybody has asked for the records";
    EXPECT_THAT(again.Owners<Bag>(), testing::ElementsAre(7, 8));
    const Bag& copy = again.Of<Bag>(7);
    EXPECT_EQ(copy.owner, bag.owner);
    EXPECT_EQ(copy.items, bag.items);
    EXPECT_EQ(copy.place, bag.place);
    EXPECT_TRUE(copy.isOpen);
    EXPECT_EQ(copy.weight, 0.1);
    EXPECT_EQ(copy.sizes, bag.sizes);
    EXPECT_EQ(copy.counts, bag.counts);
    // It was 9 when saved, so 0 shows that it was left out.
    EXPECT_EQ(copy.notSaved, 0);
    EXPECT_EQ(again.Of<Clock>().time, -5);
    EXPECT_EQ(again.Save(), state.Save());
}

TEST(State, LosesNoRecordThatNobodyHasDescribed) {
    struct Forgotten {
        int count = 1;
        static void Describe(engine::ClassBuilder<Forgotten>&) {}
    };
    State state;
    state.Of<Forgotten>();
    EXPECT_THROW(state.Save(), std::logic_error);
}

TEST(State, SurvivesWhatOthersWrote) {
    State state;
    // A value of the wrong kind, a field and a type that nobody knows: none of them makes the load
    // fail.
    ASSERT_TRUE(state.Load(R"({"Clock":{"0":{"time":"late","more":1}},"Gone":{"1":{}}})"));
    EXPECT_EQ(state.Of<Clock>().time, 12) << "keeps its default";
    EXPECT_FALSE(state.Load("no json"));
    // Sound JSON, but not an object.
    EXPECT_FALSE(state.Load("[]"));
    EXPECT_EQ(state.Owners<Clock>().size(), 1) << "a failed load changes nothing";
}

} // namespace

} // namespace sandbox

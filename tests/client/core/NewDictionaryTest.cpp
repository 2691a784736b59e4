#include "client/core/data/NewDictionary.h"

#include <gmock/gmock.h>

#include "client/core/data/SortUtils.h"
#include "engine/objects/description/Class.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;

enum class Slot { Third = 3 };

TEST(NewDictionary, MatchesNumbersOfAnyWidth) {
    NewDictionary titles;
    titles.Add(int16_t{7}, "seven");
    EXPECT_EQ(titles[7].ToText(), "seven");
    EXPECT_TRUE(titles.ContainsKey(int64_t{7}));
    EXPECT_FALSE(titles.ContainsKey("7"));
    EXPECT_FALSE(titles.ContainsKey(Value()));
    EXPECT_TRUE(titles[8].IsNone());

    titles.Add(8.0, "as scripts give it");
    EXPECT_TRUE(titles.ContainsKey(uint8_t{8}) && titles.ContainsKey(7.0) && !titles.ContainsKey(7.5));

    titles.Add(3, "three");
    EXPECT_TRUE(titles.ContainsKey(Slot::Third));
    titles.Add(-1, "all bits");
    EXPECT_TRUE(titles.ContainsKey(uint32_t{0xFFFFFFFF}));
    EXPECT_FALSE(titles.ContainsKey(int64_t{0xFFFFFFFF}));

    // Two ids whose halves give the same sum.
    titles.Add(uint64_t{1} << 32 | 2, "a");
    EXPECT_FALSE(titles.ContainsKey(uint64_t{2} << 32 | 1));
}

TEST(NewDictionary, KeepsPairsInOrder) {
    NewDictionary map(NewCompare::INT);
    for (int key : {5, 2, 9, 2})
        map.Add(key, key * 10 + map.Count());
    EXPECT_THAT(map.Keys(), ElementsAre(Value(2), Value(5), Value(9)));
    EXPECT_EQ(map[2].ToText(), "23");

    LogNotes log;
    map.Remove(5);
    map.Remove(5);
    EXPECT_THAT(map.Values(), ElementsAre(Value(23), Value(92)));
    EXPECT_THAT(log.All(), ElementsAre("不存在键"));
}

TEST(NewDictionary, HandsOutTheStoredListItself) {
    NewDictionary map;
    Value list = std::vector<int>{1};
    map.Add("list", list);
    Value found;
    ASSERT_TRUE(map.TryGetValue("list", found));
    found.As<std::vector<int>>().push_back(2);
    EXPECT_EQ(map["list"].As<std::vector<int>>().size(), 2u);
    EXPECT_TRUE(map.ContainsValue(list));
    EXPECT_FALSE(map.ContainsValue(std::vector<int>{1, 2}));
}

TEST(NewCompare, TakesTheNumbersOfScripts) {
    NewDictionary map(NewCompare::INT);
    map.Add(7.0, "seven");
    map.Add(9.0, "nine");
    EXPECT_EQ(map.Count(), 2);
    EXPECT_EQ(map[7].ToText(), "seven");
    EXPECT_FALSE(map.ContainsKey(0));
    EXPECT_FALSE(map.ContainsKey(5.0));
}

TEST(NewCompare, OrdersWithoutWrapping) {
    EXPECT_GT(NewCompare::INT(2'000'000'000, -2'000'000'000), 0);
    EXPECT_GT(NewCompare::ULONG(~uint64_t{0}, 1), 0);
    EXPECT_LT(NewCompare::STRING("a", "b"), 0);
    EXPECT_EQ(NewCompare::STRING(Value(), "b"), 0);
}

TEST(SortUtils, KeepsEqualElementsAsTheyStand) {
    std::vector<std::pair<int, char>> list{{3, 'a'}, {1, 'b'}, {3, 'c'}, {1, 'd'}, {2, 'e'}};
    SortUtils::InsertionSort(list, Compare::ByKey([](const auto& pair) { return pair.first; }));
    std::string order;
    for (const auto& pair : list)
        order += pair.second;
    EXPECT_EQ(order, "bdeac");
}

} // namespace

} // namespace client

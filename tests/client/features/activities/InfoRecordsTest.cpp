// How the rows of the side panel are read.
#include "client/features/activities/panel/InfoRecords.h"

#include <limits>

#include <gmock/gmock.h>

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(InfoRecords, ARowHasItsTextsAndSaysWhereATapLeads) {
    // The third case has both marks: the name joins what stands before @ with what follows &,
    // while the first part keeps its gate@ prefix. The last case has neither mark and yields no
    // parts, unlike a change of the same form, which ReadChanges does split.
    const struct {
        const char* text;
        std::vector<std::string> parts;
        const char* name;
        bool isClickable;
    } cases[] = {
        {"0_label_1_2_A$B$C&pos*12.5*30", {"A", "B", "C"}, "pos*12.5*30", true},
        {"|0_label_-5.9_-13.1_A$B$C &BossIndex*3|", {"A", "B", "C "}, "BossIndex*3", true},
        {"0_label_1_2_gate@A$B$C&pos*1*2", {"gate@A", "B", "C"}, "gate&pos*1*2", true},
        {"0_label_1_2_gate@closed", {}, "gate", false},
        {"0_label_1_2_A$B$C", {}, "", false},
    };
    for (const auto& [text, parts, name, isClickable] : cases) {
        std::vector<InfoRecord> rows = InfoRecord::ReadRows(text);
        ASSERT_EQ(rows.size(), 1u) << text;
        EXPECT_EQ(rows[0].parts, parts) << text;
        EXPECT_EQ(rows[0].name, name) << text;
        EXPECT_EQ(rows[0].isClickable, isClickable) << text;
        EXPECT_TRUE(rows[0].isLabel) << text;
    }
}

TEST(InfoRecords, BrokenOnesAreLeftOut) {
    // A row needs a key, the word label, two coordinates and a text. The fourth text holds two
    // rows, and both are cut short.
    for (const char* text : {"", "|", "0_label", "0_label|1_label_1_2", "x"})
        EXPECT_THAT(InfoRecord::ReadRows(text), IsEmpty()) << text;
    EXPECT_THAT(InfoRecord::ReadChanges("0_label|x|"), IsEmpty());
    // A key that is no number is read as 0 and the change is kept, so it applies to the first row.
    std::vector<InfoRecord> rows = InfoRecord::ReadChanges("what_label_A$B$C|7_other_A");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].key, 0);
    EXPECT_THAT(rows[0].parts, ElementsAre("A", "B", "C"));
    EXPECT_EQ(rows[1].key, 7);
    EXPECT_FALSE(rows[1].isLabel);
}

TEST(InfoRecords, ATapLeadsOnlyToPlacesThatExist) {
    RowGoal place = RowGoal::Of("pos*12.5*30");
    ASSERT_TRUE(place.place);
    // Two numbers make a point of three: 12.5 is x, and 30 is expected as y and z alike.
    EXPECT_EQ(*place.place, engine::Vector3(12.5f, 30, 30));
    EXPECT_FALSE(place.boss);
    EXPECT_EQ(RowGoal::Of("BossIndex*2").boss, 2);
    // A boss number that can't be read counts as 0 and still names a row.
    EXPECT_EQ(RowGoal::Of("BossIndex*second").boss, 0);
    for (const char* name : {"pos*nan*1", "pos*1*inf", "LabelItem", ""})
        EXPECT_FALSE(RowGoal::Of(name).place) << name;
}

} // namespace

} // namespace client

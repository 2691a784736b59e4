/*
 * Checks how a showcase reads its four display numbers from a text, and how the power of a title
 * is worked out and written to a label. The power weighs each attribute of the title by what it is
 * worth to the player's class.
 */
#include "client/features/vip/showcase/LevelShowcase.h"

#include <gmock/gmock.h>

#include "client/core/ask/OwnCharacter.h"
#include "client/features/vip/showcase/TitlePower.h"
#include "core/EPD.h"
#include "tables/XCfgAttrID.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(LevelShowcase, ReadsFourNumbersOrNone) {
    using testing::ElementsAre;
    EXPECT_THAT(LevelShowcase::GetShowParamsArray("1.5|-20|3|0"), ElementsAre(1.5f, -20, 3, 0));
    // What is no number or is empty counts as 0, and a fifth part is dropped. Fewer than four
    // parts give only zeros.
    EXPECT_THAT(LevelShowcase::GetShowParamsArray("1|x||4|5"), ElementsAre(1, 0, 0, 4));
    EXPECT_THAT(LevelShowcase::GetShowParamsArray("1|2|3"), ElementsAre(0, 0, 0, 0));
    EXPECT_THAT(LevelShowcase::GetShowParamsArray(""), ElementsAre(0, 0, 0, 0));
}

class TitlePower : public testing::Test {
protected:
    TitlePower() {
        test::FillTexts("15296\t{0} power\n");
        test::FillTable<XCfgAttrID>(R"(
AttrID int	Valuation1 float	Valuation2 float	Valuation3 float	Valuation4 float
9	0.5	1	2	3
13	4	0	4	2
)");
        test::FillTable<XCfgTitle>(R"(
id int	AttrType byte[]	AttrValue float[]
1	9,13	101,2
2	9,77,13	10,5
)");
        ask::ownAttribute.AnswerWith([](int id) { return id == EPD::PROP_ACTOR_VOCATION ? s_vocation : 0; });
        label = SceneObject::Make()->AddComponent<Label>();
    }
    std::string Of(int titleId) {
        ShowTitleAttack(label, titleId);
        return label->Text();
    }

    CleanWorld world;
    Label* label;
    // Static, so that the answer above can read it without a capture.
    static inline int s_vocation = 1;
};

TEST_F(TitlePower, CountsWhatItsAttributesAreWorthToTheClass) {
    // Class 1 gets 101 * 0.5 + 2 * 4 = 58.5, shown as 58; class 3 gets 101 * 2 + 2 * 4 = 210.
    // Classes 0 and 5 have no column and get 0.
    const char* powers[] = {"0 power", "58 power", "101 power", "210 power", "307 power", "0 power"};
    for (s_vocation = 0; s_vocation <= 5; ++s_vocation)
        EXPECT_EQ(Of(1), powers[s_vocation]) << s_vocation;
    s_vocation = 1;
    // Only the low 16 bits of the number count.
    EXPECT_EQ(Of(65536 + 1), "58 power");
    // Attribute 9 gives 10 * 0.5 = 5, 77 isn't in the table, and 13 has no third amount.
    EXPECT_EQ(Of(2), "5 power") << "without the amount that is missing";
    EXPECT_EQ(Of(0), "") << "a level without a title";
}

} // namespace

} // namespace client

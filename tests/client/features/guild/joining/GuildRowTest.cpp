/*
 * Checks the text a guild row shows for strength: a tenth of the power at grade 0, a letter or the
 * level word at other grades.
 */
#include "client/features/guild/joining/GuildRow.h"
#include "client/core/ask/GameText.h"
#include "tests/support/CleanWorld.h"

namespace client {

TEST(GuildRowTest, ShowsPowerOrAGrade) {
    CleanWorld world;
    ask::text.AnswerWith([](int id) { return id == 405 ? std::string(" Lv.") : std::to_string(id); });
    struct Case {
        uint32_t power;
        int grade;
        const char* shown;
    };
    // Tenths are rounded up, 1234 giving 124, and the largest 32-bit power must not wrap. Grades
    // group by tens cut towards zero, so -9 still counts as S.
    const Case cases[] = {{1234, 0, "124"},   {1230, 0, "123"},   {4294967295, 0, "429496730"},
                          {500, -9, "S Lv."}, {500, 7, "S Lv."},  {500, 10, "A Lv."},
                          {500, 29, "B Lv."}, {500, 39, "C Lv."}, {500, 40, "14379"},
                          {500, 49, "14379"}, {500, 50, " Lv."},  {500, -10, " Lv."}};
    for (const Case& one : cases)
        EXPECT_EQ(GuildRow::FightPowerText({.fightPower = one.power, .grade = one.grade}), one.shown)
            << one.power << " with the grade " << one.grade;
}

} // namespace client

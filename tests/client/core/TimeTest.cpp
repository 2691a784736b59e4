#include <gtest/gtest.h>

#include "client/core/ask/GameText.h"
#include "client/core/time/CMiniDateTime.h"
#include "client/core/time/TimeCalc.h"
#include "client/core/time/TimeUtils.h"
#include "engine/base/Clock.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

namespace {

class TimeTest : public testing::Test {
protected:
    TimeTest() { Clock::Freeze(); }
    ~TimeTest() override {
        Clock::Reset();
        ask::text.AnswerWith(nullptr);
    }
};

std::string Decoded(uint32_t packed) {
    return CMiniDateTime(packed).decode().ToText();
}

TEST_F(TimeTest, APackedDateReadsTheSameInEveryZone) {
    for (int offset : {-5 * 60, 0, 8 * 60}) {
        Clock::SetOffset(offset);
        EXPECT_EQ(Decoded(68'256'000), "2012-03-01 00:00:00");
    }
    Clock::SetOffset(-5 * 60);
    EXPECT_EQ(CMiniDateTime(68'256'000).decode().ToUtc().ToText(), "2012-02-29 16:00:00");
    EXPECT_EQ(CMiniDateTime(68'256'000).decode(), DateTime::Local(2012, 2, 29, 11));
    EXPECT_LT(CMiniDateTime(68'256'000).decode(), DateTime::Local(2012, 3, 1));
    EXPECT_EQ(Decoded(0), "2010-01-01 00:00:00");
    EXPECT_EQ(Decoded(0x80000000), "2010-01-01 00:00:00");
    EXPECT_EQ(Decoded(0xFFFFFFFF), "2078-01-19 03:14:07");
}

TEST_F(TimeTest, PackingKeepsTheFlag) {
    CMiniDateTime date(0x80000005);
    EXPECT_EQ(date.encode(2012, 3, 1, 0, 0, 0).tv, 0x80000000 + 68'256'000);
    EXPECT_EQ(date.encode(2020, 12, 31, 23, 59, 58).decode().ToText(), "2020-12-31 23:59:58");
}

TEST_F(TimeTest, CountsDaysAndDifferences) {
    EXPECT_EQ(CMiniDateTime(86'399).rel_today(), 0u);
    EXPECT_EQ(CMiniDateTime(0x80000000 + 86'399).rel_tomorrow(), 0x80000000 + 86'400);
    EXPECT_FALSE(CMiniDateTime(86'399).isSameDay(CMiniDateTime(86'400)));
    EXPECT_TRUE(CMiniDateTime(0x80000000 + 86'400).isSameDay(CMiniDateTime(172'799)));
    EXPECT_EQ(CMiniDateTime(0x80000000 + 100) - CMiniDateTime(40), 60u);

    ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    EXPECT_EQ(scripts.Run("return CMiniDateTime(100) - CMiniDateTime(40)").ToText(), "60");
    EXPECT_EQ(scripts.Run("return CMiniDateTime():encode(2012, 3, 1, 0, 0, 0):decode().Month").ToText(), "3");
}

TEST_F(TimeTest, LocalTimeFollowsTheZone) {
    Clock::SetOffset(-5 * 60);
    EXPECT_EQ(TimeUtils::ToUnixTimeStamp(DateTime::Local(1970, 1, 2)), 86'400u + 5 * 3600);
    EXPECT_EQ(DateTime::FromUnixTime(86'400).ToText(), "1970-01-01 19:00:00");

    Clock::SetUtcTicks(DateTime(2024, 2, 29, 3, 0, 0, DateTime::utc).UtcTicks());
    EXPECT_EQ(TimeUtils::GetDayofWeek(), 3);
    EXPECT_EQ(TimeUtils::GetDateTimeByHHMM("08:05")->ToText(), "2024-02-28 08:05:00");
    EXPECT_FALSE(TimeUtils::GetDateTimeByHHMM("soon"));
}

TEST_F(TimeTest, ReadsDates) {
    EXPECT_EQ(TimeUtils::DateTimeStr2DateTime("2012-03-01 08:05:30")->ToText(), "2012-03-01 08:05:30");
    EXPECT_EQ(TimeUtils::DateTimeStr2DateTime("2012/3/1 8:05")->ToText(), "2012-03-01 08:05:00");
    EXPECT_EQ(TimeUtils::DateTime2DateStr(*TimeUtils::DateTimeStr2DateTime("2012-03-01")), "2012-03-01");
    for (const char* text : {"", "2012-04-31", "2012-13-01", "2012-03", "2012-03-01 25:00", "2012-03-01 x"})
        EXPECT_FALSE(TimeUtils::DateTimeStr2DateTime(text)) << text;
}

TEST_F(TimeTest, ShowsDurations) {
    ask::text.AnswerWith([](int id) { return std::to_string(id) + " {0} {1}"; });
    EXPECT_EQ(TimeUtils::FormatBy_HHMMSS(-5), "00:00:00");
    EXPECT_EQ(TimeUtils::FormatBy_HHMMSS(3661), "01:01:01");
    EXPECT_EQ(TimeUtils::FormatBy_HHMMSS(3700, false), "01:40");
    EXPECT_EQ(TimeUtils::GetRemainTime(-1, true), "00:00");
    EXPECT_EQ(TimeUtils::GetRemainTime(-1, false), std::nullopt);
    EXPECT_EQ(TimeUtils::GetRemainTime(3599, false), "59:59");
    EXPECT_EQ(TimeUtils::GetRemainTime(3600, false), "01:00:00");
    EXPECT_EQ(TimeUtils::GetRemainTime(86'400, false), "12760 1 {1}");
    EXPECT_EQ(TimeUtils::GetLeftTime(90'000, false), "12761 1 1");
    EXPECT_EQ(TimeUtils::GetLeftTime(3660, false), "12762 1 1");
    EXPECT_EQ(TimeUtils::GetLeftTime(-1, true), "12763 0 0");
    EXPECT_EQ(TimeUtils::getLoginOutTime(1440), "122 1 {1}");
    EXPECT_EQ(TimeUtils::getLoginOutTime(60), "121 1 {1}");
    EXPECT_EQ(TimeUtils::getLoginOutTime(59), "120 59 {1}");
    EXPECT_EQ(TimeUtils::getLoginOutTime(0), "13237 {0} {1}");
    EXPECT_EQ(TimeUtils::getLoginOutTime(-3), "");
}

TEST_F(TimeTest, CheckFreqKeepsCallsApart) {
    EXPECT_TRUE(TimeUtils::CheckFreq("chat", 1000));
    EXPECT_TRUE(TimeUtils::CheckFreq("trade", 1000));
    Clock::Step(1);
    EXPECT_FALSE(TimeUtils::CheckFreq("chat", 1000));
    Clock::SetUtcTicks(0);
    Clock::Step(0.001);
    EXPECT_TRUE(TimeUtils::CheckFreq("chat", 1000));
    EXPECT_FALSE(TimeUtils::CheckFreq("chat", 1000));
}

TEST(TimeCalc, CountsDownAndBeginsAnew) {
    TimeCalc calc;
    EXPECT_FALSE(calc.CountTime(1));
    calc.BeginTimeCalc(1, false);
    EXPECT_TRUE(calc.IsStart());
    EXPECT_FALSE(calc.CountTime(0.4f));
    EXPECT_FALSE(calc.CountTime(0.4f));
    EXPECT_TRUE(calc.CountTime(0.4f));
    EXPECT_EQ(calc.GetLeftTime(), 1);

    calc.BeginTimeCalc(1, true);
    EXPECT_FALSE(calc.IsStart());
    EXPECT_TRUE(calc.CountTime(2));
    EXPECT_FALSE(calc.CountTime(2));
}

TEST(TickTimer, ExpiresAtItsTerm) {
    TickTimer timer;
    timer.Start(10);
    EXPECT_FALSE(timer.CheckTime(9.9f));
    EXPECT_TRUE(timer.CheckTime(10));
    EXPECT_FALSE(timer.CheckTime(10.5f));
    timer.Start(10, 2, false);
    EXPECT_TRUE(timer.CheckTime(13));
    EXPECT_EQ(timer.GetLeftTime(13), 2);
}

} // namespace

} // namespace client

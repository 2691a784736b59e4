#include "client/core/text/UnetUtil.h"

#include <array>

#include <gtest/gtest.h>

#include "client/core/helpers/StringUtil.h"
#include "client/core/time/TimeUtil.h"
#include "engine/base/Clock.h"

namespace client {

TEST(TimeUtil, SpansAreWrittenInEveryForm) {
    struct {
        int seconds;
        const char *minutes, *hours, *unit;
    } cases[] = {
        {59, "00:59", "00:00:59", "59秒"},     {60, "01:00", "00:01:00", "01分"},
        {3661, "61:01", "01:01:01", "02时"},   {86399, "1439:59", "23:59:59", "24时"},
        {86400, "1440:00", "24:00:00", "1天"}, {200000, "3333:20", "55:33:20", "2天"},
    };
    for (const auto& span : cases) {
        EXPECT_EQ(TimeUtil::secondsToString(span.seconds), span.minutes);
        EXPECT_EQ(TimeUtil::secondsToString2(span.seconds), span.hours);
        EXPECT_EQ(TimeUtil::secondsToString3(span.seconds), span.unit);
    }
}

TEST(TimeUtil, TicketsAreTheSameInEveryTimeZone) {
    constexpr int64_t ticket = 1'330'592'700; // Thursday, 2012-03-01 09:05 UTC
    engine::Clock::Freeze();
    engine::Clock::SetUtcTicks(engine::Clock::unixEpochTicks + ticket * engine::Clock::ticksPerSecond);
    for (int offset : {0, 480, -300}) {
        engine::Clock::SetOffset(offset);
        EXPECT_EQ(TimeUtil::getNowTicket(false), ticket);
    }
    engine::Clock::SetOffset(480);
    EXPECT_EQ(TimeUtil::toString(ticket), "2012-03-01 17:05");
    int year, month, day, hour, minute, second, weekday;
    TimeUtil::split(ticket + 3 * 86400, year, month, day, hour, minute, second, weekday);
    EXPECT_EQ(weekday, 7);
    TimeUtil::updateServerTicket(ticket + 100);
    EXPECT_EQ(TimeUtil::getNowTicket(true), ticket + 100);
    EXPECT_EQ(TimeUtil::secondsToTips(ticket - 60), "刚刚");
    EXPECT_EQ(TimeUtil::secondsToTips(ticket - 61), "1分钟前");
    EXPECT_EQ(TimeUtil::secondsToTips(0), "离线");
    engine::Clock::Reset();
}

TEST(StringUtil, CutsJoinsAndCounts) {
    EXPECT_EQ(StringUtil::cutString("中文字符", 2), "中文...");
    EXPECT_EQ(StringUtil::cutString("abc", 3), "abc");
    EXPECT_EQ(StringUtil::join("a/", "/b"), "a/b");
    EXPECT_EQ(StringUtil::split("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(StringUtil::splitByNum("abcde", 2), (std::vector<std::string>{"ab", "cd", "e"}));
    EXPECT_EQ(StringUtil::countString("aaaa", "aa"), 2);
    EXPECT_EQ(StringUtil::getEndNumber("item0042"), 42);
    EXPECT_EQ(StringUtil::getEndNumber("item"), 0);
    EXPECT_EQ(StringUtil::getIntString(-7, 3), "-007");
    EXPECT_EQ(StringUtil::getTitleCase("the red fox"), "The Red Fox");
    EXPECT_TRUE(StringUtil::isAbcNumberAndChineseLetter("名a_1"));
    EXPECT_FALSE(StringUtil::isAbcNumberAndChineseLetter("1名"));
    EXPECT_TRUE(StringUtil::isColorValue(" #FFcc00 "));
}

TEST(StringUtil, ReadsAndMendsHtml) {
    EXPECT_EQ(StringUtil::closeHtml("<b>a<b>b</b>"), "<b>a<b>b</b></b>");
    EXPECT_EQ(StringUtil::parseHtml("<p>a</p>b"), "ab");
    EXPECT_EQ(StringUtil::trimHtmlBlank(" &nbsp; a&nbsp;&nbsp;"), "a");
    EXPECT_EQ(StringUtil::trimHtml("<p>&nbsp;</p>"), "");
    EXPECT_EQ(StringUtil::resetScript("a<script>\n1</script>b"), "ab<script>\n1</script>");
    EXPECT_EQ(StringUtil::getHtmlTitle("<title>News</title>"), "News");
    EXPECT_EQ(StringUtil::encodeTextarea("<&lt;"), "&lt;&amp;lt;");
}

TEST(UnetUtil, ReadsNumbersAndComparesBytes) {
    EXPECT_EQ(UnetUtil::toIntArray("1,2,-3", ','), (std::vector<int32_t>{1, 2, -3}));
    EXPECT_EQ(UnetUtil::toInt(""), 0);
    EXPECT_THROW(UnetUtil::toInt("x"), std::invalid_argument);
    EXPECT_EQ(UnetUtil::swap<uint32_t>(0x01020304), 0x04030201u);
    EXPECT_EQ(UnetUtil::compareBytes(std::array<uint8_t, 2>{1, 0}, std::array<uint8_t, 1>{1}), 0);
    EXPECT_EQ(UnetUtil::compareBytes(std::array<uint8_t, 2>{0, 1}, std::array<uint8_t, 1>{1}), 1);
    EXPECT_EQ(UnetUtil::hexDump("", std::array<uint8_t, 2>{0x41, 7}, 0, 9),
              "0000: 41 07 " + std::string(42, ' ') + "  A." + std::string(14, ' ') + "\n");
    std::vector<uint8_t> bytes(1000, 7);
    EXPECT_EQ(ZlibUtil::decompress(ZlibUtil::compress(bytes)), bytes);
    EXPECT_FALSE(ZlibUtil::decompress(bytes));
}

} // namespace client

#include <gmock/gmock.h>

#include "client/core/text/ColorTable.h"
#include "client/core/text/LogicHelper.h"
#include "client/toolbox/helpers/LUtil.h"
#include "engine/base/Clock.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

TEST(LogicHelper, ReadsWhatItCan) {
    LogNotes log;
    EXPECT_EQ(LogicHelper::StringToInt("-1"), -1);
    EXPECT_EQ(LogicHelper::StringToInt(""), -1);
    EXPECT_EQ(LogicHelper::StringToFloat("0.5"), 0.5f);
    EXPECT_TRUE(LogicHelper::StringToBool("TRUE"));
    EXPECT_EQ(LogicHelper::StringToVector3("1,2,3"), Vector3(1, 2, 3));
    EXPECT_EQ(LogicHelper::StringToVector3("1,2"), Vector3(0));
    EXPECT_EQ(LogicHelper::StringToVector3("1,2,3,4"), Vector3(0));
    EXPECT_EQ(LogicHelper::StringOfIndex("a:7", ':'), 7);
    EXPECT_EQ(LogicHelper::StringOfIndex("a:7:8", ':'), -1);
    EXPECT_EQ(LogicHelper::Vector3ToString({1, 0.5f, -3}), "1,0.5,-3");
    EXPECT_EQ(log.Errors().size(), 0u);

    EXPECT_EQ(LogicHelper::StringToInt("seven"), -1);
    EXPECT_FALSE(LogicHelper::StringToBool("1"));
    EXPECT_EQ(LogicHelper::StringToVector3("1,x,3"), Vector3(0));
    EXPECT_EQ(log.Errors().size(), 3u);
}

TEST(LUtil, EncryptsWithShortKeys) {
    std::vector<uint8_t> data(2000, 7);
    auto encrypted = LUtil::AESEncrypt(data, "key", "vector");
    ASSERT_TRUE(encrypted);
    EXPECT_EQ(LUtil::AESDecrypt(*encrypted, "key ", "vector"), data);
    EXPECT_EQ(LUtil::AESDecrypt(std::span(*encrypted).first(17), "key", "vector"), std::nullopt);
}

TEST(LUtil, ReadsColorsAndTimes) {
    EXPECT_EQ(LUtil::StringToColor("#FF8000"), (Color{1, 128 / 255.0f, 0, 1}));
    EXPECT_EQ(LUtil::StringToColor("#f80"), (Color{1, 136 / 255.0f, 0, 1}));
    EXPECT_EQ(LUtil::StringToColor("#12345"), Color());
    EXPECT_EQ(LUtil().GetSecondString(3725), "01:02:05");
    Clock::SetOffset(60);
    DateTime noon = DateTime::Local(2012, 3, 1, 12);
    EXPECT_EQ(LUtil::UnixTimestampToDateTime(noon, LUtil::DateTimeToUnixTimestamp(noon)), noon);
    EXPECT_EQ(LUtil::ConvertIntDateTime(LUtil::ConvertDateTimeInt(noon)).ToText(), "2012-03-01 12:00:00");
    Clock::Reset();
}

TEST(LUtil, LeavesOutOnlyLettersOfColors) {
    EXPECT_EQ(LUtil::StringToColor("#zFF80g00"), LUtil::StringToColor("ff8000"));
    EXPECT_EQ(LUtil::StringToColor("ff-80-00"), Color());
}

TEST(ColorTable, ColorsTexts) {
    EXPECT_EQ(ColorTable::Format(ColorTable::Color_Red, "Go"), "[ff0000]Go[-]");
    EXPECT_EQ(ColorTable::Format("ff0000", 5, "/", 7), "[ff0000]5/7[-]");
    EXPECT_EQ(ColorTable::Format("ff0000"), "[ff0000][-]");
    ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    EXPECT_EQ(scripts.Run("return XGameColorDefine.Quality_Color[5] .. tagPlayerList.enCount").ToText(), "[E60012]4");
}

} // namespace

} // namespace client

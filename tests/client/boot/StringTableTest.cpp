#include "client/boot/StringTable.h"

#include <gtest/gtest.h>

#include "client/boot/XSharedPrefs.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

class StartTexts : public testing::Test {
protected:
    ~StartTexts() override { XSharedPrefs::DeleteAll(); }

    static std::string In(int language) {
        XSharedPrefs::SetInt("GameLang", language);
        MutilLanStringTable::SwitchLang();
        return StringTable::STR_4;
    }

    TemporaryFolders folders;
};

TEST_F(StartTexts, FollowTheStoredLanguage) {
    EXPECT_EQ(In(6), "确定");
    EXPECT_EQ(In(23), "확인");
    EXPECT_EQ(In(40), "確定");
    EXPECT_EQ(In(42), "確定") << "unknown: the texts stay";
    EXPECT_EQ(In(10), "Confirm");
    In(6);
    XSharedPrefs::DeleteKey("GameLang");
    MutilLanStringTable::SwitchLang();
    EXPECT_STREQ(StringTable::STR_4.Get(), "Confirm") << "none stored";
}

TEST_F(StartTexts, SomeAreShorterOnceALanguageIsChosen) {
    EXPECT_STREQ(StringTable::STR_47.initial, "资源更新中(不需要额外流量，请耐心等待)...");
    In(6);
    EXPECT_STREQ(StringTable::STR_47.Get(), "资源更新中...");
    EXPECT_STREQ(StringTable::STR_6.Get(), "网络环境检测，请稍等...");
}

TEST_F(StartTexts, LongNumbersAreStoredAsTexts) {
    XSharedPrefs::SaveLong("id", 123456789012345);
    EXPECT_EQ(XSharedPrefs::GetLong("id"), 123456789012345);
    EXPECT_EQ(XSharedPrefs::GetString("id"), "123456789012345");
    XSharedPrefs::SetString("id", "none");
    EXPECT_EQ(XSharedPrefs::GetLong("id", 7), 7);
}

} // namespace client

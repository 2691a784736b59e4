/*
 * Checks the repair of broken UTF-8, counting and cutting in UTF-16 units, and lowering of ASCII
 * letters.
 */
#include "engine/base/Unicode.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Unicode, KnowsBrokenBytesAndRepairsThem) {
    // Each bad byte gets a replacement mark of its own, not each sequence. Besides stray and
    // cut-off bytes, three well-shaped sequences are refused: an overlong slash, a surrogate and a
    // code above U+10FFFF.
    const std::pair<std::string_view, const char*> broken[] = {
        {"a\x80z", "a\uFFFDz"},
        {"\xC3", "\uFFFD"},
        {"\xC0\xAF", "\uFFFD\uFFFD"},
        {"\xE8\x8A", "\uFFFD\uFFFD"},
        {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},
        {"\xFFz", "\uFFFDz"},
        {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},
    };
    for (auto [text, repaired] : broken) {
        EXPECT_FALSE(IsUtf8(text));
        EXPECT_EQ(RepairUtf8(text), repaired);
    }
    EXPECT_TRUE(IsUtf8("aé花😀"));
    EXPECT_EQ(RepairUtf8("aé花😀"), "aé花😀");
}

TEST(Unicode, CountsAndCutsInUtf16Units) {
    std::string_view text = "a花😀z";
    // The emoji takes two units, the others one each: 1 + 1 + 2 + 1 = 5.
    EXPECT_EQ(Utf16Length(text), 5u);
    EXPECT_EQ(Utf16Part(text, 1, 1), "花");
    EXPECT_EQ(Utf16Part(text, 0, 3), "a花") << "no half of a character";
    EXPECT_EQ(Utf16Part(text, 0, 4), "a花😀");
    // Unit 3 is the second half of the emoji, so the part starts after it.
    EXPECT_EQ(Utf16Part(text, 3), "z");
    EXPECT_EQ(Utf16Part(text, 9, 9), "");
    EXPECT_EQ(ToUtf16(text), u"a花😀z");
    EXPECT_EQ(FromUtf16(u"a花😀z"), text);
    // Surrogates without their partner each become a replacement mark.
    EXPECT_EQ(FromUtf16(std::u16string{u'a', 0xD800, u'b', 0xDC00}), "a\uFFFDb\uFFFD");
}

TEST(Unicode, LowersOnlyPlainLetters) {
    EXPECT_EQ(Lowered("Model/MODEL_7 [Z] \u00C4"), "model/model_7 [z] \u00C4");
}

} // namespace engine

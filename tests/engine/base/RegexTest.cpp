/*
 * Checks that Regex matches whole UTF-8 characters, puts replacements in literally, and gives a
 * plain "not found" for broken or very costly patterns.
 */
#include "engine/base/Regex.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Regex, FindsAndReplacesCharactersNotBytes) {
    Regex color(R"(\[([0-9a-f]{2})([0-9a-f]{4})?\])");
    std::vector<RegexMatch> matches = color.FindAll("花[ff0000]x[aa]");
    ASSERT_EQ(matches.size(), 2u);
    EXPECT_EQ(matches[0].text, "[ff0000]");
    // Positions count bytes: 花 takes three, so the match starts at 3.
    EXPECT_EQ(matches[0].position, 3u);
    EXPECT_EQ(matches[0].groups, (std::vector<std::string_view>{"ff", "0000"}));
    // A group that took no part in the match is still listed, as empty text.
    EXPECT_EQ(matches[1].groups, (std::vector<std::string_view>{"aa", ""}));
    EXPECT_EQ(color.Replace("花[ff0000]x[aa]!", "$1"), "花$1x$1!");

    EXPECT_EQ(Regex("^.$").Find("花")->text, "花");
    // Empty matches are replaced too, but never inside the three bytes of 花.
    EXPECT_EQ(Regex("x*").Replace("花a", "-"), "-花-a-");
    EXPECT_FALSE(Regex("b").IsFoundIn("aaa"));
}

TEST(Regex, SurvivesPatternsThatAreBrokenOrMeantToHang) {
    Regex broken("(花");
    EXPECT_FALSE(broken.IsValid());
    EXPECT_FALSE(broken.IsFoundIn("花"));
    EXPECT_EQ(broken.Replace("花", ""), "花");
    // Nested repeats let a backtracking matcher try exponentially many splits of the a's before it
    // gives up at the b.
    EXPECT_FALSE(Regex("^(a+)+$").IsFoundIn(std::string(10'000, 'a') + "b"));
}

} // namespace engine

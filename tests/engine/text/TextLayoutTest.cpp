/*
 * Lays texts out and checks their lines, sizes, looks and byte positions, along with the functions
 * that fit, wrap and strip texts. Unless a style says otherwise letters have size 20, and the
 * Chinese letters used here are 20 wide, so most expected numbers are multiples of 20. Lines run
 * downwards from y = 0 into negative y. Positions in a text count UTF-8 bytes, three for a Chinese
 * letter, and include markup and line breaks.
 */
#include "engine/text/TextLayout.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Unicode.h"
#include "engine/text/Font.h"
#include "engine/text/PlainText.h"

namespace engine {

namespace {

// A line covers the letters from first up to but not including end. Blanks and line breaks at its
// end belong to it, so they show up in the strings.
std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (const TextLayout::Line& line : layout.lines) {
        std::string& text = lines.emplace_back();
        for (size_t i = line.first; i < line.end; ++i)
            AppendCharacter(text, layout.letters[i].character);
    }
    return lines;
}

// What each letter looks like, as short marks: colour number, b, u, link.
std::string Looks(std::string_view text) {
    std::string looks;
    TextLayout layout = LayOutText(text, {});
    for (const TextLayout::Letter& letter : layout.letters) {
        AppendCharacter(looks, letter.character);
        // Colour 0 means that no code applies and leaves no mark. Otherwise the red part is the
        // number: [100000] has red 10 in hex, which gives 16.
        if (letter.color)
            looks += std::to_string(static_cast<int>(std::lround(layout.colors[letter.color].r * 255)));
        looks += letter.bold ? "b" : "";
        looks += letter.underlined ? "u" : "";
        // A letter without a link points to an empty entry of links, so this adds nothing for it.
        looks += layout.links[letter.link];
    }
    return looks;
}

// With the defaults only the width limits the text, and the height follows from the number of
// lines.
TextStyle InBox(float width, TextFit fit = TextFit::GrowHeight, float height = 0) {
    TextStyle style;
    style.width = width;
    style.height = height;
    style.fit = fit;
    return style;
}

std::string Repeat(std::string_view text, int times) {
    std::string all;
    while (times-- > 0)
        all += text;
    return all;
}

} // namespace

// [-] ends the colour or underline opened last, but not bold: in the third case D is still bold. A
// named end also closes what was opened after its start, and an end without a start is dropped.
// Only six or eight hex digits make a colour, so five or seven stay in the text.
TEST(TextLayoutTest, MarkupIsOneStack) {
    const std::pair<const char*, const char*> cases[] = {
        {"[100000]A[200000]B[-]C[-]D", "A16B32C16D"},
        {"[10000080]A", "A16"},
        {"[b]A[100000]B[-]C[-]D", "AbB16bCbD"},
        {"[u]A[-]B", "AuB"},                    // ended by the short form
        {"[u]A[100000]B[/u]C[-]D", "AuB16uCD"}, // with what was opened inside, then a stray one
        {"[url=a/b]A[u]B[/url]C[/u]D", "Aa/bBua/bCD"},
        {"[-][/u][/url][/b]A[100000]B", "AB16"}, // stray and unclosed
        {"[10000]A[1000000]B[xyz]C[]D[", "[10000]A[1000000]B[xyz]C[]D["},
        {"[url=A", "[url=A"},
        {"[[]100000]A", "[100000]A"}, // what players call themselves
    };
    for (const auto& [text, looks] : cases)
        EXPECT_EQ(Looks(text), looks) << text;
    // The first "[b" after the a is not closed before the next bracket, so it is no code and
    // stays.
    EXPECT_EQ(WithoutMarkup("[b]a[b[100000]c[-][url=x]d[/url][/u]"), "a[bcd");
    // AsPlainText guards a text against being read as markup, so stripping the outer bold gives it
    // back unchanged.
    EXPECT_EQ(WithoutMarkup("[b]" + AsPlainText("[b]a[[]") + "[/b]"), "[b]a[[]");
    TextStyle plain;
    plain.markup = false;
    EXPECT_EQ(Lines(LayOutText("[b]x", plain)), std::vector<std::string>{"[b]x"});
}

TEST(TextLayoutTest, TheSizeIsThatOfTheLines) {
    TextStyle style;
    // The first number goes between letters, the second between lines: two lines are 20 + 4 + 20 =
    // 44 high.
    style.spacing = {0, 4};
    EXPECT_EQ(LayOutText("", style).size, Vector2(0, 0));
    EXPECT_EQ(LayOutText("[100000][-]", style).size, Vector2(0, 0));
    EXPECT_EQ(LayOutText("中文", style).size, Vector2(40, 20));
    EXPECT_EQ(LayOutText("中文\n한", style).size, Vector2(40, 44));
    // A line break at the end opens an empty line, which counts for the height.
    EXPECT_EQ(LayOutText("中\n", style).size.y, 44);
    style.spacing = {3, 0};
    // Three letters have two gaps: 3 * 20 + 2 * 3 = 66.
    EXPECT_EQ(LayOutText("中文字", style).size.x, 66) << "spacing stands between letters only";
    EXPECT_GT(LayOutText("[b]mild", {}).size.x, LayOutText("mild", {}).size.x);
}

TEST(TextLayoutTest, LinesBreakAtBlanksAndBetweenEasternLetters) {
    using testing::ElementsAre;
    EXPECT_THAT(Lines(LayOutText("one two three", InBox(80))), ElementsAre("one two ", "three"));
    EXPECT_THAT(Lines(LayOutText("甲乙丙丁", InBox(60))), ElementsAre("甲乙丙", "丁"));
    // Three letters would fill the 60, but then the comma would begin the next line, so the letter
    // before it moves down too.
    EXPECT_THAT(Lines(LayOutText("甲乙丙，丁", InBox(60))), ElementsAre("甲乙", "丙，丁"))
        << "no line starts with a comma";
    EXPECT_THAT(Lines(LayOutText("가나 다라", InBox(70))), ElementsAre("가나 ", "다라")) << "Korean has words";
    EXPECT_THAT(Lines(LayOutText("中中中", InBox(5))), ElementsAre("中", "中", "中")) << "one letter a line at least";
    EXPECT_THAT(Lines(LayOutText("a\n\nb", InBox(200))), ElementsAre("a\n", "\n", "b"));
    // The loop binds directly to a member of the temporary layout, which keeps the layout alive
    // until the loop ends.
    for (const TextLayout::Line& line : LayOutText("Wohlfahrtsgesellschaft", InBox(60)).lines)
        EXPECT_LE(line.width, 60.01f) << "a word that is too long breaks anywhere";
    // WrapText gives back the text itself with line breaks put in. The markup stays, and the break
    // goes behind the blank.
    EXPECT_EQ(WrapText("[b]one two[-] three", {}, 80), "[b]one two[-] \nthree");
}

TEST(TextLayoutTest, LongTextsFitTheirBoxAsAsked) {
    std::string text = Repeat("甲", 10);
    TextLayout shrunk = LayOutText(text, InBox(100, TextFit::Shrink, 20));
    // At size 11 nine letters fit a line, and the two lines needed are 22 high, too much for 20.
    // At size 10 all ten stand on one line of 100.
    EXPECT_EQ(shrunk.letterSize, 10);
    EXPECT_EQ(shrunk.shown, text.size());
    EXPECT_EQ(LayOutText("two words", InBox(60, TextFit::Shrink, 40)).lines.size(), 2u);
    EXPECT_LT(LayOutText("Wohlfahrt", InBox(60, TextFit::Shrink, 60)).letterSize, 20) << "rather smaller than broken";
    TextLayout word = LayOutText(Repeat("w", 40), InBox(100, TextFit::Shrink, 60));
    EXPECT_GE(word.letterSize, 10) << "rather broken than too small to be read";
    EXPECT_EQ(word.shown, 40u);
    EXPECT_LE(word.size.y, 60);

    TextLayout clamped = LayOutText(text, InBox(60, TextFit::Clamp, 45));
    EXPECT_EQ(clamped.letterSize, 20);
    // Two lines take 40 of the 45, and a third would need 60. Clamp keeps the letter size and cuts
    // the text, so shown ends after 2 * 3 letters, or 18 bytes.
    EXPECT_EQ(clamped.lines.size(), 2u);
    EXPECT_EQ(clamped.shown, 6 * std::string("甲").size());

    // Ten letters at three a line make four lines.
    EXPECT_EQ(LayOutText(text, InBox(60)).size, Vector2(60, 80));
    TextStyle free = InBox(60, TextFit::GrowFreely);
    EXPECT_EQ(LayOutText(text, free).size, Vector2(200, 20));
    free.maxLines = 1;
    // The line break that ends the only line counts as shown, so that a reader goes on with "b".
    EXPECT_EQ(LayOutText("a\nb", free).shown, 2u);
}

// The result counts bytes, markup included. At least one letter is taken even when the width is
// too small or negative, so a caller that goes on from there always moves forward.
TEST(TextLayoutTest, OneLineTakesAnExactPrefix) {
    const std::string one = "甲";
    const std::tuple<std::string, float, std::string> cases[] = {
        {"甲甲甲", 45, "甲甲"},
        {"甲甲甲", 1, "甲"},
        {"甲甲甲", -5, "甲"},
        {"one two", 45, "one "},
        {"[100000]甲甲[-][200000]甲[-]", 40, "[100000]甲甲[-]"}, // closed here, opened on the next line
        {"[100000]甲甲[-]", 40, "[100000]甲甲[-]"},
        {"甲\n甲", 40, "甲\n"},
        {"\n甲", 40, "\n"},
        {"", 40, ""},
    };
    for (const auto& [text, width, fitted] : cases)
        EXPECT_EQ(text.substr(0, FitOneLine(text, {}, width)), fitted) << text << " " << width;

    // Piece by piece nothing is lost and it ends, whatever stands in the text.
    std::string text = "[u]ab cd[-]中文[/u]\n[url=x]" + Repeat("W", 50) + "[";
    std::string joined;
    while (joined.size() < text.size()) {
        std::string_view rest = std::string_view(text).substr(joined.size());
        size_t fitted = FitOneLine(rest, {}, 30);
        // Without progress the loop would never end, so this has to stop the test.
        ASSERT_GT(fitted, 0u);
        TextStyle oneLine = InBox(30);
        oneLine.maxLines = 1;
        // FitOneLine must agree with a full layout limited to one line. Pieces may begin inside an
        // underline or a link whose start was in an earlier piece.
        EXPECT_EQ(fitted, LayOutText(rest, oneLine).shown);
        joined += rest.substr(0, fitted);
    }
    EXPECT_EQ(joined, text);
}

// Only the part before the first possible break has to fit: one letter of 甲乙, but both of 甲。,
// which need 40. A text that begins with a blank or a line break fits anywhere, and markup takes
// no width.
TEST(TextLayoutTest, KnowsWhetherAWordFitsTheRestOfALine) {
    const std::tuple<std::string, float, bool> cases[] = {
        {"甲乙", 20, true},  {"甲乙", 19, false},         {"甲。", 20, false}, // no line begins with a full stop
        {" 甲", 1, true},    {"\n甲", 1, true},           {"", 0, true},
        {"word", 20, false}, {"[100000]甲[-]", 20, true}, {"a word", 20, true},
    };
    for (const auto& [text, width, fits] : cases)
        EXPECT_EQ(FirstWordFits(text, {}, width), fits) << text << " " << width;
}

TEST(TextLayoutTest, LinesAlignInTheirBox) {
    TextStyle style = InBox(100);
    style.alignment = TextAlignment::Right;
    EXPECT_EQ(LayOutText("中", style).lines[0].x, 80);
    style.alignment = TextAlignment::Center;
    // The free 80 are split evenly on both sides.
    EXPECT_EQ(LayOutText("中", style).lines[0].x, 40);
    style.fit = TextFit::GrowFreely;
    // Here the box is as wide as the widest line, not 100, so the single letter starts at (40 -
    // 20) / 2 = 10.
    EXPECT_EQ(LayOutText("中\n中中", style).lines[0].x, 10) << "among each other";
}

TEST(TextLayoutTest, PointsFindLinksAndCarets) {
    // The link runs over the line break: it covers the second letter of the first line and the
    // first of the second. LinkAt gives null where there is no link, shown here as "-".
    TextLayout layout = LayOutText("中[url=a]中\n中[/url]中", {});
    auto link = [&](float x, float y) {
        const std::string* found = layout.LinkAt({x, y});
        return found ? *found : "-";
    };
    EXPECT_EQ(link(10, -10), "-");
    EXPECT_EQ(link(30, -10), "a");
    EXPECT_EQ(link(10, -30), "a");
    EXPECT_EQ(link(30, -30), "-");
    EXPECT_EQ(link(30, 1), "-");
    EXPECT_EQ(link(30, -41), "-");

    // The letters start at bytes 0, 3 and 7, with the line break at 6 and the end at 10.
    TextLayout plain = LayOutText("中中\n中", {});
    EXPECT_EQ(plain.CaretAt(3), Vector2(20, 0));
    EXPECT_EQ(plain.CaretAt(7), Vector2(0, -20));
    EXPECT_EQ(plain.CaretAt(10), Vector2(20, -20));
    // x = 12 is past the middle of the first letter, so the nearer caret is the one behind it.
    EXPECT_EQ(plain.ByteAt({12, -5}), 3u);
    EXPECT_EQ(plain.ByteAt({99, -5}), 6u) << "before the line break";
    // A point below the text counts for the last line.
    EXPECT_EQ(plain.ByteAt({99, -99}), 10u);
    EXPECT_EQ(LayOutText("", {}).ByteAt({5, 5}), 0u);
}

TEST(TextLayoutTest, LongAndBrokenTextsDoNoHarm) {
    EXPECT_EQ(LayOutText(Repeat("x", 10000), {}).lines.size(), 1u);
    EXPECT_GT(LayOutText(Repeat("x", 10000), InBox(100)).lines.size(), 500u);
    EXPECT_EQ(LayOutText(Repeat("x", 10000), InBox(100, TextFit::Shrink, 20)).letterSize, 1);
    // 10000 codes are opened and none of the ends has a matching start. Codes alone make no
    // letters.
    EXPECT_TRUE(LayOutText(Repeat("[100000][u]", 5000) + Repeat("[/b][/url]", 5000), {}).letters.empty());
    // These are the first two bytes of a three-byte character, and each counts as a letter of its
    // own.
    EXPECT_EQ(LayOutText("\xE4\xB8", {}).letters.size(), 2u);
}

TEST(FontTest, HasTheLettersThatTheClientSpeaks) {
    const Font& font = Font::Find();
    for (char32_t character : U"Aéß汉漢字한글₩¥€£$₹₫元，。★") {
        // The loop also visits the zero that ends the literal, which has no picture.
        if (character)
            EXPECT_GT(font.Draw(character, false, 20, 0, 0).width, 0) << std::hex << uint32_t(character);
    }
    // An unknown family still gives a usable font, and asking again gives the same object.
    EXPECT_EQ(&Font::Find("no such family"), &Font::Find("no such family"));
    EXPECT_GT(Font::Find("no such family").Advance('m', false), 0);
}

} // namespace engine

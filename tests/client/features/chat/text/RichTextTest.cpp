/*
 * Checks the two steps that lead from a raw message to what is laid out. ParseSymbol and
 * ChangeFormatToRichText turn tokens in square brackets into commands between *# and #*, and
 * AnalyzeRichText cuts such mark-up into runs. Analyze writes each run as a short string, so that
 * a table can hold input and result side by side. The tests share no state.
 */
#include <gmock/gmock.h>

#include "client/features/chat/text/MessageTokens.h"
#include "client/features/chat/text/RichText.h"

namespace client {

namespace {

using testing::ElementsAre;

// "T:…" for a text, "S:…" for a picture, "L:label/kind/data" for a link, "V:…" for a voice message, "/" for a new line.
std::vector<std::string> Analyze(std::string_view text, ChatPanelType place = ChatPanelType::UI,
                                 ChatType channel = ChatType::ciChannelWorld) {
    std::vector<std::string> runs;
    for (const RichTextStruct& run : AnalyzeRichText(text, place, channel)) {
        // The value of the type picks the letter, so the letters must stand in the order of the
        // enumerators.
        std::string kind(1, "TLSV"[static_cast<int>(run.type)]);
        // The new line is asked for first, so such a run reads "/" whatever its type and info are.
        runs.push_back(run.bNewLine ? "/"
                       : run.type == RichTextInfoType::Select
                           ? kind + ":" + run.info + "/" + run.hyperlinksType + "/" + run.data
                           : kind + ":" + run.info);
    }
    return runs;
}

TEST(RichText, FindsCommandsAndLeavesTheRest) {
    struct Case {
        const char* text;
        std::vector<std::string> runs;
    };
    // A command that is never closed keeps its marks as text. One that is closed but can't be read
    // loses them, and a bad select loses "select=" too: "*#select=Gift#*" leaves "Gift". In "*#*"
    // both marks would have to share one "#", so it stays as it is, while "*##*" is an empty
    // command and gives nothing.
    const Case cases[] = {
        {"one\ntwo", {"T:one", "/", "T:two"}},
        {"a*#sprite=face&1400#*b", {"T:a", "S:face&1400", "T:b"}},
        {"*#select=Gift###3###@OpenWindow\\Winid=5102#*", {"L:Gift/3/@OpenWindow\\Winid=5102"}},
        {"*#select=Gift###3#*", {"L:Gift/3/"}},
        {"*#HyperlinksSprite=yuying&1806,3.5,http://a/b,c#*", {"V:HyperlinksSprite=yuying&1806,3.5,http://a/b,c"}},
        {"*##*", {}},
        // What is malformed is text.
        {"*#sprite=face&1400", {"T:*#sprite=face&1400"}},
        {"*#*", {"T:*#*"}},
        {"*#sprite=face#*", {"T:sprite=face"}},
        {"*#sprite=face&many#*", {"T:sprite=face&many"}},
        {"*#face&1400#*", {"T:face&1400"}},
        {"*#=x#*", {"T:=x"}},
        {"*#select=###1###x#*", {"T:###1###x"}},
        {"*#select=Gift#*", {"T:Gift"}},
        {"*#select=Gift###one###x#*", {"T:Gift###one###x"}},
        {"*#HyperlinksSprite=yuying&1806,long,http://a#*", {"T:HyperlinksSprite=yuying&1806,long,http://a"}},
        {"*#HyperlinksSprite=yuying&1806,nan,http://a#*", {"T:HyperlinksSprite=yuying&1806,nan,http://a"}},
        {"*#HyperlinksSprite=yuying&1806,3#*", {"T:HyperlinksSprite=yuying&1806,3"}},
    };
    for (const Case& c : cases)
        EXPECT_EQ(Analyze(c.text), c.runs) << c.text;
}

TEST(RichText, TheWindowShowsTheSenderBesideHisWords) {
    constexpr const char* line =
        "[World]*#select=Ann###1###@actorHandle=12\\actorName=Ann#*hello*#select=Gift###3###x#*!";
    EXPECT_THAT(Analyze(line),
                ElementsAre("T:[World]", "L:Ann/1/@actorHandle=12\\actorName=Ann", "T:hello", "L:Gift/3/x", "T:!"));
    // The window drops the sender's link with the "[World]" before it, and the Gift link after it
    // as well, so two of the five runs are left. On the system channel all five stay.
    EXPECT_THAT(Analyze(line, ChatPanelType::Windows), ElementsAre("T:hello", "T:!"));
    EXPECT_EQ(Analyze(line, ChatPanelType::Windows, ChatType::ciChannelSystem).size(), 5u);
    EXPECT_EQ(Analyze("a*#select=Gift###3###x#*", ChatPanelType::Windows).size(), 2u) << "nobody said it";

    EXPECT_EQ(ParseTestOutName(line), "Ann");
    EXPECT_EQ(ParseTestOutName("actorName=Ann"), "");
    // This number is 2^63 + 1, too big for a signed 64-bit integer, so the handle has to be read
    // as unsigned.
    EXPECT_EQ(ParseActorHandle("@actorHandle=9223372036854775809\\actorName=Ann#"), 9223372036854775809u);
    EXPECT_EQ(ParseActorHandle("@actorHandle=x\\"), 0u);
}

TEST(RichText, KnowsTheColorThatIsStillOpen) {
    // Colors are nested: "[-]" takes away the one opened last, so "[ffffff]a[0000ff]b[-]" leaves
    // "[ffffff]", and a "[-]" with nothing open does nothing. Eight digits, or letters that aren't
    // hexadecimal, open no color.
    const std::pair<const char*, const char*> cases[] = {
        {"plain", ""},           {"[ffffff]a[0000FF]b", "[0000FF]"},           {"[ffffff]a[0000ff]b[-]", "[ffffff]"},
        {"[-][ffffff]a[-]", ""}, {"[ffffff]a[0000ff80]b[zzzzzz]", "[ffffff]"},
    };
    for (const auto& [text, color] : cases)
        EXPECT_EQ(GetStrColor(text), color) << text;
}

TEST(MessageTokens, BecomeMarkUpInTheOrderOfTheText) {
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"hi [kmg@1400.14000005.22.22] you", "hi *#sprite=14000005&1400#* you"},
        {"[sound@3.http://a.b/c.amr][kmg@1400.14000005]",
         "*#HyperlinksSprite=yuying&1806,3,http://a.b/c.amr#**#sprite=14000005&1400#*"},
        {"[sound@x.http://a]", "*#HyperlinksSprite=yuying&1806,0,http://a#*"},
        {"[sound@inf.http://a]", "*#HyperlinksSprite=yuying&1806,0,http://a#*"},
        {"a[link@5.x]b", "ab"},
        {"a[link@[kmg@1400.14000005]b", "ab"},
        {"[ffffff]a[-] [b]", "[ffffff]a[-] [b]"},
        // What is malformed is text.
        {"[kmg@1400.14000005", "[kmg@1400.14000005"},
        {"kmg@1400.14000005]", "kmg@1400.14000005]"},
        {"[kmg@1400]", "[kmg@1400]"},
        {"[kmg@x.14000005]", "[kmg@x.14000005]"},
        {"[[kmg@1400.14000005]]", "[*#sprite=14000005&1400#*]"},
        {"[sound@3]", "[sound@3]"},
    };
    for (const auto& [text, markUp] : cases)
        EXPECT_EQ(ChangeFormatToRichText(ParseSymbol(text)), markUp) << text;
}

} // namespace

} // namespace client

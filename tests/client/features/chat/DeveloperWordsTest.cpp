/*
 * Checks which chat lines are taken as developer commands and what those commands change. The
 * fixture turns the DEVELOPER_COMMANDS setting on and hands each line to RunDeveloperWord together
 * with a scene object for the window. The returned bool tells whether the line was taken; the
 * effect is then looked up in the preferences, the notices, the scene or the messages that reached
 * the server.
 */
#include "client/features/chat/DeveloperWords.h"

#include "client/resources/BuildConfiguration.h"
#include "engine/graphics/Display.h"
#include "engine/phone/Preferences.h"
#include "engine/phone/WebView.h"
#include "tests/client/features/chat/ChatTest.h"

namespace client {

namespace {

class DeveloperWords : public ChatTest {
protected:
    DeveloperWords() { BuildConfiguration::Replace("DEVELOPER_COMMANDS", "1"); }
    // The setting doesn't belong to the fixture, so it must be put back by hand or later tests
    // would start with commands on.
    ~DeveloperWords() override { BuildConfiguration::Replace("DEVELOPER_COMMANDS", "0"); }

    bool Run(const std::string& line) { return RunDeveloperWord(line, window); }

    SceneObject& window = *SceneObject::Make("chat");
};

TEST_F(DeveloperWords, OnlyWholeWordsAtTheStartCount) {
    struct {
        std::string line;
        bool isDone;
    } cases[] = {{"@blur", true},  {"@luahook x", true}, {" @blur", false}, {"@Blur", false},
                 {"hello", false}, {"", false},          {"@water", false}, {"@@setResolution 5", false},
                 {"@lua x", false}};
    for (const auto& expected : cases)
        EXPECT_EQ(Run(expected.line), expected.isDone) << expected.line;
    BuildConfiguration::Replace("DEVELOPER_COMMANDS", "0");
    Preferences::SetInt("kept", 1);
    EXPECT_FALSE(Run("@PrefsDel kept"));
    EXPECT_TRUE(Preferences::Has("kept")) << "players are no developers";
}

TEST_F(DeveloperWords, EachDoesItsWork) {
    Preferences::SetInt("a", 1);
    // Without a name the line still counts as a command, but nothing is deleted.
    EXPECT_TRUE(Run("@PrefsDel"));
    EXPECT_TRUE(Preferences::Has("a"));
    EXPECT_TRUE(Run("@PrefsDel a"));
    EXPECT_FALSE(Preferences::Has("a"));

    // A width that is no number isn't swallowed: the exception reaches the caller.
    EXPECT_THROW(Run("@@setResolution wide 600"), std::invalid_argument);
    EXPECT_TRUE(Run("@@setResolution 1024 768"));
    EXPECT_TRUE(Run("@showResolution"));
    EXPECT_THAT(s_told, testing::ElementsAre("5 1024 768\n1024 768"));
    Display::SetFullScreen(false);
    Display::SetSize(1280, 720);

    EXPECT_TRUE(Run("@pqrwb"));
    EXPECT_TRUE(Run("@pqrwb"));
    // Run twice, the command still leaves a single web view.
    EXPECT_EQ(Scene::FindComponents<WebView>(true).size(), 1u);

    auto orders = server.Sent<CChatChatContent>([this] { EXPECT_TRUE(Run("@pqrgm")); });
    ASSERT_EQ(orders.size(), 17u);
    EXPECT_EQ(orders[2].ChatContent, "@level 260");
}

} // namespace

} // namespace client

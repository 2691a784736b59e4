/*
 * Plays the arrival of announcements at the login, from the sandbox's web server to the board on
 * the screen. A start asks first for a version and then, if that is usable, for the list itself,
 * which is kept as a preference and a file. News opens the board by itself, while a list already
 * known waits behind the icon. Each test therefore changes what the server has to say, starts the
 * client again and looks at what is shown or stored.
 */
#include "client/core/time/DateTime.h"
#include "client/login/news/XUTNotice.h"
#include "engine/files/Files.h"
#include "tests/play/Play.h"

namespace client {

namespace {

class Announced : public Play {
protected:
    static constexpr const char* board = "NoticeUI/BigUI";
    static inline const std::string list = board + std::string("/ClassList/LabelScrollView");
    static inline const std::string title = board + std::string("/Notice/notice_title");

    // The list has one child for each announcement.
    static int Listed() { return WidgetDriver::Find(list).ChildCount(); }
    static bool Lists(int count) {
        return StepUntil([count] { return WayIn::Sees("NoticeUI/icon") && Listed() == count; });
    }
    static bool Opens() {
        return StepUntil([] { return WayIn::Sees(board); });
    }
};

TEST_F(Announced, NewOnesOpenOnceAtTheNewest) {
    ASSERT_TRUE(Lists(3)) << "none of these is new";
    sandbox.resources.Announce("The bridge is mended.");
    // Announced last, this one takes the first row. The three old ones move down to rows 3 to 5,
    // so row 4 below is the second of them.
    sandbox.resources.Announce("The bridge has fallen.");
    StartAgain();
    ASSERT_TRUE(Opens());
    StepFor(0.5);
    EXPECT_EQ(WidgetDriver::Text(board + std::string("/Notice/content_Scroll/notice_content")),
              "The bridge has fallen.");
    EXPECT_EQ(WidgetDriver::Text(board + std::string("/Notice/time")), DateTime::Now().ToText("yyyy-MM-dd"));
    WidgetDriver::Tap(list + "/4");
    EXPECT_EQ(WidgetDriver::Text(title), "What happened in the valley");
    EXPECT_TRUE(WidgetDriver::IsVisible(list + "/4/seleBg"));
    EXPECT_FALSE(WidgetDriver::IsVisible(list + "/1/seleBg"));
    WidgetDriver::Tap(board + std::string("/ExitBtn"));
    EXPECT_FALSE(WayIn::Sees(board));

    StartAgain();
    EXPECT_TRUE(Lists(5)) << "they are known by now";
    WidgetDriver::Tap("NoticeUI/icon");
    EXPECT_TRUE(WayIn::Sees(board));
}

TEST_F(Announced, ABrokenReplyLeavesTheOldOnes) {
    ASSERT_TRUE(Lists(3));
    // Joins the stored version with the stored file, so that a change to either shows in one
    // comparison.
    auto stored = [] {
        return Preferences::GetText(XUTNotice::PublicNoticID) +
               Files::ReadText(MobileUtil::DataPath() + XUTNotice::NoticFileRelPath).value_or("");
    };
    std::string before = stored();
    EXPECT_NE(before.find("Welcome to Willowford"), std::string::npos);
    constexpr const char* hotspot = "<html><body><title>Pay here</title></body></html>";
    // A good version followed by a broken list gets as far as asking for "xml". A web page in
    // place of the version ends the matter at "ver". In both cases the wait is for the last
    // request that will come.
    const struct {
        const char *version, *board, *lastAsked;
    } cases[] = {{"77", "<notices><notice>", "xml"}, {hotspot, hotspot, "ver"}};
    world.Expect("Bad XML");
    for (const auto& [version, board, lastAsked] : cases) {
        sandbox.resources.Web().AnswerBy("/gate//notice.php", [=](const sandbox::WebServer::Request& request) {
            return sandbox::WebServer::Reply{.body = request.Parameter("type") == "ver" ? version : board};
        });
        // Takes away the requests of earlier starts, which would otherwise end the wait below too
        // soon.
        sandbox.resources.Web().TakeRequests();
        StartAgain();
        ASSERT_TRUE(StepUntil([&] {
            auto asks = [&](const auto& request) { return request.Parameter("type") == lastAsked; };
            return std::ranges::any_of(sandbox.resources.Web().TakeRequests(), asks);
        }));
        // The request has been seen, but its answer still has to arrive and be read before the old
        // list can be said to have survived.
        StepFor(1.5);
        EXPECT_EQ(stored(), before);
        EXPECT_FALSE(WayIn::Sees("NoticeUI/BigUI"));
    }
}

} // namespace

} // namespace client

// The settings: what they change, and that they last.
#include <gmock/gmock.h>

#include "client/core/ask/Sound.h"
#include "client/features/settings/XSettingManager.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/widgets/inputs/TextInput.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int panel = EUIPanel::eSettingUI, more = 63030;

class Settings : public Play {
protected:
    void Open() { OpenWindow(panel); }
    static std::string At(const std::string& path) { return "SettingUI/setting-bg/" + path; }
    static std::string Box(CheckFlag box, const char* page = "basic") {
        return At(page + std::string("-page/check_") + std::to_string(static_cast<int>(box)));
    }
    static bool IsTicked(const std::string& box) { return WidgetDriver::IsVisible(box + "/mark"); }
    static void Close() { WidgetDriver::Tap(At("close-btn")); }

    static long CountPlayers(bool areSeen) {
        return std::ranges::count_if(XObjectManager::SP().GetEntityList(tagEntityType::enActor),
                                     [=](const auto& player) { return player.second->AttVisible() == areSeen; });
    }
    static bool HasMusic() { return (static_cast<int>(XAudioManager::SP().MuteType) & 1) == 0; }
};

TEST_F(Settings, HiddenPlayersStayHiddenWhoeverComes) {
    Enter("ada");
    Run("bots 4");
    WayIn::Await("others", [] { return CountPlayers(true) >= 4; });
    Open();
    WidgetDriver::Tap(Box(CheckFlag::CloseOtherPlayer));
    EXPECT_EQ(CountPlayers(true), 0);
    Run("bots 8");
    WayIn::Await("newcomers", [] { return CountPlayers(false) >= 8; });
    EXPECT_EQ(CountPlayers(true), 0);
    WidgetDriver::Tap(Box(CheckFlag::CloseOtherPlayer));
    EXPECT_EQ(CountPlayers(false), 0);
}

TEST_F(Settings, WhoSwitchesMusicOffHearsNoneAtTheNextSignIn) {
    Enter("ada");
    Open();
    ASSERT_TRUE(HasMusic());
    WidgetDriver::Tap(Box(CheckFlag::CloseMusic));
    EXPECT_FALSE(HasMusic());
    WayIn::StepFor(0.5);
    StartAgain();
    EXPECT_TRUE(HasMusic());
    static bool s_hasPlayed;
    s_hasPlayed = false;
    WayIn::SignIn("ada");
    ask::playMusic.AnswerWith([](int id) { // as the place begins
        s_hasPlayed = s_hasPlayed || HasMusic();
        XAudioManager::SP().PlayMusic(static_cast<uint32_t>(id));
    });
    WayIn::EnterWorld();
    EXPECT_FALSE(s_hasPlayed || HasMusic());
}

TEST_F(Settings, EverythingGoesBackToHowItWasAtFirst) {
    Enter("ada");
    Open();
    std::string fast = Box(CheckFlag::TopRunQuality), slow = Box(CheckFlag::MinRunQuality);
    int ownRate = Frame::TargetRate();
    WidgetDriver::Tap(fast);
    EXPECT_EQ(Frame::TargetRate(), 60);
    WidgetDriver::Tap(slow);
    EXPECT_TRUE(IsTicked(slow) && !IsTicked(fast)) << "one takes the place of the other";
    WidgetDriver::Tap(At("Grid/protect-btn"));
    std::string share = WidgetDriver::Text(At("protect-page/hpbar/Label"));
    EXPECT_THAT(share, testing::HasSubstr("50%"));
    for (int i = 0; i < 3; ++i)
        WidgetDriver::Tap(At("protect-page/hpbar/delBtn"));
    WidgetDriver::Tap(At("protect-page/pickupbar/addBtn"));
    EXPECT_THAT(WidgetDriver::Text(At("protect-page/pickupbar/Label")), testing::HasSubstr("Blue"));
    Close();
    Open();
    WidgetDriver::Tap(At("Grid/protect-btn"));
    EXPECT_THAT(WidgetDriver::Text(At("protect-page/hpbar/Label")), testing::HasSubstr("47%"));
    WidgetDriver::Tap(At("Grid/basic-btn"));
    WidgetDriver::Tap(At("basic-page/reset-btn"));
    WayIn::ConfirmBox();
    StepFor(0.5);
    EXPECT_FALSE(IsTicked(slow));
    EXPECT_EQ(Frame::TargetRate(), ownRate);
    WidgetDriver::Tap(At("Grid/protect-btn"));
    EXPECT_EQ(WidgetDriver::Text(At("protect-page/hpbar/Label")), share);
}

TEST_F(Settings, PlumsAreEatenOnlyWhileTheirBoxIsTicked) {
    constexpr int plum = 10030;
    Enter("ada");
    Give(plum, 2);
    Open();
    WidgetDriver::Tap(At("Grid/more"));
    ASSERT_TRUE(Shows(more));
    constexpr const char* box = "MoreSettings/Box6";
    WidgetDriver::Tap(box);
    WayIn::StepFor(3);
    WidgetDriver::Tap(box);
    WayIn::StepFor(30);
    EXPECT_EQ(CountOf(plum), 2);
    WidgetDriver::Tap(box);
    WayIn::Await("the first bite", [] { return CountOf(plum) == 1; });
}

TEST_F(Settings, ARefusedSuggestionStaysInTheForm) {
    Enter("ada");
    Open();
    WidgetDriver::Tap(At("Grid/fankui-btn"));
    std::string title = At("fankui-page/Input_title"), words = At("fankui-page/Input_content");
    auto titleNow = [&] { return WidgetDriver::Find(title).GetComponent<engine::TextInput>()->Text(); };
    WidgetDriver::Type(title, "Boats");
    WidgetDriver::Tap(At("fankui-page/btn"));
    WidgetDriver::Type(words, "We need some.");
    Run("suggestions off");
    WidgetDriver::Tap(At("fankui-page/btn"));
    WayIn::StepFor(1);
    EXPECT_EQ(titleNow(), "Boats");
    Run("suggestions on");
    WidgetDriver::Tap(At("fankui-page/btn"));
    WayIn::Await("thanks", [&] { return titleNow().empty(); });
    std::string told = Run("suggestions");
    EXPECT_THAT(told, testing::EndsWith("Boats: We need some.\n"));
    EXPECT_EQ(std::ranges::count(told, '\n'), 1) << "without its words it was not sent";
}

TEST_F(Settings, WindowsOfScriptsComeAsPages) {
    Enter("ada");
    Open();
    WidgetDriver::Tap(At("Grid/more"));
    ASSERT_TRUE(Shows(more));
    EXPECT_FALSE(WidgetDriver::IsVisible(At("basic-page")));
    WidgetDriver::Tap("MoreSettings/Box3");
    EXPECT_TRUE(WidgetDriver::IsVisible("MoreSettings/Box3/Mark"));
    EXPECT_TRUE(XSettingManager::SP().IsCheckInSettingUI(CheckFlag::AutoRelife));
    WidgetDriver::Tap(At("Grid/news"));
    EXPECT_FALSE(XUIManager::SP().IsShow(more));
    ASSERT_TRUE(Shows(EUIPanel::eNoticeUI));
    WidgetDriver::Tap("NoticeUI/BigUI/ExitBtn");
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eNoticeUI));
    EXPECT_TRUE(WidgetDriver::Find(At("basic-page")).IsActive()) << "the first page returns";
    WidgetDriver::Tap(At("Grid/more"));
    ASSERT_TRUE(Shows(more));
    Close();
    EXPECT_FALSE(XUIManager::SP().IsShow(more));
}

} // namespace

} // namespace client

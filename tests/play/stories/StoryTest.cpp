// Stories as a player sees them, and what he finds when they are over.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/hud/HUDRoot.h"
#include "client/stories/StoryItemManager.h"
#include "client/stories/StoryManager.h"
#include "client/stories/StoryTrigger.h"
#include "client/ui/XWeUIRoot.h"
#include "client/world/entities/actors/XStoryManManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/Widget.h"
#include "protocol/ScriptMiscSystem.h"
#include "tests/client/stories/StoryBytes.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Plays stories in a running client against the sandbox's server and checks what the player sees
// during and after them. A story starts through StoryPlay, whether a test calls it, the arrival
// brings it or a trigger box does, and Playing reads the one now running from StoryItemManager.
// Lines of talk wait for a tap, so a test either plays them out, skips them or breaks the story
// off. Most of the state sits in singletons, which is why the tests end by comparing the main
// screen, camera, people and windows with what they were before.
constexpr int arrival = 1;
constexpr int skills = 61720; // a window in the middle of the screen
constexpr const char* words = "StoryDialog/Band/Back";
constexpr const char* skip = "StorySkip/Top/Skip";

// Adds to Play the ways to start, watch and finish a story, and a hook that starts a second story
// from within the end of the first.
class StoryPlay : public Play {
protected:
    void SetUp() override {
        // The handler is added before Play::SetUp so that it stands ahead of those added during
        // it. A story begun here therefore runs before later handlers of the same event clear up
        // after the old one.
        XEventManager::SP().AddHandler(
            [this](int, Arguments) {
                // The number is taken out before the story starts, so the end of that second story
                // finds 0 and begins nothing more.
                if (int next = std::exchange(m_next, 0))
                    StoryManager::SP().StoryPlay(next);
            },
            {EEvent::StoryEnd});
        Play::SetUp();
    }
    static const Story* Playing() { return StoryItemManager::SP().story.Get(); }
    // Both are needed: the corner of the screen can be switched off as a whole while the skill
    // window still counts as shown.
    static bool IsMainScreenThere() {
        return XWeUIRoot::Anchor(EUIAnchor::eTop_Left)->IsActiveInTree() && XUIManager::SP().IsShow(EUIPanel::eSkillUI);
    }
    // An empty list gives false as well, so a test that wants somebody hidden must first make sure
    // that he is there.
    static bool IsSeen(tagEntityType kind) {
        const auto& all = XObjectManager::SP().GetEntityList(kind);
        return std::ranges::any_of(all, [](const auto& entry) { return entry.second->Visible(); });
    }
    // From the player.
    static Vector3 CameraPlace() {
        // Measured from the player, the place can be compared wherever he stands.
        return XCameraLogic::SP().mainCamera->Owner().Position() - XMainPlayer::Get()->Position();
    }
    // What a finished story must leave behind, however it ended: nothing playing, the main screen
    // back, the camera within 0.01 of its usual offset, people visible, both story windows gone
    // and the story's own actor removed. It needs a place that has people in it.
    static void ExpectWorldAsBefore() {
        EXPECT_FALSE(Playing());
        EXPECT_TRUE(IsMainScreenThere());
        EXPECT_LT(glm::distance(CameraPlace(), Vector3(-8.5f, 11.7f, -8.5f)), 0.01f);
        EXPECT_TRUE(IsSeen(tagEntityType::enNpc));
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eStoryUI));
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eStorySkip));
        EXPECT_FALSE(XStoryManManager::SP().FindMan("Elder Rowan"));
    }
    // Up to the lines that wait for a tap.
    void WatchArrival() {
        // A story that he has seen is refused, so the memory of it goes first.
        Run("stories forget");
        // Asks again at each look until StoryPlay accepts. Once something plays, the left side is
        // true and no second start is tried.
        WayIn::Await("his story", [] { return Playing() || StoryManager::SP().StoryPlay(arrival); });
        WayIn::Await("a line", [] { return WayIn::Sees(words); });
    }
    // Taps whenever a line is up, so it works for any number of lines. The second after the end
    // leaves time for what still has to return.
    static void PlayOut() {
        WayIn::Await("the end of the story", [] {
            if (WayIn::Sees(words))
                WidgetDriver::Tap(words);
            return !Playing();
        });
        WayIn::StepFor(1);
    }
    // The story goes through the same reader as packed bytes do. The bytes live in a local, so
    // they last just as long as the reading.
    static void Add(int id, const std::vector<StoryStep>& steps) {
        std::vector<uint8_t> bytes = StoryBytes(id, steps);
        StoryManager::SP().ReadStories(ByteSource{bytes}, "test");
    }
    // Whether it came to its end by itself.
    static bool Plays(int id, const std::vector<StoryStep>& steps) {
        // False if the story is refused, and also if it does not end while StepUntil steps. Nobody
        // taps here, so a story with a line of talk does not belong in it.
        Add(id, steps);
        return StoryManager::SP().StoryPlay(id) && StepUntil([] { return !Playing(); });
    }
    // Puts a trigger into the world that begins the story when the player is inside. The object is
    // handed back so that a test can pull it away from him.
    static SceneObject& PutBox(int story, const Vector3& place) {
        SceneObject* box = SceneObject::Make("box");
        box->SetPosition(place);
        box->SetLocalScale(Vector3(4));
        box->AddComponent<BoxCollider>();
        box->AddComponent<StoryTrigger>()->StoryID = story;
        return *box;
    }

    int m_next = 0; // the story that a script would begin when it hears of an end, before the windows' own scripts do
};

TEST_F(StoryPlay, ANewcomerIsMetOnceTheLoadingScreenIsGone) {
    // Listening starts before the sign-in, so that the start of the story is among what is counted
    // at the end.
    Heard heard(sandbox.game);
    Run("stories on");
    WayIn::SignIn("ada");
    WidgetDriver::Tap(WayIn::createButton);
    WayIn::Await("the story", [] { return Playing(); });
    EXPECT_TRUE(XLogicWorld::SP().HasEnterGameScene);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eLoadSceneUI));
    // The bot arrives while the story runs, which shows that newcomers are hidden too, not just
    // those who were there at its start.
    Run("bots 5");
    WayIn::Await("a bot", [] { return !XObjectManager::SP().GetEntityList(tagEntityType::enActor).empty(); });
    WayIn::Await("a line", [] { return WayIn::Sees(words); });
    EXPECT_FALSE(IsSeen(tagEntityType::enActor));
    EXPECT_FALSE(IsSeen(tagEntityType::enNpc)) << "the one that stands there is an actor";
    EXPECT_FALSE(IsMainScreenThere());
    // Whatever takes a touch at this point belongs to the skip window, so the touch does not reach
    // the ground beneath.
    EXPECT_NE(WidgetDriver::TakerAt({640, 300}).find("StorySkip"), std::string::npos) << "nobody walks away";
    PlayOut();
    ExpectWorldAsBefore();
    WayIn::Await("the bot himself", [] { return IsSeen(tagEntityType::enActor); });
    EXPECT_EQ(heard.All<CScriptMiscSystemStoryStart>().size(), 1u);
    EXPECT_EQ(heard.All<CScriptMiscSystemStoryEnd>().size(), 1u);
    EXPECT_FALSE(StoryManager::SP().StoryPlay(arrival)) << "he has seen it";
}

// The story ends while no word of it can pass, so the server may still take him for a watcher.
// Fighting has to clear that mark, or monsters would spare him for good.
TEST_F(StoryPlay, WhoseLineBreaksBeforeItsEndIsHuntedOnceHeFights) {
    Enter("ada");
    Run("level 5");
    const ::sandbox::Player& player = ServersPlayer();
    WatchArrival();
    // The line may break only after the server knows that he watches; otherwise the last wait
    // would be met without proving anything.
    WayIn::Await("word of it", [&] { return player.isWatching; });
    WhileHisLineIsBroken([] { Send(EEvent::Story_Skip, arrival); });
    Run("spawn 101 1");
    WayIn::Await("his return", [] { return IsMainScreenThere() && IsSeen(tagEntityType::enMonster); });
    XAutoFightManager::SP().SetIsAutoFight(true);
    WayIn::Await("that monsters see him", [&] { return !player.isWatching; });
}

// Both the opening and the first lesson are due for a new character. The guide must hold back
// until the story is over and then point at something on the restored screen.
TEST_F(StoryPlay, TheFirstLessonComesBehindTheOpening) {
    Run("stories on");
    Run("quests on");
    WayIn::SignIn("ada");
    WidgetDriver::Tap(WayIn::createButton);
    WayIn::Await("a line", [] { return WayIn::Sees(words); });
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eGuideUI));
    PlayOut();
    WayIn::Await("the finger", [] { return WayIn::Sees("GuideUI/arrow"); });
    EXPECT_TRUE(IsMainScreenThere()) << "it leads him to Rowan";
}

TEST_F(StoryPlay, ASkipBringsAllBackUnderBlack) {
    Enter("ada");
    OpenWindow(skills);
    WatchArrival();
    EXPECT_FALSE(XUIManager::SP().IsShow(skills)) << "it would lie over the picture";
    // Gives the story's camera time to leave its usual place, so that the return checked below is
    // a real one.
    WayIn::StepFor(0.5);
    EXPECT_GT(glm::distance(CameraPlace(), Vector3(-8.5f, 11.7f, -8.5f)), 5);
    WidgetDriver::Tap(skip);
    // A frame without any time passing shows the black at its very start. A longer step would
    // already find it fading.
    Frame::Step(0);
    EXPECT_GT(WidgetDriver::Find("StoryFade/Black").GetComponent<Widget>()->GetColor().a, 0.9f);
    WayIn::StepFor(1.6);
    EXPECT_FALSE(WayIn::Sees("StoryFade/Black"));
    ExpectWorldAsBefore();
}

TEST_F(StoryPlay, WhoIsThrownOutInTheMiddleFindsTheWorldAgain) {
    Enter("ada");
    WatchArrival();
    Run("kick ada");
    // Being thrown out may lead straight to the login or first to a message box, so either one
    // ends the wait.
    WayIn::Await("the login", [] { return WayIn::Sees(WayIn::startButton) || !WayIn::Box().empty(); });
    if (!WayIn::Box().empty())
        WayIn::ConfirmBox();
    WayIn::AwaitLogin();
    WayIn::StepFor(1);
    // These windows must be gone at the login, before he enters again, since a new entry could
    // hide that one had been left over.
    for (int window : {EUIPanel::eStoryUI, EUIPanel::eStorySkip, EUIPanel::eFadeBlack, EUIPanel::eSkillUI})
        EXPECT_FALSE(XUIManager::SP().IsShow(window)) << window;
    Enter("ada");
    WayIn::StepFor(2);
    ExpectWorldAsBefore();
}

TEST_F(StoryPlay, AnotherPlaceEndsTheStory) {
    Enter("ada");
    WatchArrival();
    Run("go 3001 64 70");
    // The scene's number alone is not enough, as it can be right while the loading screen still
    // covers the place.
    WayIn::Await("the crypt",
                 [] { return XLogicWorld::SP().LastSceneID == 3001 && !XLogicWorld::SP().HasShowLoading; });
    WayIn::StepFor(1);
    EXPECT_FALSE(Playing());
    EXPECT_TRUE(IsMainScreenThere());

    Run("go 3002"); // the same place, but its boxes are others, and he arrives in one
    // Nobody calls StoryPlay here; the box at the place of arrival has to do it, and the actor
    // proves that it is the right story.
    WayIn::Await("Vhal", [] { return Playing() && XStoryManManager::SP().FindMan("Vhal"); });
}

TEST_F(StoryPlay, OneStoryMayFollowOnAnother) {
    Enter("ada");
    // The first story ends after 0.1 seconds, and the handler from SetUp then begins 2101 inside
    // that very event. The number 2102 in the second is that of a talk, not of the story added
    // below.
    Add(2100, {{"ST_Sleep", "0.1"}});
    Add(2101, {{"ST_Dialog_Open", "2102"}});
    m_next = 2101;
    ASSERT_TRUE(StoryManager::SP().StoryPlay(2100));
    WayIn::Await("the second one's line", [] { return WayIn::Sees(words); });
    // The windows hear of the first end after the second story has begun, and must not close what
    // now belongs to the second.
    EXPECT_TRUE(WayIn::Sees(skip));
    PlayOut();

    const Vector3 place = XMainPlayer::Get()->Position();
    for (int story : {2102, 2103, 2104})
        Add(story, {{"ST_Sleep", "0.2"}});
    PutBox(2102, place);
    WayIn::Await("one box", [] { return Playing() && Playing()->id == 2102; });
    // Both boxes appear around him while 2102 is still asleep for its 0.2 seconds, so neither can
    // start at once. After 0.1 seconds the first is moved 20 away, and the one that remains has to
    // come next.
    SceneObject& left = PutBox(2103, place);
    PutBox(2104, place);
    WayIn::StepFor(0.1);
    left.SetPosition(place + Vector3(20, 0, 0));
    WayIn::Await("the box that he still stands in", [] { return Playing() && Playing()->id != 2102; });
    EXPECT_EQ(Playing()->id, 2104);
    // Story 2104 sleeps 0.2 seconds, so after 0.5 it is over. He still stands in the boxes of 2102
    // and 2104, and neither may begin again without his leaving it.
    WayIn::StepFor(0.5);
    EXPECT_FALSE(Playing());
}

TEST_F(StoryPlay, MonstersLeaveAloneWhoWatches) {
    Enter("ada");
    Run("go 95 60");
    Run("spawn 103 3");
    const XMainPlayer& player = *XMainPlayer::Get();
    // A first blow proves that the monsters have turned on him; without it, their peace later
    // would mean nothing.
    WayIn::Await("a blow", [&] { return player.Hp() < player.MaxHp(); });
    // The sleep is far longer than the waits below, so the story does not end in the midst of
    // them.
    Add(2100, {{"ST_Sleep", "100"}});
    ASSERT_TRUE(StoryManager::SP().StoryPlay(2100));
    // Lets blows that were already on their way land before his health is noted.
    WayIn::StepFor(0.5);
    int64_t hp = player.Hp();
    WayIn::StepFor(5);
    // Not equal but at least as much, because he may heal in these five seconds.
    EXPECT_GE(player.Hp(), hp);
    WayIn::Await("healing", [&] { return player.Hp() > hp; });
    // Looked at in the moment after healing, when a number would be flying if one were made.
    EXPECT_EQ(HUDRoot::FlyRoot->ChildCount(), 0) << "its number would lie on what somebody says";
}

// Each complaint is announced before the step that causes it. The stories must still come to their
// end, since a step that waited for something impossible would hold the player for ever.
TEST_F(StoryPlay, WhatCannotWorkIsPassedOver) {
    Enter("ada");
    world.Expect("model_399999");
    world.Expect("actor Nobody has no model");
    EXPECT_TRUE(Plays(2100, {{"ST_Model_Create", "Nobody|399999|66,0,64|0,0,0|0"}}));
    EXPECT_TRUE(Plays(2101, {{"ST_Role_Move", "67,0,65"}, {"ST_Sleep", "0.1"}}));
    EXPECT_LT(glm::distance(XMainPlayer::Get()->Position(), Vector3(67, 0, 65)), 1);
    Add(2103, {{"ST_Dialog_Open", "2102"}});
    ASSERT_TRUE(StoryManager::SP().StoryPlay(2103));
    WayIn::Await("a line", [] { return WayIn::Sees(words); });
    world.Expect("window 5406 is gone");
    // Takes the window away while its line waits for a tap. Nobody can tap any longer, so the
    // story has to end without it.
    XUIManager::SP().HideAllUI();
    EXPECT_TRUE(StepUntil([] { return !Playing(); }));
    world.Expect("the player");
    EXPECT_TRUE(Plays(2102, {{"ST_Role_Move", "900,0,900"}})) << "out of the world";
}

} // namespace

} // namespace client

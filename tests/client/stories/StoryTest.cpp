// Which stories play, and how their steps follow each other.
#include "client/stories/StoryItemManager.h"
#include "client/stories/StoryManager.h"
#include "client/stories/StoryNode.h"
#include "client/world/entities/actors/XStoryManManager.h"
#include "protocol/ScriptMiscSystem.h"
#include "tests/client/stories/StoryBytes.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// The fixture is an engine Object itself, so its own methods can be event handlers that record the
// fades and ends the stories send. The stories live in a singleton, which the tests reach through
// the static helpers. Members are built before the constructor's body runs, so the world stands
// before any handler is added.
class StoryTest : public testing::Test, public Object {
protected:
    StoryTest() {
        XEventManager::SP().AddHandler({this, &StoryTest::OnFade}, {EEvent::FadeEvent});
        XEventManager::SP().AddHandler({this, &StoryTest::OnEnd}, {EEvent::StoryEnd});
        // An empty list, so no story counts as seen when a test begins.
        Tell({});
    }
    static const Story* Playing() { return StoryItemManager::SP().story.Get(); }
    // What the server has seen him watch.
    static void Tell(const std::vector<SScriptMiscSystemSendStoryData::StoryIDArr_t>& seen) {
        stories().HandleCompleteStory({.StoryIDArr = seen});
    }
    // The bytes have a name so that they outlive the read, whether or not the source copies them.
    static void Add(int id, const std::vector<StoryStep>& steps, bool loop = false) {
        std::vector<uint8_t> bytes = StoryBytes(id, steps, loop);
        stories().ReadStories(ByteSource{bytes}, "test");
    }
    static StoryManager& stories() { return StoryManager::SP(); }
    // Frames until it is over.
    static int Length() {
        // The clock moves first and the stories second, so a sleep of 0.5 takes at least five
        // frames. The limit of 1000 frames keeps a stuck story from hanging the test, which then
        // sees 1000.
        int frames = 0;
        for (; Playing() && frames < 1000; ++frames) {
            Frame::Step(0.1);
            stories().Update();
        }
        return frames;
    }

    void OnFade(int, Arguments args) {
        m_fades.push_back(*args[0].To<float>());
        // A fade without a callback puts an empty one in place of the last, so a test can't call a
        // stale answer by mistake.
        m_fadeEnd = args.size() > 1 ? args[1].As<Callback<void()>>() : Callback<void()>();
    }
    void OnEnd(int, Arguments args) {
        m_ended.push_back(*args[0].To<int>());
        // The manager has to let go of the story before it sends the event, or a handler that
        // starts another would be refused because one still plays.
        EXPECT_FALSE(Playing()) << "scripts may start the next one";
    }

    CleanWorld world;
    std::vector<float> m_fades;
    Callback<void()> m_fadeEnd;
    std::vector<int> m_ended;
};

TEST_F(StoryTest, EachIsSeenOnceUnlessItRepeats) {
    Add(1, {{"ST_Sleep", "0.5"}});
    Add(2, {{"ST_Sleep", "0.5"}}, true);
    Add(3, {{"ST_Sleep", "0.5"}});
    // Story 2 is listed as seen but repeats, so it may still play below. Story 3 is listed twice
    // with different counts, which must do no harm.
    Tell({{.id = 2, .count = 1}, {.id = 3, .count = 1}, {.id = 3, .count = 4}});
    EXPECT_FALSE(stories().StoryPlay(3)) << "the server says so";
    ASSERT_TRUE(stories().StoryPlay(1));
    EXPECT_FALSE(stories().StoryPlay(2)) << "one plays";
    Length();
    EXPECT_FALSE(stories().StoryPlay(1));
    ASSERT_TRUE(stories().StoryPlay(2));
    int first = Length();
    ASSERT_TRUE(stories().StoryPlay(2));
    // A repeat has to start its steps afresh: time left over from the first run would make the
    // second shorter.
    EXPECT_EQ(Length(), first) << "the second time takes as long";
    EXPECT_GE(first, 5);
    Tell({});
    EXPECT_TRUE(stories().StoryPlay(1)) << "the server has forgotten it";
    Length();
    // Refused starts leave no entry here, and the last 1 is the run after the server's list was
    // emptied.
    EXPECT_EQ(m_ended, (std::vector{1, 2, 2, 1}));

    stories().ServerInit = false;
    world.Expect("story play failed.server init false");
    // Story 2 repeats and nothing else plays, so only the flag can be the reason for the refusal.
    EXPECT_FALSE(stories().StoryPlay(2));
}

TEST_F(StoryTest, ASkipCountsForTheStoryThatPlays) {
    Add(7, {{"ST_Sleep", "100"}}, true);
    // Nothing plays yet, so this skip must neither fade nor be remembered for the run that
    // follows.
    XEventManager::SP().SendEvent(EEvent::Story_Skip, 7.0);
    ASSERT_TRUE(stories().StoryPlay(7));
    XEventManager::SP().SendEvent(EEvent::Story_Skip, 8.0);
    EXPECT_TRUE(Playing());
    XEventManager::SP().SendEvent(EEvent::Story_Skip, 7.0);
    EXPECT_FALSE(Playing());
    // The story is over by now. A second skip would show as another fade of 1.5 or another 7 among
    // the ended.
    XEventManager::SP().SendEvent(EEvent::Story_Skip, 7.0);
    EXPECT_EQ(m_fades, std::vector{1.5f}) << "once";
    EXPECT_EQ(m_ended, std::vector{7});
}

TEST_F(StoryTest, LateAnswersOfTheLastRunAreNotHeard) {
    // The node is made without the manager, so the test decides when it starts and ends and when
    // its fade is answered.
    std::unique_ptr<StoryNode> fade = StoryNode::CreateStoryNode(1, "ST_FadeBlack", "0");
    fade->Start();
    EXPECT_EQ(m_fades, std::vector{1.0f});
    Callback<void()> late = m_fadeEnd;
    fade->End();
    fade->Start();
    // This answer belongs to the first run. The node runs again, and ending it now would cut the
    // second run short.
    late();
    EXPECT_FALSE(fade->IsEnd());
    m_fadeEnd();
    EXPECT_TRUE(fade->IsEnd());
    // With the old callback gone, the one copied below can only come from the third start.
    m_fadeEnd = nullptr;
    fade->Start();
    Callback<void()> orphan = m_fadeEnd;
    fade = nullptr;
    // Nothing is expected in words: the callback outlives its node, and the call only has to
    // return without touching it.
    orphan();
}

// Each case is a story of one step whose target is missing. The step has to end by itself, or the
// story would hang; a null line means that it does so without a message.
TEST_F(StoryTest, StepsThatCannotWorkEndWithOneLine) {
    struct {
        StoryStep step;
        const char* line;
    } cases[] = {
        {{"ST_Model_Move", "Rowan|1,0,1|3|run"}, "find storyman error , name = Rowan"},
        {{"ST_Model_Rotate", "Rowan|1,0,1"}, "find storyman error , name = Rowan"},
        {{"ST_Model_Speaking", "Rowan|1"}, "find storyman error , name = Rowan"},
        {{"ST_Role_Move", "1,0,1"}, "the player can't walk there"},
        {{"ST_Role_Anim"}, "the player has no clips in stories"},
        {{"ST_Dialog_Open", "1"}, "window 5406 is gone"},
        {{"ST_Fx_Once", "smoke|0"}, "there is no effect 0"},
        {{"ST_Fx_Destroy", ""}, nullptr},
        {{"ST_Model_ActionStop", ""}, nullptr},
        {{"ST_Camera_Move", "1,2,3|0,0,0|1|1"}, nullptr}, // there is no camera
        {{"ST_Role_RoateTo", "1,0,1"}, nullptr},
    };
    // A number can be taken only once, so each case gets its own, from 1 to 11.
    int id = 0;
    for (const auto& [step, line] : cases) {
        if (line)
            world.Expect(line);
        Add(++id, {step});
        ASSERT_TRUE(stories().StoryPlay(id)) << step.type;
        // Running the story out also frees the manager for the next case.
        EXPECT_LT(Length(), 5) << step.type;
    }
}

TEST_F(StoryTest, ParametersAreReadAsTheirKind) {
    StoryNode::Fields fields{"7", "2.5", "TRUE", "1,2,3", "a,,b", "4,5", ""};
    int whole = 0;
    float number = 0;
    bool is = false;
    // It starts at 9 in all places, so the result below shows that each of the three was written.
    Vector3 point(9);
    std::vector<std::string> names;
    std::vector<int> ids;
    StoryNode::ArrayValue(fields, 0, whole);
    StoryNode::ArrayValue(fields, 1, number);
    StoryNode::ArrayValue(fields, 2, is);
    StoryNode::ArrayValue(fields, 3, point);
    StoryNode::ArrayValue(fields, 4, names);
    StoryNode::ArrayValue(fields, 5, ids);
    EXPECT_EQ(whole, 7);
    EXPECT_EQ(number, 2.5f);
    EXPECT_TRUE(is);
    EXPECT_EQ(point, Vector3(1, 2, 3));
    EXPECT_EQ(names, (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(ids, (std::vector{4, 5}));
    // The list still holds three names here, so an empty field has to clear it and must not give
    // one empty name.
    StoryNode::ArrayValue(fields, 6, names);
    EXPECT_TRUE(names.empty());
    // The fields end at 6. Past them the value becomes -1 instead of keeping the 7 it had, and the
    // log names the position.
    StoryNode::ArrayValue(fields, 7, whole);
    EXPECT_EQ(whole, -1);
    EXPECT_TRUE(world.log.Has("index out of the array:7"));
}

TEST_F(StoryTest, DamagedFilesAreRefused) {
    std::vector<uint8_t> whole = StoryBytes(1, {{"ST_Sleep", "2"}});
    // The sum is 38, with 8 for the letters of ST_Sleep and the last 1 for the text 2. The loop
    // below then cuts the file at each length from 1 to 37.
    EXPECT_EQ(whole.size(), 4 + 4 + 4 + 1 + 4 + 4 + 4 + 8 + 4 + 1u);
    for (size_t size = 1; size < whole.size(); ++size) {
        world.Expect("was cut short");
        stories().ReadStories(ByteSource{{whole.data(), size}}, "half a story");
    }
    world.Expect("have not story id = 1");
    // None of the cut files may have left a story behind, not even one that lacks only its last
    // byte.
    EXPECT_FALSE(stories().StoryPlay(1));
    // An unknown type, a known one in the wrong case and an empty one: names must match exactly.
    // The step is dropped first, and then the story is found to have none.
    for (const char* type : {"ST_Fx_Loop", "st_sleep", ""}) {
        world.Expect("error storynode create");
        world.Expect("has no steps");
        Add(2, {{type}});
    }
    Add(1, {{"ST_Sleep", "0"}});
    world.Expect("two stories have the number 1");
    // The second story is reported, and the number can still be played afterwards.
    Add(1, {{"ST_Sleep", "0"}});
    EXPECT_TRUE(stories().StoryPlay(1));
}

TEST_F(StoryTest, ActorsShareNoName) {
    std::unique_ptr<StoryNode> steps[2];
    for (auto& step : steps)
        step = StoryNode::CreateStoryNode(1, "ST_Model_Create", "Rowan|301|0,0,0|0,0,0|0");
    // The missing model is only reported. The actor is listed all the same, so the name is taken
    // from here on.
    world.Expect("model_301"); // there are no bundles
    steps[0]->Start();
    const XStoryMan* first = XStoryManManager::SP().FindMan("Rowan");
    ASSERT_TRUE(first);
    world.Expect("has a same story man in list : Rowan");
    steps[1]->Start();
    EXPECT_TRUE(steps[1]->IsEnd());
    // The second step must neither replace the actor nor take it away when it ends.
    EXPECT_EQ(XStoryManManager::SP().FindMan("Rowan"), first);
}

} // namespace

} // namespace client

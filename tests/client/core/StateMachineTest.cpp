#include "client/core/StateMachine.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/core/XStateMachince.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;

struct Diary {
    std::string text;
    bool doorsOpen = true;
};

class Room : public XState<Diary> {
public:
    using XState::XState;

    void Enter(Arguments args) override { Note("+" + (args.empty() ? "" : args[0].ToText())); }
    void Exit() override { Note("-"); }
    bool CanEnter() override { return m_Owner.doorsOpen; }
    void rotateTo(Arguments args) override { Note("~"); }

private:
    void Note(const std::string& what) { m_Owner.text += std::to_string(ID) + what + " "; }
};

class XStateMachinceTest : public testing::Test {
protected:
    XStateMachinceTest() {
        XEventManager::SP().AddHandler(
            [this](int e, Arguments) { diary.text += e == EEvent::Move_End ? "end " : "hide "; },
            {EEvent::Move_End, EEvent::ArrowHide});
        machine.RegState(std::make_unique<Room>(1, diary));
        machine.RegState(std::make_unique<Room>(2, diary));
    }
    ~XStateMachinceTest() override {
        XEventManager::SP().ClearHandler(EEvent::Move_End);
        XEventManager::SP().ClearHandler(EEvent::ArrowHide);
    }

    Diary diary;
    XStateMachince machine{std::make_unique<Room>(0, diary)};
};

TEST_F(XStateMachinceTest, SwitchesAndGoesBack) {
    EXPECT_FALSE(machine.TranslateToState(0));
    Value reason = "why";
    EXPECT_TRUE(machine.TranslateToState(1, {&reason, 1}));
    EXPECT_TRUE(machine.TranslateToState(2));
    machine.RevertToPreState();
    machine.RevertToPreState();
    machine.RotateTo(1, {});
    EXPECT_EQ(diary.text, "0+ end 0- 1+why hide 1- 2+ hide 2- 1+ hide 1- 2+ 1~ ");

    diary.doorsOpen = false;
    EXPECT_FALSE(machine.TranslateToState(0));
    EXPECT_EQ(machine.CurrentState().ID, 2);
    EXPECT_EQ(machine.GetPreState()->ID, 1);
}

TEST_F(XStateMachinceTest, WarnsOfDoubleAndUnknownStates) {
    LogNotes log;
    machine.RegState(std::make_unique<Room>(1, diary));
    EXPECT_FALSE(machine.TranslateToState(7));
    EXPECT_THAT(log.All(), ElementsAre("XStateMachine, 重复注册状态 1", "XStateMachine, 切换状态时没有找到目标状态 7"));
}

class Scene : public State {
public:
    Scene(int type, std::string& diary) : State(type), m_diary(diary) {}

    void Start() override {
        State::Start();
        m_diary += std::to_string(getType()) + "start ";
    }
    void Update() override {
        State::Update();
        m_diary += std::to_string(getType()) + "update ";
        m_State = enState::End;
    }
    void End() override {
        State::End();
        m_diary += std::to_string(getType()) + "end ";
    }

private:
    std::string& m_diary;
};

TEST(StateMachine, RunsItsStepsInOrder) {
    std::string diary;
    StateMachine story;
    EXPECT_TRUE(story.RegisterState(std::make_unique<Scene>(5, diary)));
    EXPECT_TRUE(story.RegisterState(std::make_unique<Scene>(3, diary)));
    EXPECT_FALSE(story.RegisterState(std::make_unique<Scene>(5, diary)));
    story.MachineStart();
    for (int i = 0; i < 6; ++i)
        story.Update();
    EXPECT_EQ(diary, "5start 5update 3start 3update 5end 3end ");

    story.MachineStart();
    story.Update();
    story.Update();
    story.DestoryAllState();
    diary.clear();
    story.RegisterState(std::make_unique<Scene>(1, diary));
    story.MachineStart();
    EXPECT_EQ(diary, "1start ") << "a new story begins at its first step";
}

} // namespace

} // namespace client

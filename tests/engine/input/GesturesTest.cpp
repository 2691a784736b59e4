/*
 * Plays made-up finger events into InputEvents and checks which gestures come out of them after a
 * frame step. The fixture listens to all four callback lists and joins the names it hears into one
 * string, which Step hands out and empties. Gestures, input and frames are shared by the whole
 * program, so the destructor puts each of them back.
 */
#include "engine/input/Gestures.h"

#include <gtest/gtest.h>

#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"

namespace engine {

class GesturesTest : public testing::Test {
protected:
    GesturesTest() {
        Gestures::SetEnabled(true);
        Note(Gestures::onSwipe, "swipe");
        Note(Gestures::onSwipeEnd, "end");
        Note(Gestures::onPinchIn, "in");
        Note(Gestures::onPinchOut, "out");
    }

    ~GesturesTest() override {
        // The callbacks hold a pointer to this test, so they have to go before it does.
        for (auto* list : {&Gestures::onSwipe, &Gestures::onSwipeEnd, &Gestures::onPinchIn, &Gestures::onPinchOut})
            list->Clear();
        Gestures::SetEnabled(false);
        Scene::Clear();
        InputEvents::Reset();
        Frame::Reset();
    }

    void Note(CallbackList<void(const Gesture&)>& list, const char* name) {
        list.Add([this, name](const Gesture& gesture) {
            m_heard += std::string(m_heard.empty() ? "" : " ") + name;
            m_last = gesture;
        });
    }

    std::string Step() {
        Frame::Step(0.02);
        return std::exchange(m_heard, {});
    }

    std::string m_heard;
    Gesture m_last;
};

TEST_F(GesturesTest, OneFingerSwipesOnceItHasLeftItsPlace) {
    InputEvents::Press(0, {100, 100});
    EXPECT_EQ(Step(), "");
    InputEvents::Move(0, {105, 100});
    EXPECT_EQ(Step(), "") << "it only trembled";
    InputEvents::Move(0, {130, 100});
    EXPECT_EQ(Step(), "swipe");
    // The movement counts from the last frame, 130 - 105 = 25, and the way from the press, 130 -
    // 100 = 30.
    EXPECT_EQ(m_last.movement, Vector2(25, 0));
    EXPECT_EQ(m_last.way, Vector2(30, 0));
    EXPECT_EQ(Step(), "");
    InputEvents::Release(0);
    EXPECT_EQ(Step(), "end");
    InputEvents::Press(0, {100, 100});
    InputEvents::Release(0);
    EXPECT_EQ(Step(), "") << "a tap is no swipe";
}

TEST_F(GesturesTest, TwoFingersPinch) {
    InputEvents::Press(0, {100, 100});
    InputEvents::Press(1, {200, 100});
    EXPECT_EQ(Step(), "");
    InputEvents::Move(1, {260, 100});
    EXPECT_EQ(Step(), "out");
    EXPECT_EQ(m_last.pinch, 60);
    // The distance grew from 100 to 160, and the position is the middle between the fingers: (100
    // + 260) / 2 = 180.
    EXPECT_EQ(m_last.position, Vector2(180, 100));
    InputEvents::Move(0, {150, 100});
    InputEvents::Move(1, {250, 100});
    EXPECT_EQ(Step(), "in");
    InputEvents::Move(0, {250, 200});
    InputEvents::Move(1, {350, 200});
    // Both moved by 100 in x and y, so their distance is still 100 and there is no pinch.
    EXPECT_EQ(Step(), "") << "both went the same way";
    Gestures::SetEnabled(false);
    InputEvents::Move(1, {900, 200});
    EXPECT_EQ(Step(), "");
}

TEST_F(GesturesTest, TellsWhatWasUnderTheFinger) {
    // A box stands in the middle, and a widget covers the left.
    SceneObject* world = SceneObject::Make("world");
    world->SetTag("MainCamera");
    world->AddComponent<Camera>()->layers = 1;
    SceneObject* box = SceneObject::Make("box");
    box->SetPosition({0, 0, 10});
    box->AddComponent<BoxCollider>();

    // The hook is shared by the program, so the old one is kept and put back at the end.
    auto noWidgets = std::exchange(Gestures::isWidgetAt, [](const Vector2& position) { return position.x < 400; });

    using Found = std::pair<SceneObject*, bool>;
    auto swipeFrom = [this](Vector2 start) {
        InputEvents::Press(0, start);
        // The press gets a frame of its own. The move and the release then share the next one,
        // which has to report both the swipe and its end.
        Step();
        InputEvents::Move(0, start + Vector2(0, 50));
        InputEvents::Release(0);
        EXPECT_EQ(Step(), "swipe end");
        return Found(m_last.object.Get(), m_last.isOnWidget);
    };
    // With no display open the screen is 1280 pixels wide, so this is its middle, where the box
    // stands.
    EXPECT_EQ(swipeFrom({640, 360}), Found(box, false));
    EXPECT_EQ(swipeFrom({280, 360}), Found(nullptr, true));
    EXPECT_EQ(swipeFrom({1200, 100}), Found(nullptr, false));
    Gestures::isWidgetAt = noWidgets;
}

} // namespace engine

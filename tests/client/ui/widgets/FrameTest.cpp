/*
 * Shows, raises, hides, closes and destroys frames and reads from their local z how the stack they
 * share has changed. The fixture sets three frames with panels and colliders on one spot, so that
 * depth alone decides which of them a touch finds. After a destroy the tests step the engine once
 * before they look at what is left. The last test is about a callback that runs once when its
 * object goes.
 */
#include "client/ui/widgets/helpers/XDefaultFrame.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

class FrameTest : public WidgetTest {
protected:
    FrameTest() {
        for (XDefaultFrame*& frame : frames) {
            Sprite* ground = Add("frame", root, 10, 20);
            ground->FitCollider();
            SceneObject* object = &ground->Owner();
            object->AddComponent<engine::Panel>();
            frame = object->AddComponent<XDefaultFrame>();
            // Takes the collider that FitCollider made above, so that call has to come first; Init
            // runs when the frame already has it.
            frame->TabCollider = {object->GetComponent<engine::Collider>()};
            frame->Init();
        }
    }

    // Local z of all frames.
    std::vector<float> Depths() const {
        std::vector<float> depths;
        for (XDefaultFrame* frame : frames)
            depths.push_back(frame->Owner().LocalPosition().z);
        return depths;
    }
    static SceneObject* InFront() {
        Frame::Step(0);
        return WidgetTouches::ObjectAt(ToScreen(10, 20));
    }

    using Floats = std::vector<float>;
    std::array<XDefaultFrame*, 3> frames;
    CleanWorld world;
};

TEST_F(FrameTest, TheOneThatWasBroughtUpLastIsInFront) {
    auto [a, b, c] = frames;
    Vector3 place(0);
    c->afterReposition = [&](const Vector3& position) { place = position; };
    a->Show();
    b->Show();
    c->Show();
    // The first shown frame stands at -200 and each further one 150 nearer: -200 - 150 = -350,
    // then -350 - 150 = -500.
    EXPECT_EQ(Depths(), (Floats{-200, -350, -500}));
    EXPECT_EQ(place, Vector3(10, 20, -500));
    EXPECT_EQ(InFront(), &c->Owner());
    b->Hide();
    EXPECT_EQ(Depths(), (Floats{-200, -350, -350})) << "the gap is closed";
    // Raising a swaps the two that are left: a takes -350 and c drops back to -200.
    a->GetComponent<XTabFrame>()->TgtFrame->Top();
    EXPECT_EQ(a->Owner().LocalPosition().z, -350);
    EXPECT_EQ(c->Owner().LocalPosition().z, -200);
    EXPECT_EQ(InFront(), &a->Owner());
}

TEST_F(FrameTest, ADestroyedFrameLeavesTheStack) {
    auto [a, b, c] = frames;
    a->Show();
    b->Show();
    c->Show();
    b->Owner().Destroy();
    Frame::Step(0);
    EXPECT_EQ(c->Owner().LocalPosition().z, -350);
    // Five calls for two shown frames, so closing must also do no harm when the stack is empty.
    for (int i = 0; i < 5; ++i)
        XDefaultFrame::CloseTopFrame();
    EXPECT_FALSE(a->Owner().IsActive());
    EXPECT_FALSE(c->Owner().IsActive());
}

// A page that nobody has opened yet never runs its frames, so that they hear nothing of their end either.
TEST_F(FrameTest, AFrameOfAHiddenPageLeavesTheStackWithIt) {
    auto [a, b, c] = frames;
    SceneObject* page = Make("page", root);
    page->SetActive(false);
    auto* hidden = Make("frame", page)->AddComponent<XDefaultFrame>();
    a->Show();
    hidden->Show();
    b->Show();
    page->Destroy();
    Frame::Step(0);
    c->Show();
    // Had the destroyed frame kept its place between a and b, c would stand at -650 instead of
    // -500.
    EXPECT_EQ(Depths(), (Floats{-200, -350, -500}));
    for (int i = 0; i < 5; ++i)
        XDefaultFrame::CloseTopFrame();
    EXPECT_FALSE(a->Owner().IsActive());
}

TEST_F(FrameTest, AnObjectTellsThatItGoes) {
    int calls = 0;
    SceneObject* object = Make("object", root);
    object->AddComponent<XDestoryCallBack>()->OnDestoryCallBack = [&] { ++calls; };
    object->Destroy();
    Frame::Step(0);
    EXPECT_EQ(calls, 1);
}

} // namespace client

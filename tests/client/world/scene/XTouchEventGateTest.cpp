#include "client/world/scene/XTouchEventGate.h"

#include "client/toolbox/GlobalData.h"
#include "client/world/scene/XCameraLogic.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/TouchListener.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// Whoever can be touched writes into a common list.
class Thing : public Object, public IBehaviourListener {
    DESCRIBED(Thing, Object)

public:
    void OnTouchDown(const Vector3& point) override { heard += name + " "; }
    void OnCancelSelect() override { heard += "-" + name + " "; }
    Object& ListeningObject() override { return *this; }

    std::string name;
    static inline std::string heard;
};
DESCRIBE(Thing) {}

class XTouchEventGateTest : public WidgetTest {
protected:
    XTouchEventGateTest() {
        Thing::heard.clear();
        auto* camera = SceneObject::Make("world")->AddComponent<Camera>();
        UICamera::All()[0]->layers = 1; // where this test has its widgets
        XCameraLogic::SP().mainCamera = camera;
    }
    // A box of 1 × 1 in front of the camera.
    std::unique_ptr<Thing> Put(const std::string& name, EBehaviourType type, float x, float distance, int layer) {
        auto thing = std::make_unique<Thing>();
        thing->name = name;
        SceneObject* object = SceneObject::Make(name);
        object->SetPosition({x, 0, distance});
        object->SetLayer(layer);
        object->AddComponent<BoxCollider>();
        auto* behaviour = object->AddComponent<XBehaviour>();
        behaviour->BehaType = type;
        behaviour->AddListener(thing.get());
        return thing;
    }
    // Fingers that touch the world at these places, all within a frame.
    static std::string Tap(std::initializer_list<float> places) {
        int finger = 0;
        for (float x : places) {
            InputEvents::Press(finger, XCameraLogic::SP().mainCamera->WorldToScreen({x, 0, 10}));
            InputEvents::Release(finger++);
        }
        Frame::CallAfter(1, Callback<void()>([] { XTouchEventGate::SP().Breathe(); }));
        Frame::Step(0.02);
        return std::exchange(Thing::heard, {});
    }

    CleanWorld world;
};

TEST_F(XTouchEventGateTest, WhatMattersMostTakesTheTap) {
    int entities = Global3dDefine::Layer_GameObject;
    auto road = Put("road", EBehaviourType::e_BehaviourType_Terrain, 0, 9, Global3dDefine::Layer_Decal);
    EXPECT_EQ(Tap({0}), "road ");
    auto drop = Put("drop", EBehaviourType::e_BehaviourType_DropItem, 0, 8, entities);
    drop.reset();
    EXPECT_EQ(Tap({0}), "-road road ") << "nobody hears taps on the drop";
    auto far = Put("far", EBehaviourType::e_BehaviourType_Monster, 0, 10, entities);
    auto near = Put("near", EBehaviourType::e_BehaviourType_Monster, 0, 7, entities);
    EXPECT_EQ(Tap({0}), "-road near ");
    auto person = Put("person", EBehaviourType::e_BehaviourType_Npc, 0, 11, entities);
    EXPECT_EQ(Tap({0}), "-near person ");
    EXPECT_EQ(Tap({0}), "-person person ") << "once more";
    auto house = Put("house", EBehaviourType::e_BehaviourType_MainPlayer, 0, 6, Global3dDefine::Layer_TerrainObject);
    EXPECT_EQ(Tap({3}), "") << "nothing is there, and he stays chosen";
    EXPECT_EQ(Tap({0}), "-person person ") << "houses don't matter";
}

TEST_F(XTouchEventGateTest, EachFingerCountsWhereItStands) {
    auto left = Put("left", EBehaviourType::e_BehaviourType_Npc, -2, 10, Global3dDefine::Layer_GameObject);
    auto right = Put("right", EBehaviourType::e_BehaviourType_Npc, 2, 10, Global3dDefine::Layer_GameObject);
    auto* button = Add("button", root);
    Vector2 onScreen = XCameraLogic::SP().mainCamera->WorldToScreen({-2, 0, 10});
    button->Owner().SetLocalPosition({onScreen.x - 640, onScreen.y - 360, 0});
    button->SetKeepColliderFitted(true);
    // Its window closes in the same frame.
    TouchListener::Of(button->Owner()).onClick.Add([](SceneObject* object) { object->Destroy(); });
    Frame::Step(0.02);
    EXPECT_EQ(Tap({-2, 2}), "right ");
    EXPECT_EQ(Tap({-2}), "-right left ");
    GlobalData::CanMouseDown = false;
    EXPECT_EQ(Tap({2}), "");
    GlobalData::CanMouseDown = true;
}

} // namespace

} // namespace client

#include "engine/objects/SceneObject.h"

#include <gtest/gtest.h>

#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

// Writes down its steps.
class Diary : public Component {
    DESCRIBED(Diary, Component)

public:
    static inline std::string text;
    std::string mark;

    void OnCreate() override { text += mark + "c "; }
    void OnEnable() override { text += mark + "e "; }
    void OnStart() override { text += mark + "s "; }
    void OnFrame() override { text += mark + "f "; }
    void OnDisable() override { text += mark + "d "; }
    void OnDestroy() override { text += mark + "x "; }
};

DESCRIBE(Diary) {
    FIELD(mark);
}

class SceneObjectTest : public testing::Test {
protected:
    SceneObjectTest() { Diary::text.clear(); }
    ~SceneObjectTest() override {
        Scene::Clear();
        Frame::Reset();
    }
};

} // namespace

TEST_F(SceneObjectTest, AComponentLivesInOrder) {
    SceneObject* object = SceneObject::Make("a");
    object->AddComponent<Diary>();
    EXPECT_EQ(Diary::text, "c e ");
    Frame::Step(0.1);
    EXPECT_EQ(Diary::text, "c e s f ");
    object->SetActive(false);
    Frame::Step(0.1);
    object->SetActive(true);
    Frame::Step(0.1);
    object->Destroy();
    EXPECT_EQ(Diary::text, "c e s f d e f ");
    Frame::Step(0.1);
    EXPECT_EQ(Diary::text, "c e s f d e f f d x ");
}

TEST_F(SceneObjectTest, DestroyedObjectsLeaveAtOnceAndStandUntilTheEndOfTheFrame) {
    SceneObject* window = SceneObject::Make("window");
    Ref<SceneObject> button = SceneObject::Make("button", window);
    Ref<SceneObject> moved = SceneObject::Make("moved", window);
    Ref<Diary> diary = button->AddComponent<Diary>();
    Ref<SceneObject> ref = window;
    window->Destroy();
    EXPECT_EQ(SceneObject::FindActive("window"), nullptr);
    ASSERT_TRUE(ref);
    EXPECT_EQ(ref->Find("button"), button.Get());
    moved->SetParentKeepLocal(nullptr);
    Frame::Step(0);
    EXPECT_FALSE(ref);
    EXPECT_FALSE(button);
    EXPECT_FALSE(diary);
    EXPECT_EQ(diary, nullptr);
    ASSERT_TRUE(moved);
    EXPECT_TRUE(moved->IsActiveInTree());
    EXPECT_THROW(diary->mark.clear(), std::logic_error);
}

} // namespace engine

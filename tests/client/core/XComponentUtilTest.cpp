#include "client/core/XComponentUtil.h"

#include <gmock/gmock.h>

#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

class XComponentUtilTest : public testing::Test {
protected:
    ~XComponentUtilTest() override { Scene::Clear(); }

    XComponentUtil util;
    SceneObject* window = SceneObject::Make("window");
    SceneObject* item = SceneObject::Make("item", window);
    SceneObject* inner = SceneObject::Make("count", item);
    SceneObject* outer = SceneObject::Make("count", window);
};

TEST_F(XComponentUtilTest, SearchesAsDeepAsAsked) {
    EXPECT_EQ(XComponentUtil::SearchChild(window, "count", -1), outer) << "one level before the next";
    outer->SetName("other");
    EXPECT_EQ(XComponentUtil::SearchChild(window, "count", 0), nullptr);
    EXPECT_EQ(XComponentUtil::SearchChild(window, "item/count", 0), inner);
    EXPECT_EQ(XComponentUtil::SearchChild(window, "count", 1), inner);
    EXPECT_EQ(XComponentUtil::SearchChild(window, "window", -1), nullptr);
    EXPECT_EQ(util.FindChildObject(window, "window"), window);
    EXPECT_EQ(util.FindChildObject(window, "count"), inner);
    EXPECT_EQ(XComponentUtil::Find(window, ""), nullptr);
    EXPECT_EQ(XComponentUtil::Find(nullptr, "item"), nullptr);
}

TEST_F(XComponentUtilTest, FindsAndAddsOnlyDescribedComponents) {
    const ClassInfo* label = XComponentUtil::GetType("Label");
    Component* added = XComponentUtil::AddComponent(inner, label);
    ASSERT_TRUE(added);
    EXPECT_EQ(XComponentUtil::AddComponent(inner, label), added);
    EXPECT_EQ(XComponentUtil::FindChildComponent<Label>(window, "item/count"), added);
    EXPECT_EQ(XComponentUtil::FindChildComponent(window, "Widget"), added);
    EXPECT_EQ(XComponentUtil::GetType("SceneObject"), nullptr);
    EXPECT_EQ(XComponentUtil::AddComponent(inner, "Assembly", "NoSuchClass"), nullptr);
    item->SetActive(false);
    EXPECT_EQ(XComponentUtil::FindChildComponent(window, "Label"), nullptr);

    static_cast<Label*>(added)->SetText("7");
    Component* copy = XComponentUtil::CopyComponent(added, outer);
    EXPECT_EQ(static_cast<Label*>(copy)->Text(), "7");
    EXPECT_EQ(XComponentUtil::GetComDepth(inner, added),
              "count = Owner().Find(\"window/item/count\")->GetComponent<Label>();");
}

// As windows are filled: its own children come before a namesake deeper in an earlier one.
TEST_F(XComponentUtilTest, AnObjectsOwnChildrenComeFirst) {
    SceneObject* window = SceneObject::Make("window");
    SceneObject* frame = SceneObject::Make("frame", window);
    SceneObject::Make("Label", frame);
    SceneObject* own = SceneObject::Make("Label", window);
    EXPECT_EQ(window->FindBelow("Label"), own);
    EXPECT_EQ(XComponentUtil::SearchChild(window, "Label", -1), own);
}

class Switched : public Component {
    DESCRIBED(Switched, Component)

public:
    void OnEnable() override { ++enabled; }
    void OnFrame() override { ++frames; }
    void Fail() { throw std::runtime_error("no"); }
    int enabled = 0;
    int frames = 0;
};

class Hearing : public Component {
    DESCRIBED(Hearing, Component)

public:
    void Fail() { heard = true; }
    bool heard = false;
};

DESCRIBE(Switched) {
    METHOD(Fail);
}
DESCRIBE(Hearing) {
    METHOD(Fail);
}

TEST_F(XComponentUtilTest, TheCopyOfADisabledComponentRestsUntilItIsSwitchedOn) {
    auto* original = SceneObject::Make("a")->AddComponent<Switched>();
    original->SetEnabled(false);
    auto* copy = static_cast<Switched*>(XComponentUtil::CopyComponent(original, SceneObject::Make("b")));
    Frame::Step(0.1);
    EXPECT_EQ(copy->enabled + copy->frames, 0);
    copy->SetEnabled(true);
    Frame::Step(0.1);
    EXPECT_EQ(copy->frames, 1);
}

TEST_F(XComponentUtilTest, AFailedComponentKeepsNoCallFromTheOthers) {
    SceneObject* object = SceneObject::Make("a");
    object->AddComponent<Switched>();
    auto* other = object->AddComponent<Hearing>();
    object->Call("Fail");
    EXPECT_TRUE(other->heard);
}

} // namespace

} // namespace client

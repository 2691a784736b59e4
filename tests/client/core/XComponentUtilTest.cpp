#include "client/core/XComponentUtil.h"

#include <gmock/gmock.h>

#include "engine/objects/Scene.h"
#include "engine/widgets/Label.h"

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

} // namespace

} // namespace client

#include "engine/objects/LifeCycle.h"
#include "engine/base/Log.h"
#include "tests/engine/objects/Diary.h"

namespace engine {

TEST_F(ObjectsTest, AComponentLivesInOrder) {
    SceneObject* object = SceneObject::Make("a");
    object->AddComponent<Diary>();
    EXPECT_EQ(Diary::Take(), "c e ");
    Frame::Step(0.1);
    EXPECT_EQ(Diary::Take(), "s f l ");
    object->SetActive(false);
    Frame::Step(0.1);
    object->SetActive(true);
    Frame::Step(0.1);
    EXPECT_EQ(Diary::Take(), "d e f l ");
    object->Destroy();
    EXPECT_EQ(Diary::Take(), "");
    Frame::Step(0.1);
    EXPECT_EQ(Diary::Take(), "f l d x ");
}

TEST_F(ObjectsTest, ADisabledComponentIsCreatedAndAnInactiveOneIsNot) {
    SceneObject* object = SceneObject::Make("a");
    object->SetActive(false);
    auto* diary = object->AddComponent<Diary>();
    diary->SetEnabled(false);
    EXPECT_EQ(Diary::Take(), "");
    object->SetActive(true);
    EXPECT_EQ(Diary::Take(), "c ");
    diary->SetEnabled(true);
    EXPECT_EQ(Diary::Take(), "e ");
    object->SetActive(false);
    object->Destroy();
    SceneObject* never = SceneObject::Make("b");
    never->SetActive(false);
    never->AddComponent<Diary>();
    never->Destroy();
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "d x ");
}

TEST_F(ObjectsTest, WhatIsAddedInAStepStartsBeforeItIsDrawn) {
    Diary* a = Write("a");
    a->during['f'] = [a] {
        a->during.clear();
        a->Owner().AddComponent<Diary>()->mark = "b";
    };
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "as af c e bs al bl ");
}

TEST_F(ObjectsTest, StepsMaySwitchEachOtherWithoutOneBeingCalledTwice) {
    Diary* a = Write("a");
    Diary* b = Write("b");
    Diary* c = Write("c");
    Frame::Step(0);
    Diary::Take();
    a->during['f'] = [&] {
        b->SetEnabled(false);
        b->SetEnabled(true);
        c->Owner().Destroy();
    };
    b->during['f'] = [&] {
        a->SetEnabled(false);
        a->SetEnabled(true);
        a->Owner().Destroy();
    };
    a->during['d'] = [&] { b->Owner().Destroy(); };
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "af bd be bf ad ae cf al bl cl cd cx bd bx ad ax ");
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "");
}

TEST_F(ObjectsTest, AFailingStepIsLoggedAndEndsOnlyItself) {
    SetLogToConsole(false);
    std::string logged;
    int hook = AddLogHook([&](std::string_view text, std::string_view, LogKind) { logged += text; });
    Diary* a = Write("a");
    Write("b");
    a->during['f'] = [] { throw std::runtime_error("no luck"); };
    Frame::Step(0);
    Frame::Step(0);
    RemoveLogHook(hook);
    SetLogToConsole(true);
    EXPECT_EQ(Diary::Take(), "as bs af bf al bl af bf al bl ");
    EXPECT_NE(logged.find("no luck"), std::string::npos);
    EXPECT_NE(logged.find("OnFrame of Diary on \"a\""), std::string::npos);
}

TEST_F(ObjectsTest, AComponentCanBeRemovedAtOnce) {
    Ref<Diary> a = Write("a");
    SceneObject& owner = a->Owner();
    a->during['f'] = [&] {
        DestroyNow(*a);
        EXPECT_FALSE(a);
        EXPECT_EQ(owner.GetComponent<Diary>(), nullptr);
    };
    Frame::Step(0);
    EXPECT_EQ(Diary::Take(), "as af ad ax ");
}

TEST_F(ObjectsTest, ASceneLoadKeepsOnlyWhatSurvives) {
    Diary* app = Write("a");
    Scene::SetApplicationObject(&app->Owner());
    app->Owner().SurviveSceneLoads();
    Diary* parent = Write("p");
    Diary* kept = Write("k", &parent->Owner());
    Write("g", &kept->Owner());
    kept->Owner().SurviveSceneLoads();
    Scene::Replace([] { Write("n"); });
    EXPECT_EQ(Diary::Take(), "aL kL gL nL ");
    EXPECT_EQ(kept->Owner().Parent(), nullptr);
    LifeCycle::TellQuit();
    EXPECT_EQ(Diary::Take(), "aQ kQ gQ nQ ");
}

} // namespace engine

#include "client/toolbox/CoroutineManager.h"

#include <gmock/gmock.h>

#include "client/toolbox/AnimationNames.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace client {

namespace {

using testing::HasSubstr;

Routine Count(int& steps) {
    for (;;) {
        ++steps;
        co_await NextFrame();
    }
}

class CoroutineManagerTest : public testing::Test {
protected:
    CoroutineManagerTest() {
        SceneObject* app = SceneObject::Make("LogicApp");
        app->SurviveSceneLoads();
        CoroutineManager::Init(*app->AddComponent<CoroutineBehaviour>());
    }
    ~CoroutineManagerTest() override {
        ask::animationName.AnswerWith(nullptr);
        Scene::Clear();
        Frame::Reset();
    }
};

TEST_F(CoroutineManagerTest, ASceneLoadEndsOnlyThoseOfTheScene) {
    int main = 0, scene = 0, other = 0;
    CoroutineManager::StartCoroutine(Count(main), false, "main");
    CoroutineManager::StartCoroutine(Count(scene), true, "scene");
    CoroutineManager::StartCoroutine(Count(other), true);
    EXPECT_EQ(CoroutineManager::DebugGetCoroutineCount(), 3);
    EXPECT_THAT(CoroutineManager::DumpCoroutines(), HasSubstr(" CoroutineManager: scene\n"));
    EXPECT_EQ(Scene::FindComponents<CoroutineBehaviour>().size(), 2u) << "both of the scene share one host";
    Frame::Step(0.1);

    Scene::Replace([] {});
    Frame::Step(0.1);
    Frame::Step(0.1);
    EXPECT_EQ(main, 4);
    EXPECT_EQ(scene, 2);
    CoroutineManager::StartCoroutine(Count(scene), true);
    EXPECT_EQ(scene, 3);
    CoroutineManager::StopCoroutine("main");
    Frame::Step(0.1);
    EXPECT_EQ(main, 4);
    EXPECT_EQ(scene, 4);
}

TEST_F(CoroutineManagerTest, CallsOnceAfterADelay) {
    int calls = 0;
    CoroutineManager::DelayFunction(0.3f, [&calls] { ++calls; });
    for (int i = 0; i < 2; ++i)
        Frame::Step(0.125);
    EXPECT_EQ(calls, 0);
    for (int i = 0; i < 4; ++i)
        Frame::Step(0.125);
    EXPECT_EQ(calls, 1);
}

TEST_F(CoroutineManagerTest, CallsWhenAnAnimationHasPlayed) {
    ask::animationName.AnswerWith([](EAnimName name) { return std::string(name == EAnimName{1} ? "wave" : "none"); });
    auto* animation = SceneObject::Make()->AddComponent<Animation>();
    ClipState* wave = animation->AddClip(*Clip::Make("wave", 1).release());
    int calls = 0;
    auto call = [&calls] { ++calls; };

    CoroutineManager::PlayAnimEndCallFunction(nullptr, EAnimName{1}, call);
    CoroutineManager::PlayAnimEndCallFunction(animation, EAnimName{2}, call);
    EXPECT_EQ(calls, 2) << "what can't be played counts as played";

    CoroutineManager::PlayAnimEndCallFunction(animation, EAnimName{1}, call);
    for (int i = 0; i < 7; ++i)
        Frame::Step(0.125);
    EXPECT_EQ(calls, 2);
    Frame::Step(0.125);
    EXPECT_EQ(calls, 3);
    EXPECT_FLOAT_EQ(wave->NormalizedTime(), 0.99f);

    CoroutineManager::PlayAnimEndCallFunction(animation, EAnimName{1}, call);
    Frame::Step(0.125);
    animation->Stop();
    Frame::Step(0.125);
    EXPECT_EQ(calls, 4) << "a stopped one has ended too";

    CoroutineManager::PlayAnimEndCallFunction(animation, EAnimName{1}, call);
    animation->Owner().Destroy();
    Frame::Step(0.125);
    Frame::Step(0.125);
    EXPECT_EQ(calls, 5);
}

} // namespace

} // namespace client

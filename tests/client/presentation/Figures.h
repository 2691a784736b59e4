// Models, effects and sounds of the packed game, without the game itself.
#pragma once

#include "client/core/time/TimerManager.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/ThreadPool.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace client {

// What the game's own loop does for the loader.
class LoaderSteps : public Component {
    DESCRIBED(LoaderSteps, Component)

public:
    // Runs in each Frame::Step as long as its object is in the scene. Timers go first, so what
    // they set off is there when the loader updates.
    void OnFrame() override {
        TimerManager::SP().Update(static_cast<float>(Frame::Delta()));
        ResourceManager::Update();
    }
};

inline void LoaderSteps::Describe(ClassBuilder<LoaderSteps>&) {}
inline const KnownClass<LoaderSteps> loaderSteps("LoaderSteps");

class FiguresTest : public testing::Test {
protected:
    FiguresTest() {
        UsePackedGame();
        MobileUtil::SetDataPath({});
        MobileUtil::MyName.clear();
        AssetNodeManager::Init();
        // Must be in the scene before the configuration is asked for, because the frame step below
        // is what carries the loading on.
        SceneObject::Make("LoaderSteps")->AddComponent<LoaderSteps>();
        bool isLoaded = false;
        ResourceManager::LoadConfig([&](bool success) { isLoaded = success; });
        Frame::Step(0);
        EXPECT_TRUE(isLoaded);
    }
    // Nothing is in memory when the next test begins, or on its way there.
    ~FiguresTest() override {
        ResourceManager::SceneClear();
        // A finished job can lead to a next one in the following frame, so waiting for the pool
        // and stepping take turns. LoaderSteps is needed for this, hence Scene::Clear comes
        // afterwards.
        for (int i = 0; i < 10; ++i) {
            ThreadPool::Wait();
            Frame::Step(0);
        }
        Scene::Clear();
        Frame::Step(0);
        // This list outlives the test. Without the reset, the next test would find models in
        // memory, and its checks that one is still loading would fail.
        for (const auto& data : AssetLoader::All()) {
            if (data->Bundle)
                data->Bundle->Unload(true);
            data->Bundle = nullptr;
            data->Loading = AssetLoadingState::ALT_None;
            data->AssetNode.Clear();
        }
        Frame::Step(0);
        MobileUtil::SetDataPath({});
    }

    static constexpr uint32_t warrior = 61001, mage = 61002, sword = 61011, wolf = 404, horse = 511;

    // Returns at once with the model still on its way. Load is the same but steps frames until it
    // stands.
    static Ref<X3dModel> Make(uint32_t id, EBehaviourType type = EBehaviourType::e_BehaviourType_OtherPlayer,
                              int cacheCount = 0) {
        return new X3dModel("figure", id, cacheCount, type);
    }
    static Ref<X3dModel> Load(uint32_t id, EBehaviourType type = EBehaviourType::e_BehaviourType_OtherPlayer,
                              int cacheCount = 0) {
        Ref<X3dModel> model = Make(id, type, cacheCount);
        EXPECT_TRUE(StepUntil([&] { return model->LoadDone; })) << id;
        return model;
    }
    static bool IsNear(const Vector3& a, const Vector3& b) { return glm::distance(a, b) < 1e-3f; }

    // As a member it is set up before the constructor's body and goes after the destructor's, so
    // it surrounds the loading and the clearing.
    CleanWorld world;
};

} // namespace client

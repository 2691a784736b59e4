#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/presentation/assets/X3dModel.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"

namespace client {

namespace {

using enum EBehaviourType;

constexpr int players = 200;
constexpr uint32_t outfits = 10; // bodies with weapons and wings

struct Player {
    Ref<X3dModel> body, weapon, wings;
};

Player Dress(int index) {
    auto outfit = static_cast<uint32_t>(index) % outfits;
    uint32_t job = outfit % 3;
    Player player;
    player.body = new X3dModel("", 61001 + job, 0, e_BehaviourType_OtherPlayer);
    player.weapon = new X3dModel("", 61011 + job + outfit / 3 * 10, 0, e_BehaviourType_Weapon);
    player.wings = new X3dModel("", 640 + outfit % 3, 0, e_BehaviourType_Wing);
    player.body->SetPosition({static_cast<float>(index % 20) - 10, 0, static_cast<float>(index / 20)});
    return player;
}

void HangAll(const Player& player) {
    player.body->Attach3dModel(ESkeleton::eWeapon, player.weapon.Get(), ESkeleton::eMainObject);
    player.body->Attach3dModel(ESkeleton::eWing, player.wings.Get(), ESkeleton::eMainObject);
    for (const Ref<X3dModel>& model : {player.body, player.weapon, player.wings})
        model->PlayAnimation(EAnimName::Run, 1, false);
}

std::vector<Player> MakePlayers() {
    Display::Close(); // an earlier benchmark may have left it: here drawing itself doesn't count
    OpenPackage();
    std::vector<Player> all;
    for (int i = 0; i < players; ++i)
        all.push_back(Dress(i));
    auto isThere = [](const Player& player) {
        return player.body->LoadDone && player.weapon->LoadDone && player.wings->LoadDone;
    };
    LoadUntil([&] { return std::all_of(all.begin(), all.end(), isThere); });
    std::for_each(all.begin(), all.end(), HangAll);
    return all;
}

Camera* MakeCamera(float heading) {
    auto* camera = SceneObject::Make("camera")->AddComponent<Camera>();
    camera->Owner().SetPosition({0, 3, -14});
    camera->Owner().SetEuler({0, heading, 0});
    Frame::Step(0.01);
    return camera;
}

// All that a frame does before the first drawing call, with the players in view (0) or behind the camera (180).
void FrameOf200DressedWalkers(benchmark::State& state) {
    std::vector<Player> all = MakePlayers();
    Camera* camera = MakeCamera(static_cast<float>(state.range(0)));
    for (auto _ : state) {
        Frame::Step(0.016);
        benchmark::DoNotOptimize(Drawing::CallsOf(*camera));
    }
    state.counters["drawing calls"] = static_cast<double>(Drawing::CallsOf(*camera).size());
    Scene::Clear();
}
BENCHMARK(FrameOf200DressedWalkers)->Arg(0)->Arg(180)->Unit(benchmark::kMicrosecond);

// All bundles are loaded already.
void Appear200DressedPlayers(benchmark::State& state) {
    std::vector<Player> all = MakePlayers();
    for (auto _ : state) {
        std::vector<Player> more;
        for (int i = 0; i < players; ++i) {
            more.push_back(Dress(i));
            HangAll(more.back());
        }
        Frame::Step(0.016);
        state.PauseTiming();
        for (const Player& player : more) {
            for (const Ref<X3dModel>& model : {player.wings, player.weapon, player.body})
                model->DestroyObject(true);
        }
        Frame::Step(0);
        state.ResumeTiming();
    }
    Scene::Clear();
}
BENCHMARK(Appear200DressedPlayers)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace client

// What the marks of the guild's hall cost in a frame in which the attributes of a crowd change.
#include "bench/client/features/PlayerBench.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/hall/XGuildHall.h"
#include "client/world/entities/XDynamicAttrMgr.h"

namespace client {

namespace {

constexpr int changes = 1000;

class Crowd : public PlayerBench {
public:
    Crowd() { attributes.Set(EPD::PROP_ACTOR_GUILDEXP, 7); }
    void Change() {
        for (int i = 0; i < changes; ++i)
            SendEvent(EEvent::Main_PropNumber, &attributes);
    }

    XDynamicAttrMgr attributes;
};

} // namespace

// With nobody who listens: what the events cost themselves.
static void ChangesOfACrowd(benchmark::State& state) {
    Crowd crowd;
    for (auto _ : state)
        crowd.Change();
}
BENCHMARK(ChangesOfACrowd)->Unit(benchmark::kMicrosecond);

// Under 20 µs more, with what the mark does once at the end of the frame.
static void ChangesInTheHall(benchmark::State& state) {
    Crowd crowd;
    ResourceManager::LoadTemplate("prefab/prefab_6045", AssetLoadType::ALT_FOREVER);
    XGuildHall hall;
    hall.OnCreate(Copy(*dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject("prefab/prefab_6045")), crowd.root));
    hall.SetShow(true);
    for (auto _ : state) {
        crowd.Change();
        hall.refreshSkillFlag();
        state.PauseTiming();
        Frame::Step(0.03);
        state.ResumeTiming();
    }
    hall.Destroy();
}
BENCHMARK(ChangesInTheHall)->Unit(benchmark::kMicrosecond)->Iterations(300); // frames take long

} // namespace client

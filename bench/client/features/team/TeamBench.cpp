// What the scripts of the team cost, which hear of every change of everybody in sight.
#include "bench/client/features/PlayerBench.h"
#include "client/features/team/XTeamManager.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

// Under 400 µs: nobody of them is in the team.
static void AThousandStrangersChange(benchmark::State& state) {
    PlayerBench game;
    ScriptRuntime scripts({});
    scripts.Run(R"(
        byHandle = {}
        TeamManager = { CSetTeamMateAttrChange = function(handle, _, player)
            local place = byHandle[handle]
            if not place then return end
        end })");
    XPlayer stranger(8);
    std::vector<uint8_t> changes(12);
    for (auto _ : state) {
        for (uint64_t handle = 100; handle < 1100; ++handle)
            XTeamManager::SP().SetTeamMateAttrChange(handle, changes, &stranger);
    }
}
BENCHMARK(AThousandStrangersChange)->Unit(benchmark::kMicrosecond);

} // namespace client

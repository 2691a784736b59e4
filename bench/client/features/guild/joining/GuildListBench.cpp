// What as many guilds as a message can hold cost in the list of all: at first, and when the server sends them anew.
#include <algorithm>

#include "bench/client/features/PlayerBench.h"
#include "client/features/guild/joining/XAddGuild.h"

namespace client {

namespace {

// Measures the guild list's handling of 255 guilds in two situations. ManyGuilds keeps one loaded
// page as a pattern, and Send fills a message and passes it to GuildManager, through which the
// created XAddGuild view hears of it. The first benchmark makes a new view in each round and times
// its creation and its first list. The second keeps one view and times only the repeated messages.
class ManyGuilds : public PlayerBench {
public:
    ManyGuilds() {
        ResourceManager::LoadTemplate("prefab/prefab_6042", AssetLoadType::ALT_FOREVER);
        page = dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject("prefab/prefab_6042"));
    }

    // All but one stand elsewhere each time.
    static void Send(uint32_t turn) {
        // 37 and 255 share no divisor, so all fight powers in a message differ. Guild i = 1 has
        // 37000 in turn 0 and 38000 in turn 1, while the one with 254000 falls to 0.
        constexpr uint32_t count = 255;
        static std::vector<GuildManager::Guild> guilds(count);
        for (uint32_t i = 0; i < count; ++i)
            guilds[i] = {.guildID = i + 1,
                         .rank = i + 1,
                         .memeberNum = 12,
                         .maxMemeberNum = 30,
                         .guildName = "The Lanterns of Ford",
                         .leaderName = "Aelwen",
                         .guildLevel = 3,
                         .fightPower = (i * 37 + turn) % count * 1000,
                         .vip = 3,
                         .touXian = 2};
        GuildManager::SP().GetGuildListResp({.guildInfo = guilds});
    }

    SceneObject* page = nullptr;
};

} // namespace

// Under 3 ms, drawing aside.
static void ListsAllGuilds(benchmark::State& state) {
    ManyGuilds guilds;
    for (auto _ : state) {
        state.PauseTiming();
        SceneObject* object = Copy(*guilds.page, guilds.root);
        XAddGuild view;
        state.ResumeTiming();
        view.OnCreate(object);
        state.PauseTiming();
        Frame::Step(0.03);
        state.ResumeTiming();
        ManyGuilds::Send(0);
        state.PauseTiming();
        // The view goes before the next round copies the page again, so that only one listens to
        // each message.
        view.Destroy();
        Frame::Step(0.03);
        state.ResumeTiming();
    }
}
BENCHMARK(ListsAllGuilds)->Unit(benchmark::kMicrosecond);

// Under 0.5 ms.
static void ListsThemAnew(benchmark::State& state) {
    ManyGuilds guilds;
    XAddGuild view;
    view.OnCreate(Copy(*guilds.page, guilds.root));
    Frame::Step(0.03);
    uint32_t turn = 0;
    for (auto _ : state)
        ManyGuilds::Send(++turn);
    SceneObject* list = guilds.root->Children()[0]->Find("scroll/Grid");
    // Counted after the loop, so that the walk over the rows is not in the measured time.
    state.counters["seen"] = static_cast<double>(
        std::ranges::count_if(list->Children(), [](const SceneObject* row) { return row->IsActive(); }));
}
BENCHMARK(ListsThemAnew)->Unit(benchmark::kMicrosecond);

} // namespace client

// What players have set. Their clients alone know what the numbers mean.
#include <map>

#include "protocol/AutoFight.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

constexpr size_t mostSettings = 64;

struct KeptSettings {
    std::map<int, int> values; // by the numbers of the settings
    static void Describe(engine::ClassBuilder<KeptSettings>& self);
};
DESCRIBE(KeptSettings) {
    FIELD(values);
}

std::map<int, int>& SettingsOf(const Player& player) {
    return player.state->Of<KeptSettings>(player.id).values;
}

const Request<CAutoFightGetAutoFightData> g_ask([](Session& session, const CAutoFightGetAutoFightData&) {
    std::vector<SAutoFightSendAutoFightData::sdata_t> kept;
    for (auto [index, value] : SettingsOf(*session.player))
        kept.push_back({.value = value, .index = index});
    session.Send(SAutoFightSendAutoFightData{.sdata = kept});
});

const Request<CAutoFightSaveAutoFightData> g_save([](Session& session, const CAutoFightSaveAutoFightData& request) {
    std::map<int, int>& kept = SettingsOf(*session.player);
    for (const auto& [value, index] : request.cdata) {
        if (kept.size() < mostSettings || kept.contains(index))
            kept[index] = value;
    }
});

} // namespace

} // namespace sandbox

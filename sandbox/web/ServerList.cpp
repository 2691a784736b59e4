#include "sandbox/web/ServerList.h"

#include <chrono>
#include <string_view>

#include <fmt/format.h>

#include "sandbox/world/GameData.h"

namespace sandbox {

namespace {

struct Listed {
    std::string_view name;
    int status = 0; // 0 lets players in, 2 is not open yet, 3 is under maintenance, others are closed
    std::string_view remark = "";
};

// From the oldest to the newest; the first has the number 1. Clients suggest the last one to newcomers.
constexpr Listed servers[] = {
    {"Amberfield"},      {"Birchwood"},
    {"Coldwater", 1},    {"Dunmoor"},
    {"Eastmere", 3},     {"Foxglen"},
    {"Greywick"},        {"Hollowbrook", 4},
    {"Ironford"},        {"Juniper Hill"},
    {"Kestrel Rock", 3}, {"Larkspur"},
    {"Millstone"},       {"Northgate", 5},
    {"Oakhaven"},        {"Pinecrest"},
    {"Quarry Bank", 1},  {"Ravenscar"},
    {"Silverbrook"},     {"Thornbury"},
    {"Umber Vale", 2},   {"Vesper Isle", 2, "Vesper Isle opens when its bridge is built."},
    {"Willowford"},
};
constexpr int count = std::size(servers);
constexpr int firstComing = 21;
constexpr int recommended[] = {count, 20, 15};
constexpr int platform = 1;

// One server opens each week at ten o'clock.
int64_t OpenTime(int number) {
    using namespace std::chrono;
    auto today = floor<days>(system_clock::now());
    return duration_cast<seconds>((today + weeks(number - firstComing) + days(3) + hours(10)).time_since_epoch())
        .count();
}

// The same platform for each of them.
std::string Platforms(size_t size) {
    return fmt::format("{}", fmt::join(std::vector<int>(size, platform), ","));
}

} // namespace

std::string WriteServerList(int gamePort, const std::vector<int>& homes, int language) {
    constexpr int open = 1, underMaintenance = 4; // how they run
    std::string text = fmt::format("<list><loginserver_list>{}</loginserver_list>"
                                   "<loginserver_list_spid>{}</loginserver_list_spid>"
                                   "<tuijianfu_list>{}</tuijianfu_list><tuijianfu_spid>{}</tuijianfu_spid><servers>",
                                   fmt::join(homes, ","), Platforms(homes.size()), fmt::join(recommended, ","),
                                   Platforms(std::size(recommended)));
    for (int number = 1; number <= count; ++number) {
        const Listed& server = servers[number - 1];
        text += fmt::format("<server><flag>{}</flag><id>{}</id><ip>127.0.0.1</ip><name>{}</name><port>{}</port>"
                            "<text></text><status>{}</status><open_time>{}</open_time><remark>{}</remark>"
                            "<spid>{}</spid><previous_id>{}</previous_id><examine>0</examine></server>",
                            server.status == 3 ? underMaintenance : open, number, server.name, gamePort, server.status,
                            OpenTime(number), GameData::Translated(server.remark, {}, language), platform, number);
    }
    return text + "</servers></list>";
}

} // namespace sandbox

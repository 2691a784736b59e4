// What the typed commands do to the resource server.
#include <stdexcept>

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "sandbox/server/Command.h"
#include "sandbox/web/ResourceServer.h"

namespace sandbox {

namespace {

ResourceServer& Resources() {
    if (!ResourceServer::Current())
        throw std::invalid_argument("no resource server runs here");
    return *ResourceServer::Current();
}

std::string Publish(GameServer&, const Command::Words&) {
    Resources().PublishNext();
    return "published " + Resources().Version().assetVersion;
}

std::string AnnouncePackage(GameServer&, const Command::Words& words) {
    if (words.size() != 1)
        throw std::invalid_argument("which version?");
    Resources().AnnouncePackage(words[0], std::string(5'000'000, 'p'));
    return "";
}

std::string Announce(GameServer&, const Command::Words& words) {
    if (words.empty())
        throw std::invalid_argument("what is new?");
    Resources().Announce(fmt::format("{}", fmt::join(words, " ")));
    return "";
}

template <ResourceServer::Fault fault>
std::string Spoil(GameServer&, const Command::Words& words) {
    if (words.size() != 1)
        throw std::invalid_argument("which file?");
    Resources().Spoil(words[0], fault);
    return "";
}

std::string SlowDown(GameServer&, const Command::Words& words) {
    std::optional<int> rate = words.size() == 1 ? engine::ParseNumber<int>(words[0]) : std::nullopt;
    if (!rate || *rate < 0)
        throw std::invalid_argument("how many bytes a second?");
    Resources().SlowDown(*rate);
    return "";
}

using Fault = ResourceServer::Fault;
const Command g_commands[] = {
    {"publish", "", "bring out the next version of the resources", Publish},
    {"package", "VERSION", "offer a new package of the client", AnnouncePackage},
    {"announce", "WORDS", "tell everybody who signs in from now on", Announce},
    {"damage", "FILE", "send a resource file with a wrong byte", Spoil<Fault::Damage>},
    {"lose", "FILE", "know nothing of a resource file", Spoil<Fault::Lose>},
    {"stall", "FILE", "send half of a resource file and then nothing", Spoil<Fault::Stall>},
    {"mend", "FILE", "send it as it is again", Spoil<Fault::None>},
    {"slow", "BYTES", "send so many bytes a second; 0 is as fast as it goes", SlowDown},
};

} // namespace

} // namespace sandbox

// What the web gate tells whoever is about to sign in, and what clients report to it on their way into the game. All
// name their language.
#include "sandbox/systems/login/Accounts.h"
#include "sandbox/web/GateAnswers.h"
#include "sandbox/web/ResourceServer.h"
#include "sandbox/web/ServerList.h"
#include "sandbox/world/GameData.h"

namespace sandbox {

namespace {

int LanguageOf(const WebServer::Request& request) {
    GameData::LoadTables(); // with the languages; nobody may have signed in yet
    auto header = request.headers.find("accept-language");
    return header == request.headers.end() ? 0 : GameData::LanguageNamed(header->second);
}

const GateAnswer g_servers("/gate/vkrt_serverlist.php", [](GameServer& server, const WebServer::Request& request) {
    const auto& accounts = server.Part<Accounts>();
    std::optional<uint32_t> account = accounts.Find(request.Parameter("account"));
    std::vector<int> homes = account ? accounts.Of(*account).Servers() : std::vector<int>();
    return WebServer::Reply{.body = WriteServerList(server.Port(), homes, LanguageOf(request))};
});

// Clients put a slash behind the gate's folder, which ends with one.
const GateAnswer g_news("/gate//notice.php", [](GameServer&, const WebServer::Request& request) {
    int language = LanguageOf(request);
    Announcements news = ResourceServer::Current()->News();
    return WebServer::Reply{.body = request.Parameter("type") == "ver" ? news.Version(language)
                                                                       : news.WriteBoard(language)};
});

// Whoever comes back asks for no name, so this is how the game hears that he reads another language now.
const GateAnswer g_report("/gate/loginstate.php", [](GameServer& server, const WebServer::Request& request) {
    std::string name = request.Parameter("account");
    if (!ResourceServer::Current()->HasSigned(name, request.Parameter("sign")))
        return WebServer::Reply{.status = 403, .body = "wrong signature"};
    auto& accounts = server.Part<Accounts>();
    std::optional<uint32_t> account = accounts.Find(name);
    int language = LanguageOf(request);
    if (account && language != 0)
        accounts.Of(*account).language = language;
    return WebServer::Reply{.body = "ok"};
});

} // namespace

} // namespace sandbox

// The operator's announcements, which players read before they sign in.
#include "sandbox/web/GateAnswers.h"
#include "sandbox/web/ResourceServer.h"
#include "sandbox/world/GameData.h"

namespace sandbox {

namespace {

// Clients put a slash behind the gate's folder, which ends with one.
const GateAnswer g_news("/gate//notice.php", [](GameServer&, const WebServer::Request& request) {
    GameData::LoadTables(); // with the languages; nobody may have signed in yet
    auto header = request.headers.find("accept-language");
    int language = header == request.headers.end() ? 0 : GameData::LanguageNamed(header->second);
    Announcements news = ResourceServer::Current()->News();
    return WebServer::Reply{.body = request.Parameter("type") == "ver" ? news.Version(language)
                                                                       : news.WriteBoard(language)};
});

} // namespace

} // namespace sandbox

// The operator's announcements, which players read before they sign in.
#include "sandbox/web/GateAnswers.h"
#include "sandbox/web/ResourceServer.h"
#include "sandbox/world/GameData.h"

namespace sandbox {

namespace {

// Clients put a slash behind the gate's folder, which ends with one.
const GateAnswer g_news("/gate//notice.php", [](GameServer&, const WebServer::Request& request) {
    Announcements news = ResourceServer::Current()->News();
    if (request.Parameter("type") == "ver")
        return WebServer::Reply{.body = news.Version()};
    GameData::LoadTables(); // with the languages; nobody may have signed in yet
    auto language = request.headers.find("accept-language");
    return WebServer::Reply{
        .body = news.WriteBoard(language == request.headers.end() ? 0 : GameData::LanguageNamed(language->second))};
});

} // namespace

} // namespace sandbox

#include "sandbox/systems/CommandWords.h"

namespace sandbox {

PlayerCommand::PlayerCommand(const char* name, const char* usage, const char* help, Act act)
    : Command(name, usage, help, [act](GameServer& server, const Words& given) {
          Words words = given;
          Session& session = TakePlayer(server, words);
          return act(session, words);
      }) {}

Session& TakePlayer(GameServer& server, Command::Words& words) {
    for (const auto& session : server.Part<Sessions>().All()) {
        std::string name;
        for (size_t i = 0; i < words.size(); ++i) {
            name += (i > 0 ? " " : "") + words[i];
            if (name == session->player->name) {
                words.erase(words.begin(), words.begin() + static_cast<ptrdiff_t>(i) + 1);
                return *session;
            }
        }
    }
    return LastPlayer(server);
}

Session& LastPlayer(GameServer& server) {
    const auto& sessions = server.Part<Sessions>().All();
    if (sessions.empty())
        throw std::invalid_argument("nobody plays");
    return *sessions.back();
}

} // namespace sandbox

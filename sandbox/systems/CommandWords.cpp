#include "sandbox/systems/CommandWords.h"

namespace sandbox {

Session& TakePlayer(GameServer& server, Command::Words& words) {
    const auto& sessions = server.Part<Sessions>().All();
    if (sessions.empty())
        throw std::invalid_argument("nobody plays");
    for (const auto& session : sessions) {
        std::string name;
        for (size_t i = 0; i < words.size(); ++i) {
            name += (i > 0 ? " " : "") + words[i];
            if (name == session->player->name) {
                words.erase(words.begin(), words.begin() + static_cast<ptrdiff_t>(i) + 1);
                return *session;
            }
        }
    }
    return *sessions.back();
}

} // namespace sandbox

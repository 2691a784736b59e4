#include <stdexcept>

#include "engine/files/Files.h"
#include "sandbox/server/Command.h"
#include "sandbox/server/GameServer.h"

namespace sandbox {

namespace {

std::string Save(GameServer& server, const Command::Words& words) {
    if (words.size() != 1)
        throw std::invalid_argument("into which file?");
    return engine::Files::Write(words[0], server.state.Save()) ? "" : "it can't be written";
}

std::string Load(GameServer& server, const Command::Words& words) {
    if (words.size() != 1)
        throw std::invalid_argument("from which file?");
    std::optional<std::string> text = engine::Files::ReadText(words[0]);
    return text && server.Load(*text) ? "" : "there is no saved game";
}

const Command g_save("save", "FILE", "write down everything that the server remembers", Save);
const Command g_load("load", "FILE", "go on from what was saved; everybody has to sign in again", Load);

} // namespace

} // namespace sandbox

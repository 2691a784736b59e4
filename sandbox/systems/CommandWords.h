// Commands about a player, whichever system has them. Words that name him come first; without them it is about whoever
// signed in last:
//
//     std::string Promote(Session& session, const Command::Words& words) {
//         session.player->Kept().rank = ReadNumber<int>(words, 0);
//         return "";
//     }
//     const PlayerCommand g_rank("rank", "[WHO] RANK", "give a player another rank", Promote);
#pragma once

#include <stdexcept>

#include "engine/base/Numbers.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

struct PlayerCommand : Command {
    // Gets the words behind his name.
    using Act = std::string (*)(Session& session, const Words& words);

    PlayerCommand(const char* name, const char* usage, const char* help, Act act);
};

// Takes the name of whoever is meant out of the words; names may have several.
Session& TakePlayer(GameServer& server, Command::Words& words);
// Whoever signed in last.
Session& LastPlayer(GameServer& server);

template <class Number>
Number ReadNumber(const std::string& word) {
    if (std::optional<Number> number = engine::ParseNumber<Number>(word))
        return *number;
    throw std::invalid_argument(word + " is no number");
}

// The word at that place, which has to be there.
template <class Number>
Number ReadNumber(const Command::Words& words, size_t at) {
    if (at >= words.size())
        throw std::invalid_argument("a number is missing");
    return ReadNumber<Number>(words[at]);
}

} // namespace sandbox

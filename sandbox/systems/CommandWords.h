// The words of commands that are about a player, whichever system has them:
//
//     std::string Promote(GameServer& server, const Command::Words& given) {
//         Command::Words words = given;
//         Session& session = TakePlayer(server, words);
//         int rank = ReadNumber<int>(words, 0);
#pragma once

#include <stdexcept>

#include "engine/base/Numbers.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

// Takes the name of whoever is meant out of the words; names may have several. Without one it is about whoever signed
// in last.
Session& TakePlayer(GameServer& server, Command::Words& words);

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

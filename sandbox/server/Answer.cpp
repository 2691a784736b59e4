/*
 * Keeps one table of answers under the pair of system and subtype, which AddAnswer fills and
 * FindAnswer searches.
 */
#include "sandbox/server/Answer.h"

#include <map>

#include "engine/base/Log.h"

namespace sandbox {

namespace {

std::map<std::pair<uint8_t, uint8_t>, BodyAnswer>& Answers() {
    // Made at the first call, because global Answer objects in other files may register before
    // this file's globals exist.
    static std::map<std::pair<uint8_t, uint8_t>, BodyAnswer> answers;
    return answers;
}

} // namespace

void AddAnswer(const client::MessageId& message, BodyAnswer answer) {
    // emplace keeps the first answer; a second one is dropped.
    if (!Answers().emplace(std::pair(message.systemId, message.subType), std::move(answer)).second)
        engine::LogError("The sandbox has two answers to message {} of system {}", message.subType, message.systemId);
}

const BodyAnswer* FindAnswer(uint8_t systemId, uint8_t subType) {
    auto found = Answers().find({systemId, subType});
    return found == Answers().end() ? nullptr : &found->second;
}

} // namespace sandbox

/*
 * Registers two answers while the program starts; each replies to its visitor at once and
 * remembers nothing between messages.
 */
#include "protocol/Login.h"
#include "engine/objects/Random.h"
#include "sandbox/server/Answer.h"

namespace sandbox {

namespace {

using namespace client;

constexpr std::string_view g_names[] = {"Ada", "Bram", "Cleo", "Dorian", "Edda", "Finn", "Gwen", "Hugo"};

// Every account is welcome, and has no character yet.
const Answer<CLoginCheckPassword> g_checkPassword([](Visitor& visitor, const CLoginCheckPassword&) {
    visitor.Send(SLoginRetActors{.accoundId = 1});
});

const Answer<CLoginRandName> g_randomName([](Visitor& visitor, const CLoginRandName& request) {
    SLoginRetRandName answer;
    answer.sex = request.sex;
    // The range follows the array, so a new name takes part without further change; the sex asked
    // for has no influence.
    answer.name = g_names[engine::Random::Range(0, static_cast<int>(std::size(g_names)))];
    visitor.Send(answer);
});

} // namespace

} // namespace sandbox

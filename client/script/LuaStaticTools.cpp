#include "client/script/Offer.h"

#include <utility>

#include "engine/base/Log.h"

namespace client {

namespace {

template <class Function>
Value AnswerNone(void*, Arguments) {
    // Each Function has its own instance of this template and so its own flag, which limits the
    // message to one per function.
    static bool isTold = false;
    if (!std::exchange(isTold, true))
        LogMessage("Nobody offers scripts LuaStaticTools.{}", Function::name);
    if constexpr (std::is_void_v<typename Function::Result>)
        return {};
    else
        return typename Function::Result();
}

template <class... Function>
void AddStandIns(engine::ClassBuilder<LuaStaticTools>& self, std::type_identity<std::tuple<Function...>>) {
    (self.StandIn(Function::name, AnswerNone<Function>), ...);
}

template <class... Function>
std::vector<ScriptFunction> List(std::type_identity<std::tuple<Function...>>) {
    // Stores the address of IsOffered, not its answer, so offers made after the list was built
    // still show.
    return {{Function::usage, Offer<Function>::IsOffered}...};
}

} // namespace

std::vector<ScriptFunction> AllScriptFunctions() {
    return List(std::type_identity<LuaStaticTools::All>());
}

DESCRIBE(LuaStaticTools) {
    AddStandIns(self, std::type_identity<LuaStaticTools::All>());
}

} // namespace client

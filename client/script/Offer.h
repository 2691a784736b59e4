// How a part of the client gives scripts a function. schema/script/LuaStaticTools.txt names them all, with their
// results; whoever can carry one out offers it from its own folder:
//
//     const Offer<LuaStaticTools::StoryPlay> g_storyPlay([](int id) { return StoryManager::SP().StoryPlay(id); });
//
// Several of one name are chosen by the number and kind of the arguments. What is thrown inside is an error of the
// calling script. What nobody offers answers nil, false, 0 or an empty text, and says so once in the log.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"
#include "script/LuaStaticTools.h"

namespace client {

template <class Function>
class Offer {
public:
    template <class F>
    explicit Offer(F function) {
        using Result = typename Function::Result;
        using Given = decltype(Returned(+function));
        static_assert(std::is_same_v<Result, Given> || (std::is_same_v<Result, Value> && !std::is_void_v<Given>),
                      "the function's result is not the one that schema/script/ names");
        engine::ClassBuilder<LuaStaticTools>().Function(Function::name, function);
        s_isOffered = true;
    }

    static bool IsOffered() { return s_isOffered; }

private:
    template <class R, class... P>
    static R Returned(R (*)(P...));

    static inline constinit bool s_isOffered = false;
};

// All that scripts may call, for tools that look for what is missing.
struct ScriptFunction {
    const char* usage;
    bool (*isOffered)();
};
std::vector<ScriptFunction> AllScriptFunctions();

} // namespace client

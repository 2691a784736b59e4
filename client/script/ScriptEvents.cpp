// Events, questions to the player and log lines that scripts send.
#include "client/core/XEventManager.h"
#include "client/script/Offer.h"
#include "client/script/ScriptType.h"
#include "engine/base/Log.h"

namespace client {

namespace {

std::string_view TypeName(const Value& value) {
    if (value.Is<double>() || value.Is<uint64_t>())
        return "number";
    if (value.Is<std::string>())
        return "string";
    const ClassInfo* info = value.DescribedClass();
    return info ? info->Name() : value.IsNone() ? "none" : "other";
}

// Keeps the low 32 bits of a number, so 4294967297 becomes 1. What doesn't convert to int64_t
// becomes 0.
int32_t ToWhole(const Value& value) {
    // The bits of an id are a number next to 0.
    return value.Is<uint64_t>() ? 0 : static_cast<int32_t>(value.To<int64_t>().value_or(0));
}

void AskPlayer(const std::string& question, const Callback<void(SceneObject*)>& ok,
               const Callback<void(SceneObject*)>& cancel) {
    // An empty callback is sent as none, so the receiver can tell by the argument alone that there
    // is nothing to call. The order is fixed: ok, cancel, question, and a last place left empty.
    SendEvent(EEvent::MessageBox, ok ? Value(ok) : Value(), cancel ? Value(cancel) : Value(), question, Value());
}

const Offer<LuaStaticTools::SendEventForLua> g_sendNumbers([](int32_t event, std::vector<Value> arguments) {
    std::string types;
    for (const Value& argument : arguments)
        types.append(" ").append(TypeName(argument));
    // Logged before the check below, so a call that is refused leaves its line with the types,
    // too.
    LogMessage("A script sends event {} with{}", event, types.empty() ? " nothing" : types);
    for (Value& argument : arguments) {
        // One bad argument throws before anything is sent, so no receiver sees half of the
        // numbers.
        if (!argument.Is<double>() && !argument.Is<uint64_t>())
            throw ValueError("a number is needed, not " + argument.ToText());
        argument = ToWhole(argument);
    }
    XEventManager::SP().SendEvent(event, Arguments(arguments));
});
// The same script function with a text and a callback. The event number is ignored, since
// AskPlayer sends MessageBox in any case.
const Offer<LuaStaticTools::SendEventForLua>
    g_ask([](int32_t, const std::string& question, Callback<void(SceneObject*)> ok) { AskPlayer(question, ok, {}); });
const Offer<LuaStaticTools::SendEventForLuaMessageBox>
    g_askEither([](int32_t, const std::string& question, Callback<void(SceneObject*)> ok,
                   Callback<void(SceneObject*)> cancel) { AskPlayer(question, ok, cancel); });

const Offer<LuaStaticTools::SendEventForLua2> g_sendTyped([](int32_t event, const std::shared_ptr<ScriptTable>& types,
                                                             std::vector<Value> arguments) {
    if (!types)
        throw ValueError("a table of type names is needed");
    std::vector<Value> keys = types->Keys();
    if (keys.size() > arguments.size())
        throw ValueError("there are more types than arguments");
    // Types go with arguments by position in Keys(), not by the key itself. Two types and three
    // arguments leave the third as it came, and so does an empty type name.
    for (size_t i = 0; i < keys.size(); ++i) {
        std::string type = types->Get(keys[i], TypeOf<Value>()).ToText();
        if (!type.empty())
            arguments[i] = ScriptType::Find(type).Convert(arguments[i]);
    }
    XEventManager::SP().SendEvent(event, Arguments(arguments));
});

} // namespace

} // namespace client

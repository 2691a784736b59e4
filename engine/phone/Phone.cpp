/*
 * Passes calls between the client and one replaceable phone side held in a global pointer. Calls
 * outward run at once, on the caller's thread, and a missing side or a standard exception becomes
 * an answer with an error text. Messages back are queued for the main thread, and the target
 * object is looked up by name only when the message is delivered.
 */
#include "engine/phone/Phone.h"

#include "engine/base/Log.h"
#include "engine/base/ThreadPool.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

std::shared_ptr<PhoneSide> g_side;

template <class Call>
PhoneAnswer Guarded(Call&& call) {
    // It may be replaced by what it does.
    std::shared_ptr<PhoneSide> side = g_side;
    if (!side)
        return {.error = "There is no phone side"};
    try {
        return call(*side);
    } catch (const std::exception& error) {
        return {.error = error.what()};
    }
}

void Deliver(const std::string& object, const std::string& method, std::vector<Value> arguments) {
    // The lambda owns its strings and values, since those of the caller may be gone when it runs.
    RunOnMainThread([object, method, arguments = std::move(arguments)]() mutable {
        if (SceneObject* target = SceneObject::FindActive(object))
            target->Call(method, arguments);
        else
            LogWarning("The phone side calls {} of {}, which is not there", method, object);
    });
}

} // namespace

void Phone::SetSide(std::shared_ptr<PhoneSide> side) {
    g_side = std::move(side);
}

bool Phone::HasActivity() {
    return g_side != nullptr;
}

PhoneAnswer Phone::Call(std::string_view method, std::vector<Value> arguments) {
    return Guarded([&](PhoneSide& side) { return side.Call(method, arguments); });
}

PhoneAnswer Phone::CallClass(std::string_view className, std::string_view method, std::vector<Value> arguments) {
    return Guarded([&](PhoneSide& side) { return side.CallClass(className, method, arguments); });
}

void Phone::Tell(std::string object, std::string method, std::string text) {
    Deliver(object, method, {std::move(text)});
}

void Phone::Tell(std::string object, std::string method) {
    // The empty list calls the method without a parameter, which is not the same as telling it an
    // empty text.
    Deliver(object, method, {});
}

} // namespace engine

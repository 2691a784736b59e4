/*
 * Answers phone calls from a table of functions by method name and records each call, answered or
 * not. The constructor fills in answers that read the device profile when they are called, so
 * later changes of the profile show. Exceptions from an answer pass through here; Phone turns them
 * into errors.
 */
#include "engine/phone/ScriptedPhone.h"

#include <utility>

#include <fmt/format.h>

#include "engine/phone/Device.h"

namespace engine {

ScriptedPhone::ScriptedPhone() {
    Answer("hasNotch", [](Arguments) { return Value(TheDevice().notch); });
    Answer("getElectric", [](Arguments) { return Value(TheDevice().battery); });
    Answer("getOSLanguage", [](Arguments) {
        switch (TheDevice().language) {
        case Language::Chinese:
            return Value("zh-Hans-CN");
        case Language::Korean:
            return Value("ko-KR");
        default:
            return Value("en-US");
        }
    });
}

std::vector<ScriptedPhone::Asked> ScriptedPhone::TakeAsked() {
    return std::exchange(m_asked, {});
}

PhoneAnswer ScriptedPhone::Call(std::string_view method, Arguments arguments) {
    return CallClass("", method, arguments);
}

PhoneAnswer ScriptedPhone::CallClass(std::string_view className, std::string_view method, Arguments arguments) {
    // Recorded before the lookup, so that TakeAsked also shows calls that fail.
    m_asked.push_back(
        {std::string(className), std::string(method), std::vector<Value>(arguments.begin(), arguments.end())});
    // The class name plays no part here: one answer serves the activity and every class.
    auto found = m_methods.find(method);
    if (found == m_methods.end())
        return {.error = fmt::format("There is no method {}", method)};
    return {.value = found->second(arguments)};
}

} // namespace engine

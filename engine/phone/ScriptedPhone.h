// A phone side that plays a part: whoever sets it up says what each method answers, and can look at what was asked.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/phone/Phone.h"

namespace engine {

// It answers what the device profile knows by itself: "hasNotch", "getElectric" and "getOSLanguage".
class ScriptedPhone : public PhoneSide {
public:
    struct Asked {
        std::string className; // empty for the activity
        std::string method;
        std::vector<Value> arguments;
    };

    // An exception inside is a failed call. So is a method without an answer.
    using Method = std::function<Value(Arguments arguments)>;

    ScriptedPhone();

    void Answer(const std::string& method, Method answer) { m_methods[method] = std::move(answer); }

    // Since the last call, oldest first.
    std::vector<Asked> TakeAsked();

    PhoneAnswer Call(std::string_view method, Arguments arguments) override;
    PhoneAnswer CallClass(std::string_view className, std::string_view method, Arguments arguments) override;

private:
    std::map<std::string, Method, std::less<>> m_methods;
    std::vector<Asked> m_asked;
};

} // namespace engine

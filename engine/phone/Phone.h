// The phone's own side of the application: the activity with the account, payment and device services behind it. The
// client calls its methods by name; it answers by calling a method of a named scene object.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/description/Value.h"

namespace engine {

// What a call gave. An empty answer and a failure are two things.
struct PhoneAnswer {
    Value value = {};       // none when the method gives nothing
    std::string error = {}; // why the call failed; empty when it did not

    bool Failed() const { return !error.empty(); }
};

// What a platform, a test or the sample game puts in place.
class PhoneSide {
public:
    virtual ~PhoneSide() = default;
    // Of the running activity.
    virtual PhoneAnswer Call(std::string_view method, Arguments arguments) = 0;
    // Of a class, by its full name.
    virtual PhoneAnswer CallClass(std::string_view className, std::string_view method, Arguments arguments) = 0;
};

class Phone {
public:
    // None: the client runs without, and every call fails.
    static void SetSide(std::shared_ptr<PhoneSide> side);
    static bool HasActivity();

    static PhoneAnswer Call(std::string_view method, std::vector<Value> arguments = {});
    static PhoneAnswer CallClass(std::string_view className, std::string_view method,
                                 std::vector<Value> arguments = {});

    // The phone side's way back, from any thread: at the start of the next frame, the components of the active
    // scene object of that name that have the method get it with the text or, the second form, without one.
    static void Tell(std::string object, std::string method, std::string text);
    static void Tell(std::string object, std::string method);
};

} // namespace engine

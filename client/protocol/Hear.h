// What the client does when the server says something, told in the folder of the feature that cares:
//
//     const Hear<SBagAddItem> g_added([](const SBagAddItem& message) { XItemManager::SP().Add(message.item); });
//
// One place hears a message; others learn of it by the events that this one sends.
#pragma once

#include <cstdio>
#include <cstdlib>

namespace client {

template <class Message>
class Hear {
public:
    using Function = void (*)(const Message& message);

    explicit Hear(Function function) {
        if (s_function) { // the program has not begun yet: there is no log and nobody to catch
            std::fprintf(stderr, "Two places hear %s\n", Message::messageId.name);
            std::_Exit(1);
        }
        s_function = function;
    }

    static void Tell(const Message& message) {
        if (s_function)
            s_function(message);
    }

    static bool IsHeard() { return s_function || s_isOverridden; }
    static inline constinit bool s_isOverridden = false; // by the class that handles its system

private:
    static inline constinit Function s_function = nullptr;
};

} // namespace client

// What the client does when the server says something, told in the folder of the feature that cares:
//
//     const Hear<SBagAddItem> g_added([](const SBagAddItem& message) { XItemManager::SP().Add(message.item); });
#pragma once

#include "client/core/Helper.h"

namespace client {

template <class Message>
class Hear {
public:
    using Function = void (*)(const Message& message);

    explicit Hear(Function function) {
        if (s_function)
            Helper::LogErrorFormat("Two places hear {0}", Message::messageId.name);
        s_function = function;
    }

    static void Tell(const Message& message) {
        if (s_function)
            s_function(message);
    }

private:
    static inline constinit Function s_function = nullptr;
};

} // namespace client

// The system's web browser.
#pragma once

#include <functional>
#include <string>

namespace engine {

class Browser {
public:
    // Only http and https: other addresses can start programs. False, with one line in the log, when it is refused.
    static bool Open(const std::string& address);
    static const std::string& LastAddress();

    // Puts the system's browser behind it. Until then nothing shows.
    static void Connect(std::function<void(const std::string& address)> open);
};

} // namespace engine

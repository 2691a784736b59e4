// The system's web browser. Without a window nothing opens.
#pragma once

#include <string>

namespace engine {

class Browser {
public:
    // Only http and https: other addresses can start programs. False, with one line in the log, when it is refused.
    static bool Open(const std::string& address);
    static const std::string& LastAddress();
};

} // namespace engine

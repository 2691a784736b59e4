// The text that players copy and paste. Without a window it stays within the client.
#pragma once

#include <string>

namespace engine {

class Clipboard {
public:
    static void SetText(const std::string& text);
    static std::string Text();
};

} // namespace engine

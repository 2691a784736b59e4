// The text that players copy and paste.
#pragma once

#include <functional>
#include <string>

namespace engine {

class Clipboard {
public:
    static void SetText(const std::string& text);
    static std::string Text();

    // Puts the system's clipboard behind it. Until then the text stays within the client.
    static void Connect(std::function<void(const std::string& text)> write, std::function<std::string()> read);
};

} // namespace engine

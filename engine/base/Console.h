// What is typed into a program that must not wait for it.
#pragma once

#include <optional>
#include <string>

namespace engine {

class Console {
public:
    // The next whole line, or none while there is none.
    static std::optional<std::string> NextLine();

    // Whether no further line will come.
    static bool IsAtEnd();
};

} // namespace engine

// Small values that the client finds again at its next start. They are readable at once and on disk by the end of
// the frame. Main thread only.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class Preferences {
public:
    // The other value when there is none of that name, or one of another kind.
    static int32_t GetInt(std::string_view name, int32_t otherwise = 0);
    static float GetFloat(std::string_view name, float otherwise = 0);
    static std::string GetText(std::string_view name, std::string_view otherwise = {});

    static void SetInt(std::string_view name, int32_t value);
    static void SetFloat(std::string_view name, float value);
    static void SetText(std::string_view name, std::string_view value);

    static bool Has(std::string_view name);
    static void Delete(std::string_view name);
    static void DeleteAll();

    // Writes what has changed now.
    static void Flush();
};

} // namespace engine

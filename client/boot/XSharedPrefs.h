// Stored preferences with 64-bit numbers and a way to have them on disk at once.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/base/Numbers.h"
#include "engine/phone/Preferences.h"

namespace client {

class XSharedPrefs {
public:
    static int32_t GetInt(std::string_view key, int32_t defaultValue = 0) {
        return Preferences::GetInt(key, defaultValue);
    }
    static float GetFloat(std::string_view key, float defaultValue = 0) {
        return Preferences::GetFloat(key, defaultValue);
    }
    static std::string GetString(std::string_view key, std::string_view defaultValue = {}) {
        return Preferences::GetText(key, defaultValue);
    }
    // Kept as a decimal text; the default when it doesn't read as a number.
    static int64_t GetLong(std::string_view key, int64_t defaultValue = 0) {
        return ParseNumber<int64_t>(Preferences::GetText(key)).value_or(defaultValue);
    }

    static void SetInt(std::string_view key, int32_t value) { Preferences::SetInt(key, value); }
    static void SetFloat(std::string_view key, float value) { Preferences::SetFloat(key, value); }
    static void SetString(std::string_view key, std::string_view value) { Preferences::SetText(key, value); }
    static void SetLong(std::string_view key, int64_t value) { Preferences::SetText(key, std::to_string(value)); }

    static void SaveInt(std::string_view key, int32_t value) { SetInt(key, value), Save(); }
    static void SaveFloat(std::string_view key, float value) { SetFloat(key, value), Save(); }
    static void SaveString(std::string_view key, std::string_view value) { SetString(key, value), Save(); }
    static void SaveLong(std::string_view key, int64_t value) { SetLong(key, value), Save(); }
    static void Save() { Preferences::Flush(); }

    static bool HasKey(std::string_view key) { return Preferences::Has(key); }
    static void DeleteKey(std::string_view key) { Preferences::Delete(key); }
    static void DeleteAll() { Preferences::DeleteAll(); }
};

} // namespace client

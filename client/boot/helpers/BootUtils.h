// Small tools around the start of the client, each on its own.
#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"

namespace client {

// A version of four numbers, such as 1.0.12.231.
struct VersionString {
    int BigVersion = 0;
    int MiddleVersion = 0;
    int SmallVersion = 0;
    int ResVersion = 0;

    // Throws std::invalid_argument when there are fewer numbers; more are only logged.
    static VersionString CreateVersion(std::string_view verStr);
};

class LCryptographHelper {
public:
    using Bytes = std::vector<uint8_t>;

    // AES in CBC mode with PKCS#7 padding. None for a key, vector or data that doesn't fit.
    static std::optional<Bytes> Encrypt(std::span<const uint8_t> PlainBytes, std::string_view Key, std::string_view IV);
    static std::optional<Bytes> Decrypt(std::span<const uint8_t> encryptedBytes, std::string_view Key,
                                        std::string_view IV);
    // Each byte of the digest without a leading zero, so 16 to 32 characters.
    static std::string Md5String(std::string_view source);
    static std::string Md5Bytes(std::span<const uint8_t> inputs);
    static std::string Md5BytesTo32(std::span<const uint8_t> inputs);
    // Base64 without `=` and with `-` for `/`. It hides nothing, and the key is not used.
    static std::string CrypfString(std::string_view source, std::string_view key);
};

class MachineInfo {
public:
    // By graphics memory and shader level.
    static void AutoChooseQualityLevel();
    static std::string DumpSystemInfo();
};

// Collects errors that it is told of as a hook of the engine's log.
class MyExpception {
public:
    static inline std::function<void(const std::string&)> NewErrorEvent;

    static void OnLogCallback(std::string_view condition, std::string_view stackTrace, LogKind type);
    static const std::vector<std::string>& GetErrorList() { return s_errList; }
    static bool HasError() { return !s_errList.empty(); }
    // Of the call stack of the caller.
    static std::string GetFramesDesc(int start, int count);

private:
    static inline std::vector<std::string> s_errList;
};

class BytesHelper {
public:
    // Little-endian, in the value's own width. Throws std::out_of_range where it doesn't fit.
    template <class T>
    static void MoveToBytes(std::span<uint8_t> bytes, int p, T v) {
        if (p < 0 || static_cast<size_t>(p) + sizeof(T) > bytes.size())
            throw std::out_of_range("the value doesn't fit into the bytes");
        std::memcpy(bytes.data() + p, &v, sizeof(T));
    }
};

} // namespace client

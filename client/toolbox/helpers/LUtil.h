// Older helpers for times, colours and data that was encrypted with them.
#pragma once

#include <cstdint>
#include <exception>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/time/DateTime.h"

namespace client {

class LUtil {
public:
    static std::string FormatException(const std::exception& e);

    // AES with 256 bits. Keys and vectors are filled up with blanks, so a short one protects little: only for data that
    // exists. None when something is wrong.
    static std::optional<std::vector<uint8_t>> AESEncrypt(std::span<const uint8_t> Data, std::string_view Key,
                                                          std::string_view Vector);
    static std::optional<std::vector<uint8_t>> AESDecrypt(std::span<const uint8_t> Data, std::string_view Key,
                                                          std::string_view Vector);

    static constexpr bool Windows = true;
    static constexpr bool OSX = false;
    static constexpr bool iPhone = false;
    static constexpr bool Android = true;

    // Since 1970 in UTC, in seconds or in milliseconds.
    static int64_t GetTimeStamp(bool bflag);
    static std::string NormalizeTimpstamp0(int64_t timpStamp); // the local date
    std::string GetSecondString(int second) const;             // 01:02:05
    static DateTime ConvertIntDateTime(double d) { return DateTime::FromUnixTime(d); }
    static double ConvertDateTimeInt(const DateTime& time) { return time.UnixTime(); }
    // Seconds since 1970 began on the clock that shows the time, and back.
    static int64_t DateTimeToUnixTimestamp(const DateTime& time);
    static DateTime UnixTimestampToDateTime(const DateTime& target, int64_t timestamp);

    // "#FF8000" or "f80"; white for any other length.
    static Color StringToColor(std::string_view color);
    static std::vector<int> ints(int i) { return {i}; }
};

} // namespace client

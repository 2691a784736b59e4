/*
 * Converts between times, texts, colours and encrypted bytes. The methods keep nothing between
 * calls: each works from its arguments, and only GetTimeStamp also reads the clock. Both AES
 * methods bring key and vector to fixed sizes through the same helper, so the same texts that
 * encrypted data also decrypt it.
 */
#include "client/toolbox/helpers/LUtil.h"

#include <charconv>
#include <cmath>

#include "client/toolbox/XUtil.h"
#include "engine/base/Clock.h"
#include "engine/base/Unicode.h"
#include "engine/data/Cipher.h"

namespace client {

namespace {

// Gives exactly size bytes, by padding or by cutting: with a size of 4, "ab" gets two blanks and
// "abcdef" becomes "abcd". What lies beyond the size has no effect on the result.
std::string FilledUp(std::string_view text, size_t size) {
    std::string result(text);
    result.resize(std::max(size, result.size()), ' ');
    return result.substr(0, size);
}

} // namespace

std::string LUtil::FormatException(const std::exception& e) {
    return XUtil::FormatException(e);
}

std::optional<std::vector<uint8_t>> LUtil::AESEncrypt(std::span<const uint8_t> Data, std::string_view Key,
                                                      std::string_view Vector) {
    return EncryptAes(Data, FilledUp(Key, 32), FilledUp(Vector, 16));
}

std::optional<std::vector<uint8_t>> LUtil::AESDecrypt(std::span<const uint8_t> Data, std::string_view Key,
                                                      std::string_view Vector) {
    return DecryptAes(Data, FilledUp(Key, 32), FilledUp(Vector, 16));
}

// True asks for seconds, false for milliseconds, both rounded to the nearest whole: 1.5 seconds
// give 2 or 1500.
int64_t LUtil::GetTimeStamp(bool bflag) {
    double seconds = DateTime::Now().UnixTime();
    return std::llround(bflag ? seconds : seconds * 1000);
}

std::string LUtil::NormalizeTimpstamp0(int64_t timpStamp) {
    return DateTime::FromUnixTime(static_cast<double>(timpStamp)).ToText("yyyy-MM-dd");
}

// Hours aren't wrapped into days, so 90000 seconds give 25:00:00.
std::string LUtil::GetSecondString(int second) const {
    return FormatText("{0:D2}:{1:D2}:{2:D2}", second / 3600, second % 3600 / 60, second % 60);
}

// Adding the offset turns UTC into what the clock shows: 01:00 on the first day of 1970, one hour
// ahead of UTC, gives 3600 and not 0.
int64_t LUtil::DateTimeToUnixTimestamp(const DateTime& time) {
    return std::llround(time.UnixTime()) + time.OffsetMinutes() * 60;
}

// The target lends only its offset from UTC; its date and time aren't read.
DateTime LUtil::UnixTimestampToDateTime(const DateTime& target, int64_t timestamp) {
    return DateTime(1970, 1, 1, 0, 0, 0, target.OffsetMinutes()).AddSeconds(static_cast<double>(timestamp));
}

Color LUtil::StringToColor(std::string_view color) {
    // Without any character but '#' the search finds nothing, and the minimum turns that into an
    // empty rest instead of a position out of range.
    std::string digits = Lowered(color.substr(std::min(color.find_first_not_of('#'), color.size())));
    std::erase_if(digits, [](char c) { return c >= 'g' && c <= 'z'; });
    bool isNumber = std::ranges::all_of(digits, [](unsigned char c) { return std::isxdigit(c); });
    if (!isNumber || (digits.size() != 6 && digits.size() != 3))
        return {};
    size_t width = digits.size() / 3;
    float components[3];
    for (size_t i = 0; i < 3; ++i) {
        int number = 0;
        std::from_chars(&digits[i * width], &digits[i * width] + width, number, 16);
        // A single digit stands for itself twice, hence times 17: "f80" gives 255, 136 and 0, just
        // as "ff8800" does.
        components[i] = static_cast<float>(width == 1 ? number * 17 : number) / 255;
    }
    return {components[0], components[1], components[2], 1};
}

} // namespace client

/*
 * Turns text into numbers, truth values and vectors, and puts a fixed value in place of what
 * cannot be parsed: -1, 0, false or the zero vector. The parsers of single values log bad text but
 * pass over an empty one silently. A result of -1 can therefore be a real number or a failure.
 */
#include "client/core/text/LogicHelper.h"

#include <optional>

#include "client/core/Helper.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

std::string Complaint(std::string_view text) {
    return "\"" + std::string(text) + "\" is not in the right format";
}

} // namespace

int LogicHelper::StringToInt(std::string_view str) {
    std::optional<int> number = ParseNumber<int>(str);
    if (!number && !str.empty())
        Helper::LogError("string to int error:" + Complaint(str));
    return number.value_or(-1);
}

float LogicHelper::StringToFloat(std::string_view str) {
    std::optional<float> number = ParseNumber<float>(str);
    if (!number && !str.empty())
        Helper::LogError(Complaint(str));
    return number.value_or(0.0f);
}

bool LogicHelper::StringToBool(std::string_view str) {
    std::optional<bool> value = ParseBool(str);
    if (!value && !str.empty())
        Helper::LogError("string to bool error:" + Complaint(str));
    return value.value_or(false);
}

Vector3 LogicHelper::StringToVector3(std::string_view str) {
    size_t first = str.find(','), last = str.rfind(',');
    // Without a comma both searches give npos, with one the same place; the second test rejects a
    // third comma. A wrong count gives zero without a log entry, unlike bad numbers below.
    if (first == last || str.find(',', first + 1) != last)
        return Vector3(0);
    std::optional<float> x = ParseNumber<float>(str.substr(0, first));
    // In "1,22,3" the commas are at 1 and 4, so the middle part starts at 2 and has 2 characters.
    std::optional<float> y = ParseNumber<float>(str.substr(first + 1, last - first - 1));
    std::optional<float> z = ParseNumber<float>(str.substr(last + 1));
    if (x && y && z)
        return {*x, *y, *z};
    Helper::LogError(Complaint(str));
    return Vector3(0);
}

std::string LogicHelper::Vector3ToString(const Vector3& vector) {
    return FormatText("{0},{1},{2}", vector.x, vector.y, vector.z);
}

int LogicHelper::StringOfIndex(std::string_view str, char par) {
    size_t separator = str.find(par);
    // With '_' as the separator, "a_12" gives 12, while "a12" and "a_1_2" give -1. Nothing behind
    // the separator gives -1 too, through StringToInt and without a log entry.
    bool isOnly = separator != std::string_view::npos && str.find(par, separator + 1) == std::string_view::npos;
    return isOnly ? StringToInt(str.substr(separator + 1)) : -1;
}

} // namespace client

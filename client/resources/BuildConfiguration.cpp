/*
 * Parses NAME=VALUE text into a map and lays the values given to Replace over it. That happens in
 * the constructor, so a later Replace doesn't reach objects that already exist.
 */
#include "client/resources/BuildConfiguration.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"

namespace client {

namespace {

std::map<std::string, std::string>& Replaced() {
    static std::map<std::string, std::string> values;
    return values;
}

} // namespace

BuildConfiguration::BuildConfiguration(std::string_view text) {
    std::string dense(text);
    // Blanks go before the split, also inside values: "A = b c" is stored as A with "bc".
    std::erase_if(dense, [](char c) { return c == '\r' || c == ' '; });
    for (std::string_view line : SplitAt(dense, "\n")) {
        if (std::vector<std::string_view> parts = SplitAt(line, "="); parts.size() == 2)
            m_values[std::string(parts[0])] = parts[1];
    }
    for (const auto& [name, value] : Replaced())
        m_values[name] = value;
}

std::optional<std::string> BuildConfiguration::Find(const std::string& name) const {
    auto found = m_values.find(name);
    return found == m_values.end() ? std::nullopt : std::optional(found->second);
}

int64_t BuildConfiguration::Number(const std::string& name, int64_t otherwise) const {
    std::optional<std::string> text = Find(name);
    if (!text)
        return otherwise;
    // A missing name gives `otherwise` silently; only text that doesn't parse is logged.
    std::optional<int64_t> number = ParseNumber<int64_t>(*text);
    if (!number)
        Helper::LogErrorFormat("error:{0} is no number: {1}", name, *text);
    return number.value_or(otherwise);
}

std::string BuildConfiguration::Gate() const {
    std::string address = Text("PLATFORM_AUTH_URL");
    size_t slash = address.rfind('/');
    // "host/auth/login" gives "host/auth/". Without a slash, or with one only at the very start,
    // the result is empty.
    return slash == std::string::npos || slash == 0 ? "" : address.substr(0, slash + 1);
}

void BuildConfiguration::Replace(std::string name, std::string value) {
    Replaced()[std::move(name)] = std::move(value);
}

} // namespace client

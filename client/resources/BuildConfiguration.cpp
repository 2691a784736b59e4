#include "client/resources/BuildConfiguration.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

std::map<std::string, std::string>& Replaced() {
    static std::map<std::string, std::string> values;
    return values;
}

} // namespace

BuildConfiguration::BuildConfiguration(std::string_view text) {
    std::string dense(text);
    std::erase_if(dense, [](char c) { return c == '\r' || c == ' '; });
    std::string_view rest = dense;
    while (!rest.empty()) {
        std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        size_t equals = line.find('=');
        if (equals != std::string_view::npos && line.find('=', equals + 1) == std::string_view::npos)
            m_values[std::string(line.substr(0, equals))] = line.substr(equals + 1);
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
    std::optional<int64_t> number = ParseNumber<int64_t>(*text);
    if (!number)
        Helper::LogErrorFormat("error:{0} is no number: {1}", name, *text);
    return number.value_or(otherwise);
}

void BuildConfiguration::Replace(std::string name, std::string value) {
    Replaced()[std::move(name)] = std::move(value);
}

} // namespace client

// "developer_config.properties", the settings that each build of the client brings along: lines of NAME=VALUE. Blanks
// count nowhere, a line with two "=" is none, and of two with one name the later holds.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"

namespace client {

class BuildConfiguration {
public:
    static constexpr const char* fileName = "developer_config.properties";

    // Without a text, only what Replace has brought.
    explicit BuildConfiguration(std::string_view text = {});

    // None when it is not there.
    std::optional<std::string> Find(const std::string& name) const;
    std::string Text(const std::string& name) const { return Find(name).value_or(""); }
    // With an error line, `otherwise` for what is no number.
    int64_t Number(const std::string& name, int64_t otherwise) const;

    // The folder of the publisher's web gate, with a slash at its end; empty when PLATFORM_AUTH_URL names none.
    std::string Gate() const;

    // For this run, instead of what the file says; without a value it stands there as empty.
    static void Replace(std::string name, std::string value);

private:
    std::map<std::string, std::string> m_values;
};

} // namespace client

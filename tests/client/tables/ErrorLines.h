#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace client::test {

// Collects error lines instead of showing them, as long as it lives.
class ErrorLines {
public:
    ErrorLines() {
        engine::SetLogToConsole(false);
        m_hook = engine::AddLogHook([this](std::string_view text, std::string_view, engine::LogKind kind) {
            if (kind == engine::LogKind::Error)
                m_lines.emplace_back(text);
        });
    }
    ~ErrorLines() {
        engine::RemoveLogHook(m_hook);
        engine::SetLogToConsole(true);
    }

    // Those since the last call.
    std::vector<std::string> Take() { return std::exchange(m_lines, {}); }

private:
    int m_hook;
    std::vector<std::string> m_lines;
};

} // namespace client::test

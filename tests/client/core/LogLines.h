// Hears what is written to the engine log as long as it lives.
#pragma once

#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace client {

class LogLines {
public:
    LogLines()
        : m_hook(engine::AddLogHook([this](std::string_view text, std::string_view, engine::LogKind kind) {
              std::lock_guard lock(m_mutex);
              m_all.emplace_back(text);
              m_errors += kind == engine::LogKind::Error || kind == engine::LogKind::Exception;
          })) {}
    ~LogLines() { engine::RemoveLogHook(m_hook); }

    std::vector<std::string> All() const {
        std::lock_guard lock(m_mutex);
        return m_all;
    }
    // How often exactly this line has come.
    int64_t Count(std::string_view line) const {
        std::lock_guard lock(m_mutex);
        return std::count(m_all.begin(), m_all.end(), line);
    }
    int Errors() const {
        std::lock_guard lock(m_mutex);
        return m_errors;
    }
    void Clear() {
        std::lock_guard lock(m_mutex);
        m_all.clear();
        m_errors = 0;
    }

private:
    mutable std::mutex m_mutex; // lines come from any thread
    std::vector<std::string> m_all;
    int m_errors = 0;
    int m_hook; // the last member: from then on lines arrive
};

} // namespace client

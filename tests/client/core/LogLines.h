// Hears what is written to the engine log as long as it lives.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace client {

class LogLines {
public:
    LogLines()
        : m_hook(engine::AddLogHook([this](std::string_view text, std::string_view, engine::LogKind kind) {
              all.emplace_back(text);
              errors += kind == engine::LogKind::Error || kind == engine::LogKind::Exception;
          })) {}
    ~LogLines() { engine::RemoveLogHook(m_hook); }

    std::vector<std::string> all;
    int errors = 0;

private:
    int m_hook;
};

} // namespace client

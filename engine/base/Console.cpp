#include "engine/base/Console.h"

#include <deque>
#include <iostream>
#include <mutex>
#include <thread>

namespace engine {

namespace {

// Reading can't be interrupted, so the thread that does it is left to itself when the program ends.
class Reader {
public:
    Reader() {
        std::thread([this] {
            for (std::string line; std::getline(std::cin, line);) {
                std::lock_guard guard(m_lock);
                m_lines.push_back(line);
            }
            std::lock_guard guard(m_lock);
            m_isAtEnd = true;
        }).detach();
    }

    std::optional<std::string> NextLine() {
        std::lock_guard guard(m_lock);
        if (m_lines.empty())
            return std::nullopt;
        std::string line = std::move(m_lines.front());
        m_lines.pop_front();
        return line;
    }

    bool IsAtEnd() {
        std::lock_guard guard(m_lock);
        return m_isAtEnd && m_lines.empty();
    }

private:
    std::mutex m_lock;
    std::deque<std::string> m_lines;
    bool m_isAtEnd = false;
};

Reader& TheReader() {
    static auto* reader = new Reader;
    return *reader;
}

} // namespace

std::optional<std::string> Console::NextLine() {
    return TheReader().NextLine();
}

bool Console::IsAtEnd() {
    return TheReader().IsAtEnd();
}

} // namespace engine

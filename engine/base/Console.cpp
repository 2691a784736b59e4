#include "engine/base/Console.h"

#include <deque>
#include <mutex>
#include <string_view>
#include <thread>
#include <utility>

#include <unistd.h>

namespace engine {

namespace {

// Reading can't be interrupted, so the thread that does it is left to itself when the program ends. It keeps away from
// std::cin, whose lock it would hold while exit() waits for that.
class Reader {
public:
    Reader() {
        std::thread([this] {
            std::string line;
            char room[4096];
            for (ssize_t size; (size = read(STDIN_FILENO, room, sizeof(room))) > 0;) {
                std::lock_guard guard(m_lock);
                for (char letter : std::string_view(room, static_cast<size_t>(size))) {
                    if (letter == '\n')
                        m_lines.push_back(std::exchange(line, {}));
                    else
                        line += letter;
                }
            }
            std::lock_guard guard(m_lock);
            if (!line.empty())
                m_lines.push_back(line);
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

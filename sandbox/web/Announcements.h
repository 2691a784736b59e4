// The operator's announcements, as the web gate hands them out.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace sandbox {

class Announcements {
public:
    Announcements();
    // Clients that see it for the first time open it by themselves.
    void Add(std::string text);

    // Clients keep the board until its version changes, so each language has versions of its own.
    std::string Version(int language) const;
    std::string WriteBoard(int language) const; // the newest first

private:
    struct Notice {
        std::string label, title, content;
        int64_t date = 0; // 0 never opens by itself
    };
    std::vector<Notice> m_notices; // the oldest first
};

} // namespace sandbox

// A notebook of the log: what any thread has written to it since the notebook was opened.
//
//     LogNotes log;
//     …
//     EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("no such slot"))) << log;
#pragma once

#include <algorithm>
#include <memory>
#include <mutex>
#include <ostream>
#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace engine {

class LogNotes {
public:
    enum Console { Loud, Quiet }; // quiet, the lines stand nowhere but here

    explicit LogNotes(Console console = Loud) : m_console(console) {
        if (m_console == Quiet)
            SetLogToConsole(false);
        // A thread that still logs when the test has ended writes into notes that nobody reads any more.
        m_hook = AddLogHook([notes = m_notes](std::string_view text, std::string_view, LogKind kind) {
            std::lock_guard lock(notes->mutex);
            notes->lines.push_back({kind, std::string(text)});
        });
    }
    ~LogNotes() {
        RemoveLogHook(m_hook);
        if (m_console == Quiet)
            SetLogToConsole(true);
    }
    LogNotes(const LogNotes&) = delete;
    LogNotes& operator=(const LogNotes&) = delete;

    std::vector<std::string> All() const {
        return Lines([](LogKind) { return true; });
    }
    // All but plain messages.
    std::vector<std::string> Complaints() const {
        return Lines([](LogKind kind) { return kind != LogKind::Message; });
    }
    // Exceptions and failed assertions are errors, too.
    std::vector<std::string> Errors() const {
        return Lines([](LogKind kind) { return kind != LogKind::Message && kind != LogKind::Warning; });
    }

    // In how many lines these words stand, of whatever kind.
    long Count(std::string_view words) const {
        return std::ranges::count_if(All(), [=](const std::string& line) { return line.find(words) != line.npos; });
    }
    bool Has(std::string_view words) const { return Count(words) > 0; }

    void Clear() {
        std::lock_guard lock(m_notes->mutex);
        m_notes->lines.clear();
    }

    friend std::ostream& operator<<(std::ostream& out, const LogNotes& log) {
        for (const std::string& line : log.All())
            out << line << "\n";
        return out;
    }

private:
    struct Line {
        LogKind kind;
        std::string text;
    };
    struct Notes {
        std::mutex mutex;
        std::vector<Line> lines;
    };

    std::vector<std::string> Lines(bool (*isMeant)(LogKind kind)) const {
        std::lock_guard lock(m_notes->mutex);
        std::vector<std::string> texts;
        for (const Line& line : m_notes->lines) {
            if (isMeant(line.kind))
                texts.push_back(line.text);
        }
        return texts;
    }

    Console m_console;
    std::shared_ptr<Notes> m_notes = std::make_shared<Notes>();
    int m_hook;
};

} // namespace engine

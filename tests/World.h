// A clean world for a test: an empty scene, the first frame, clocks that stand still but for the frames, empty folders,
// no manager and no answer that an earlier test has left. An error in the log that nobody expected fails the test.
//
//     class BagTest : public testing::Test {
//     protected:
//         World world;
//     };
#pragma once

#include <chrono>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include <gtest/gtest.h>

#include "client/core/Question.h"
#include "client/core/Singleton.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "tests/engine/files/TemporaryFolders.h"

namespace client {

class World {
public:
    World() : m_answers(QuestionBase::Answered()) {
        Clock::Freeze();
        m_hook = AddLogHook([this](std::string_view text, std::string_view, LogKind kind) { Note(text, kind); });
    }
    World(const World&) = delete;
    World& operator=(const World&) = delete;
    ~World() {
        End();
        RemoveLogHook(m_hook);
        Clock::Reset();
        for (const std::string& line : m_errors)
            ADD_FAILURE() << "an error that the test did not expect: " << line;
        for (const std::string& part : m_expected)
            ADD_FAILURE() << "an expected error did not come: " << part;
    }

    // Steps frames until it holds, and gives workers time in between. False when it never does.
    static bool Until(const std::function<bool()>& condition) {
        for (int i = 0; i < 2000; ++i) {
            if (condition())
                return true;
            Frame::Step(1.0 / 30);
            std::this_thread::sleep_for(std::chrono::milliseconds(i < 100 ? 1 : 5));
        }
        return false;
    }

    // As when the program ends. The folders stay, so that a test can begin again.
    void End() {
        Scene::Clear();
        Managers::DestroyAll();
        QuestionBase::Restore(m_answers);
        Frame::Reset();
    }

    // One error line with these words will come, or has come.
    void Expect(const std::string& part) {
        std::lock_guard lock(m_mutex);
        if (!TakeFirst(m_errors, [&](const std::string& line) { return line.find(part) != std::string::npos; }))
            m_expected.push_back(part);
    }

    // Every line, whatever its kind.
    std::vector<std::string> Log() const {
        std::lock_guard lock(m_mutex);
        return m_lines;
    }
    bool HasLogged(std::string_view part) const { return CountLogged(part) > 0; }
    long CountLogged(std::string_view part) const {
        std::lock_guard lock(m_mutex);
        return std::count_if(m_lines.begin(), m_lines.end(),
                             [&](const std::string& line) { return line.find(part) != std::string::npos; });
    }

    TemporaryFolders folders;

private:
    template <class Condition>
    static bool TakeFirst(std::vector<std::string>& texts, const Condition& condition) {
        auto found = std::find_if(texts.begin(), texts.end(), condition);
        if (found == texts.end())
            return false;
        texts.erase(found);
        return true;
    }

    void Note(std::string_view text, LogKind kind) {
        std::lock_guard lock(m_mutex);
        m_lines.emplace_back(text);
        bool isError = kind == LogKind::Error || kind == LogKind::Exception || kind == LogKind::Assertion;
        if (isError && !TakeFirst(m_expected, [&](const std::string& part) { return text.find(part) != text.npos; }))
            m_errors.emplace_back(text);
    }

    QuestionBase::Answers m_answers;
    mutable std::mutex m_mutex; // lines come from any thread
    std::vector<std::string> m_lines;
    std::vector<std::string> m_errors;
    std::vector<std::string> m_expected;
    int m_hook;
};

} // namespace client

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
#include <memory>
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
        // A thread that still logs when the test has ended writes into notes that nobody reads any more.
        m_hook = AddLogHook(
            [notes = m_notes](std::string_view text, std::string_view, LogKind kind) { notes->Add(text, kind); });
    }
    World(const World&) = delete;
    World& operator=(const World&) = delete;
    ~World() {
        End();
        RemoveLogHook(m_hook);
        Clock::Reset();
        std::lock_guard lock(m_notes->mutex);
        for (const std::string& line : m_notes->errors)
            ADD_FAILURE() << "an error that the test did not expect: " << line;
        for (const std::string& part : m_notes->expected)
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
        std::lock_guard lock(m_notes->mutex);
        if (!TakeFirst(m_notes->errors, [&](const std::string& line) { return line.find(part) != line.npos; }))
            m_notes->expected.push_back(part);
    }

    // Every line, whatever its kind.
    std::vector<std::string> Log() const {
        std::lock_guard lock(m_notes->mutex);
        return m_notes->lines;
    }
    bool HasLogged(std::string_view part) const { return CountLogged(part) > 0; }
    long CountLogged(std::string_view part) const {
        std::lock_guard lock(m_notes->mutex);
        return std::ranges::count_if(m_notes->lines,
                                     [&](const std::string& line) { return line.find(part) != line.npos; });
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

    struct Notes {
        void Add(std::string_view text, LogKind kind) {
            std::lock_guard lock(mutex);
            lines.emplace_back(text);
            bool isError = kind == LogKind::Error || kind == LogKind::Exception || kind == LogKind::Assertion;
            if (isError && !TakeFirst(expected, [&](const std::string& part) { return text.find(part) != text.npos; }))
                errors.emplace_back(text);
        }

        std::mutex mutex; // lines come from any thread
        std::vector<std::string> lines, errors, expected;
    };

    QuestionBase::Given m_answers;
    std::shared_ptr<Notes> m_notes = std::make_shared<Notes>();
    int m_hook;
};

} // namespace client

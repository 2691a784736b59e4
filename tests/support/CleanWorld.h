// A clean world for a test of the client: an empty scene, the first frame, a morning whose clocks go on with the
// frames, empty folders, no manager and no answer that an earlier test has left. An error in the log that nobody
// expected fails the test. StepFor and StepUntil come with it.
//
//     class BagTest : public testing::Test {
//     protected:
//         CleanWorld world;
//     };
#pragma once

#include <gtest/gtest.h>

#include "client/core/Question.h"
#include "client/core/Singleton.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "tests/support/LogNotes.h"
#include "tests/support/Steps.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

class CleanWorld {
public:
    CleanWorld() : m_answers(QuestionBase::Answered()) {
        Clock::Freeze();
        BeginInTheMorning();
    }
    CleanWorld(const CleanWorld&) = delete;
    CleanWorld& operator=(const CleanWorld&) = delete;
    ~CleanWorld() {
        End();
        Clock::Reset();
        std::vector<std::string> errors = log.Errors();
        for (const std::string& words : m_expected) {
            auto isMeant = [&](const std::string& line) { return line.find(words) != line.npos; };
            auto error = std::ranges::find_if(errors, isMeant);
            if (error == errors.end())
                ADD_FAILURE() << "an expected error did not come: " << words;
            else
                errors.erase(error);
        }
        for (const std::string& error : errors)
            ADD_FAILURE() << "an error that the test did not expect: " << error;
    }

    // As when the program ends. The folders stay, so that a test can begin again.
    void End() {
        Scene::Clear();
        Managers::DestroyAll();
        QuestionBase::Restore(m_answers);
        Frame::Reset();
    }

    // One error line with these words will come, or has come.
    void Expect(const std::string& words) { m_expected.push_back(words); }

    TemporaryFolders folders;
    LogNotes log;

private:
    // Before anything that begins at an hour, on whatever day.
    static void BeginInTheMorning() {
        constexpr int64_t hour = 3600 * Clock::ticksPerSecond, morning = 9;
        int64_t shift = Clock::OffsetMinutes(Clock::UtcTicks()) * hour / 60, now = Clock::UtcTicks() + shift;
        Clock::SetUtcTicks(now - now % (24 * hour) + morning * hour - shift);
    }

    QuestionBase::Given m_answers;
    std::vector<std::string> m_expected;
};

} // namespace client

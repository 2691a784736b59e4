/*
 * Checks that log hooks get each line unformatted, and that neither a hook that logs nor one that
 * throws disturbs the logging. Console output is off during the test.
 */
#include "engine/base/Log.h"

#include <stdexcept>

#include <gtest/gtest.h>

namespace engine {

class Log : public testing::Test {
protected:
    void SetUp() override { SetLogToConsole(false); }
    void TearDown() override { SetLogToConsole(true); }
};

TEST_F(Log, HooksHearEveryLineAsItStandsButNotEachOther) {
    std::vector<std::string> heard;
    int first = AddLogHook([&](std::string_view text, std::string_view stack, LogKind kind) {
        heard.push_back(fmt::format("{}|{}|{}", text, stack, static_cast<int>(kind)));
        // Were this line handed to the hooks as well, the hook would call itself without end.
        LogError("from a hook");
    });
    int second = AddLogHook([](auto...) { throw std::runtime_error("a broken hook"); });
    LogLine(LogKind::Warning, "100% {} \n", "Here()");
    LogException("tap", std::runtime_error("no target"));
    RemoveLogHook(first);
    RemoveLogHook(second);
    LogMessage("nobody hears {}", 1);
    // Braces and the line break arrive untouched, the exception's text follows its context, and
    // the line logged after the removal is missing.
    EXPECT_EQ(heard, (std::vector<std::string>{"100% {} \n|Here()|2", "tap: no target||4"}));
}

} // namespace engine

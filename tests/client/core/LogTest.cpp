#include "client/core/Log.h"

#include <filesystem>
#include <fstream>
#include <thread>

#include <gmock/gmock.h>

#include "client/core/Helper.h"
#include "client/core/time/DateTime.h"
#include "engine/base/Clock.h"
#include "engine/base/ThreadPool.h"
#include "engine/files/Folders.h"

namespace client {

namespace {

using testing::ElementsAre;

// A closed log stays closed, so every test logs in a process of its own and looks at the file that is left.
class LogDeathTest : public testing::Test {
protected:
    LogDeathTest() { GTEST_FLAG_SET(death_test_style, "threadsafe"); }
    // The same in the test's own process and in the one that logs.
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() /
        ("log-test-" + std::string(testing::UnitTest::GetInstance()->current_test_info()->name()));

    // In the process that logs.
    void Begin() {
        std::filesystem::remove_all(folder);
        Folders::Set(folder, folder, folder);
        SetLogToConsole(false);
    }
    std::vector<std::string> Lines() {
        std::vector<std::string> lines;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            std::ifstream file(entry.path());
            for (std::string line; std::getline(file, line);)
                lines.push_back(line);
        }
        std::filesystem::remove_all(folder);
        return lines;
    }
};

TEST_F(LogDeathTest, NamesTimeAndLevel) {
    auto log = [&] {
        Begin();
        Clock::Freeze();
        Clock::SetOffset(60);
        Clock::SetUtcTicks(DateTime(2012, 3, 1, 8, 5, 3, DateTime::utc).UtcTicks() + 70'000);
        Log::HearEngineLog();
        Log::Write(LogLevel::WARN, "{0} stays");
        ThreadPool::Wait();
        Clock::SetUtcTicks(DateTime(2012, 3, 2, 8, 5, 3, DateTime::utc).UtcTicks());
        Log::Write("one thing");
        Log::Write("{0} things", 2);
        Log::Write(static_cast<LogLevel>(7), 0.5f);
        Log::Except(std::runtime_error("too hot"), "oven");
        Helper::LogWarningFormat("slot {0:D2}", 5);
        LogLine(LogKind::Error, "lost", "where it was lost");
        Log::Close();
        Log::Write("too late");
        std::exit(std::filesystem::exists(folder / "logs/2012-03-01.txt") ? 0 : 1);
    };
    EXPECT_EXIT(log(), testing::ExitedWithCode(0), "");
    EXPECT_THAT(Lines(),
                ElementsAre("[9:5:3:7][Warn]:{0} stays", "[9:5:3:0][Debug]:one thing", "[9:5:3:0][Info]:2 things",
                            "[9:5:3:0][---]:0.5", "[9:5:3:0][Critical]: [EXCEPT]: oven", "too hot",
                            "[9:5:3:0][Warn]:slot 05", "[9:5:3:0][Error]:lost", "[9:5:3:0][Error]:where it was lost"));
}

TEST_F(LogDeathTest, KeepsEveryLineWhenTheProgramQuitsAtOnce) {
    auto log = [&] {
        Begin();
        Log::HearEngineLog();
        auto write = [](char name) {
            for (int i = 0; i < 10'000; ++i)
                Helper::LogFormat("{0}{1}", std::string(50, name), i);
        };
        std::thread a(write, 'a'), b(write, 'b');
        a.join();
        b.join();
        std::exit(0);
    };
    EXPECT_EXIT(log(), testing::ExitedWithCode(0), "");
    std::vector<std::string> lines = Lines();
    ASSERT_EQ(lines.size(), 20'000u);
    int next[2] = {0, 0};
    for (const std::string& line : lines) {
        char name = line[line.find("]:") + 2];
        EXPECT_TRUE(line.ends_with("][Info]:" + std::string(50, name) + std::to_string(next[name - 'a']++))) << line;
    }
}

TEST_F(LogDeathTest, GoesOnWithoutAFolder) {
    auto log = [&] {
        Begin();
        std::ofstream(folder.string()) << "a file in the way";
        Log::HearEngineLog();
        for (int i = 0; i < 100; ++i)
            Helper::Log("nobody reads this");
        Log::Close();
        std::exit(0);
    };
    EXPECT_EXIT(log(), testing::ExitedWithCode(0), "");
    std::filesystem::remove_all(folder);
}

} // namespace

} // namespace client

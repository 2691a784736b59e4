#include "client/core/Log.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <mutex>
#include <thread>
#include <utility>

#include <execinfo.h>

#include "client/core/time/DateTime.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/ThreadPool.h"
#include "engine/files/Folders.h"

namespace client {

namespace {

// Lines gather in blocks, which are written to the file and used again. One text that grows with a burst would cost its
// callers more than they can spare.
class LogWriter {
public:
    // Never destroyed, since the last lines come while the program ends.
    static LogWriter& Instance() {
        static LogWriter* writer = new LogWriter;
        return *writer;
    }

    void Add(std::string_view head, std::string_view message) {
        {
            std::lock_guard lock(m_linesLock);
            if (m_hasStopped)
                return;
            if (m_waiting.empty() || m_waiting.back().size() >= blockSize)
                AddBlock();
            m_waiting.back().append(head).append(message).push_back('\n');
            if (m_hasJob)
                return;
            m_hasJob = true;
        }
        ThreadPool::Run([this] {
            // Lines come in bursts, and starting a job costs more than leaving a line.
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            WriteWaiting();
        });
    }

    void Close() {
        {
            std::lock_guard lock(m_linesLock);
            m_hasStopped = true;
        }
        WriteWaiting();
        std::lock_guard lock(m_fileLock);
        if (m_file)
            std::fclose(std::exchange(m_file, nullptr));
    }

private:
    void WriteWaiting() {
        std::lock_guard lock(m_fileLock);
        while (TakeWaiting()) {
            // Without a file the lines are lost; the next ones try again.
            if (!m_file && !Open())
                continue;
            for (const std::string& block : m_batch)
                std::fwrite(block.data(), 1, block.size(), m_file);
            std::fflush(m_file);
        }
    }

    void AddBlock() {
        if (m_free.empty()) {
            m_waiting.emplace_back().reserve(blockSize + 1024);
        } else {
            m_waiting.push_back(std::move(m_free.back()));
            m_free.pop_back();
        }
    }

    // Gives back the blocks of the last batch.
    bool TakeWaiting() {
        for (std::string& block : m_batch)
            block.clear();
        std::lock_guard lock(m_linesLock);
        std::move(m_batch.begin(), m_batch.end(), std::back_inserter(m_free));
        m_free.resize(std::min(m_free.size(), mostFreeBlocks));
        m_batch.clear();
        m_batch.swap(m_waiting);
        m_hasJob = !m_batch.empty();
        return m_hasJob;
    }

    // A session that runs past midnight stays in the file of its first day.
    bool Open() {
        std::string folder = Folders::Data() + "/logs/";
        if (Log::EnsureDirectory(folder))
            m_file = std::fopen((folder + DateTime::Now().ToText("yyyy-MM-dd") + ".txt").c_str(), "ab");
        // Only once: this line comes back here.
        if (!m_file && !std::exchange(m_hasFailed, true))
            LogError("[FAIL] EnsureDirectory : {}", folder);
        return m_file != nullptr;
    }

    static constexpr size_t blockSize = 32 * 1024;
    static constexpr size_t mostFreeBlocks = 32;

    std::mutex m_linesLock;
    std::vector<std::string> m_waiting;
    std::vector<std::string> m_free;
    bool m_hasJob = false;
    bool m_hasStopped = false;

    std::mutex m_fileLock; // when both are needed, taken first
    std::vector<std::string> m_batch;
    std::FILE* m_file = nullptr;
    bool m_hasFailed = false;
};

void WriteEngineLine(std::string_view text, std::string_view stack, LogKind kind) {
    switch (kind) {
    case LogKind::Error:
    case LogKind::Exception:
        Log::DoLog(LogLevel::ERROR, text);
        if (!stack.empty())
            Log::DoLog(LogLevel::ERROR, stack);
        break;
    case LogKind::Warning:
        Log::DoLog(LogLevel::WARN, text);
        break;
    default:
        Log::DoLog(LogLevel::INFO, text);
    }
}

} // namespace

void Log::DoLog(LogLevel level, std::string_view message) {
    int64_t utc = Clock::UtcTicks();
    int64_t ms = utc / 10'000 + Clock::OffsetMinutes(utc) * int64_t{60'000};
    char head[64];
    auto end = fmt::format_to(head, "[{}:{}:{}:{}][{}]:", ms / 3'600'000 % 24, ms / 60'000 % 60, ms / 1000 % 60,
                              ms % 1000, LevelToString(level));
    LogWriter::Instance().Add({head, end}, message);
}

void Log::Except(const std::exception& ex, std::string_view message) {
    std::string text = " [EXCEPT]: ";
    if (!message.empty())
        text.append(message).append("\n");
    DoLog(LogLevel::CRITICAL, text + ex.what());
}

void Log::HearEngineLog() {
    static const int hook = AddLogHook(WriteEngineLine);
    (void)hook;
}

void Log::Close() {
    LogWriter::Instance().Close();
}

bool Log::EnsureDirectory(const std::string& dir) {
    std::error_code error;
    std::filesystem::create_directories(dir, error);
    return std::filesystem::is_directory(dir, error);
}

std::string_view Log::LevelToString(LogLevel level) {
    static constexpr std::string_view words[] = {"Error", "Warn", "Info", "Debug", "Critical"};
    auto index = static_cast<size_t>(level);
    return index < std::size(words) ? words[index] : "---";
}

std::string Log::GetStacksInfo() {
    constexpr int ownFrames = 2; // this one and the caller
    void* frames[64];
    int count = backtrace(frames, std::size(frames));
    char** names = backtrace_symbols(frames, count);
    std::string text;
    for (int i = ownFrames; names && i < count; ++i)
        text.append(names[i]).append("\n");
    std::free(names);
    return text;
}

} // namespace client

#include "bench/play/FrameWatch.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <map>

#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/format.h>
#include <pthread.h>

#include "bench/Times.h"
#include "client/core/Prelude.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr double worthKeeping = FrameWatch::longest / 2;
constexpr size_t shown = 30;

double Now() {
    return ThreadSeconds() * 1e3;
}

// --- Where the main thread is, about once in a millisecond ---

// Filled by a signal, which may not ask for memory.
struct Samples {
    std::array<std::array<void*, 200>, 400> stacks;
    std::array<int, 400> depths;
    size_t count = 0;
    double cost = 0; // milliseconds
    volatile bool isPaused = false;
} g_samples;

void TakeSample(int) {
    if (g_samples.isPaused || g_samples.count == g_samples.stacks.size())
        return;
    double begin = Now();
    auto& stack = g_samples.stacks[g_samples.count];
    g_samples.depths[g_samples.count++] = backtrace(stack.data(), static_cast<int>(stack.size()));
    g_samples.cost += Now() - begin;
}

// --- From places in the program to functions ---

using Names = std::map<void*, std::string>;

// "void client::(anonymous namespace)::Count(int)" is client::Count.
std::string Shortened(std::string name) {
    constexpr std::string_view unnamed = "(anonymous namespace)::";
    for (size_t at = name.find(unnamed); at != name.npos; at = name.find(unnamed))
        name.erase(at, unnamed.size());
    name.resize(std::min(name.size(), name.find_first_of("(<")));
    return name.substr(name.rfind(' ') + 1);
}

Names NamesOf(const std::vector<std::vector<void*>>& stacks) {
    Names names;
    for (const std::vector<void*>& stack : stacks) {
        for (void* place : stack)
            names[place];
    }
    Dl_info program{};
    dladdr(reinterpret_cast<void*>(&TakeSample), &program);
    std::string command = fmt::format("llvm-symbolizer-{} --no-inlines --output-style=GNU --obj={}", __clang_major__,
                                      std::filesystem::read_symlink("/proc/self/exe").string());
    for (const auto& [place, name] : names) // each lies behind a call
        command += fmt::format(" {:#x}", static_cast<char*>(place) - static_cast<char*>(program.dli_fbase) - 1);
    FILE* answer = popen(command.c_str(), "r");
    std::array<char, 4096> function, line;
    for (auto& [place, name] : names) {
        if (answer && fgets(function.data(), function.size(), answer) && fgets(line.data(), line.size(), answer))
            name = Shortened(function.data());
    }
    if (answer)
        pclose(answer);
    return names;
}

bool IsOurs(const std::string& name) {
    return name.starts_with("client::") || name.starts_with("engine::");
}

// The way down to the innermost function in which at least half of the samples lie, and what takes most of it there.
std::string CauseOf(std::vector<std::vector<void*>> stacks, const Names& names) {
    constexpr size_t steps = 3, parts = 3;
    size_t all = std::max<size_t>(stacks.size(), 1);
    std::vector<std::string> way;
    std::vector<std::pair<size_t, std::string>> counts;
    for (size_t depth = 1;; ++depth) {
        auto nameAt = [&](const std::vector<void*>& stack) {
            return stack.size() < depth ? std::string() : names.at(stack[stack.size() - depth]);
        };
        std::map<std::string, size_t> found;
        for (const std::vector<void*>& stack : stacks)
            ++found[nameAt(stack)];
        counts.clear();
        for (const auto& [name, count] : found)
            counts.emplace_back(count, name);
        std::ranges::sort(counts, std::greater());
        if (counts.empty() || counts[0].first * 2 < all || counts[0].second.empty())
            break;
        std::string name = counts[0].second;
        if (IsOurs(name) && (way.empty() || way.back() != name))
            way.push_back(name);
        std::erase_if(stacks, [&](const std::vector<void*>& stack) { return nameAt(stack) != name; });
    }
    way.erase(way.begin(), way.end() - static_cast<ptrdiff_t>(std::min(steps, way.size())));
    std::string cause = fmt::format("{}", fmt::join(way, " > "));
    for (size_t i = 0; i < std::min(parts, counts.size()); ++i) {
        if (IsOurs(counts[i].second))
            cause += fmt::format("{} {} {}%", i == 0 ? ":" : ",", counts[i].second, counts[i].first * 100 / all);
    }
    return cause;
}

} // namespace

FrameWatch::FrameWatch() {
    void* first;
    backtrace(&first, 1); // it loads a library, which the signal may not
    std::signal(SIGPROF, TakeSample);
    m_sampler = std::thread([this, player = pthread_self()] {
        while (!m_isEnding) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            pthread_kill(player, SIGPROF);
        }
    });
    Frame::Join(Stage::Destroys, [this] { EndFrame(); });
    m_start = Now();
}

FrameWatch::~FrameWatch() {
    m_isEnding = true;
    m_sampler.join();
    std::signal(SIGPROF, SIG_IGN);
}

void FrameWatch::Begin(const std::string& doing) {
    m_doing = doing;
}

void FrameWatch::Leave(const std::function<void()>& call) {
    g_samples.isPaused = true;
    double begin = Now();
    call();
    m_start += Now() - begin;
    g_samples.isPaused = false;
}

void FrameWatch::EndFrame() {
    double time = Now() - m_start - g_samples.cost;
    g_samples.isPaused = true;
    m_times.push_back(time);
    if (time >= worthKeeping) {
        Slow& slow = m_slow.emplace_back(Slow{time, m_doing, {}});
        constexpr int ofSignal = 2; // functions
        for (size_t i = 0; i < g_samples.count; ++i) {
            void** stack = g_samples.stacks[i].data();
            slow.stacks.emplace_back(stack + ofSignal, stack + std::max(g_samples.depths[i], ofSignal));
        }
    }
    g_samples.count = 0;
    g_samples.cost = 0;
    g_samples.isPaused = false;
    m_start = Now();
}

size_t FrameWatch::CountSlow() const {
    return static_cast<size_t>(std::ranges::count_if(m_times, [](double time) { return time > longest; }));
}

double FrameWatch::Milliseconds(double percent) const {
    std::vector<double> times = m_times;
    std::ranges::sort(times);
    return times.at(std::min(times.size() - 1, static_cast<size_t>(static_cast<double>(times.size()) * percent / 100)));
}

void FrameWatch::Print() const {
    std::vector<Slow> slowest = m_slow;
    std::ranges::sort(slowest, std::greater(), &Slow::milliseconds);
    slowest.resize(std::min(slowest.size(), shown));
    std::vector<Stack> stacks;
    for (const Slow& slow : slowest)
        stacks.insert(stacks.end(), slow.stacks.begin(), slow.stacks.end());
    Names names = NamesOf(stacks);
    fmt::print("The slowest of {} frames:\n", m_times.size());
    for (const Slow& slow : slowest)
        fmt::print("{:6.1f} ms  {:28} {}\n", slow.milliseconds, slow.doing, CauseOf(slow.stacks, names));
}

} // namespace client

/*
 * Writes each line to standard error, if wanted, and then calls the hooks on the same thread. The
 * list of hooks is never changed in place: adding and removing copy it and swap the pointer under
 * g_mutex. Hooks therefore run without the lock and may add or remove hooks themselves.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <vector>

namespace engine {

namespace {

struct Hook {
    int id;
    LogHook call;
};

std::mutex g_mutex;
std::shared_ptr<const std::vector<Hook>> g_hooks = std::make_shared<std::vector<Hook>>();
int g_lastHookId = 0;
std::atomic<bool> g_toConsole = true;
// One for each thread, so a hook at work here doesn't silence lines from elsewhere.
thread_local bool t_insideHook = false;

const char* KindName(LogKind kind) {
    // In the order of LogKind's values, which are the index.
    static constexpr const char* names[] = {"error", "assertion", "warning", "message", "exception"};
    return names[static_cast<int>(kind)];
}

} // namespace

void LogLine(LogKind kind, std::string_view text, std::string_view stack) {
    if (g_toConsole) {
        std::string line = fmt::format("{}: {}{}{}\n", KindName(kind), text, stack.empty() ? "" : "\n", stack);
        std::fwrite(line.data(), 1, line.size(), stderr);
    }
    if (t_insideHook)
        return;
    std::shared_ptr<const std::vector<Hook>> hooks;
    {
        std::lock_guard lock(g_mutex);
        // Keeps this list alive while others replace it. A hook removed meanwhile may still get
        // this line.
        hooks = g_hooks;
    }
    t_insideHook = true;
    for (const Hook& hook : *hooks) {
        // A hook that throws must not keep the line from the next ones.
        try {
            hook.call(text, stack, kind);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "error: a log hook failed: %s\n", error.what());
        }
    }
    t_insideHook = false;
}

void LogException(std::string_view where, const std::exception& error) {
    LogLine(LogKind::Exception, fmt::format("{}: {}", where, error.what()));
}

int AddLogHook(LogHook hook) {
    std::lock_guard lock(g_mutex);
    auto hooks = std::make_shared<std::vector<Hook>>(*g_hooks);
    // Ids start at 1 and aren't given out again after a removal.
    hooks->push_back({++g_lastHookId, std::move(hook)});
    g_hooks = std::move(hooks);
    return g_lastHookId;
}

void RemoveLogHook(int id) {
    std::lock_guard lock(g_mutex);
    auto hooks = std::make_shared<std::vector<Hook>>(*g_hooks);
    std::erase_if(*hooks, [id](const Hook& hook) { return hook.id == id; });
    g_hooks = std::move(hooks);
}

void SetLogToConsole(bool on) {
    g_toConsole = on;
}

} // namespace engine

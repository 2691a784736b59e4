#include "engine/phone/CrashReports.h"

#include <mutex>
#include <utility>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr size_t mostReports = 100;

std::mutex g_mutex;
std::string g_applicationId;
std::string g_user;
bool g_debug = false;
bool g_catching = false;
std::vector<std::string> g_reports;

void Report(std::string_view text) {
    std::lock_guard lock(g_mutex);
    if (g_applicationId.empty())
        return;
    if (g_reports.size() == mostReports)
        g_reports.erase(g_reports.begin());
    g_reports.push_back(fmt::format("{}: {}", g_user, text));
    if (g_debug)
        LogMessage("Crash report of {}", g_reports.back());
}

} // namespace

void CrashReports::Start(const std::string& applicationId) {
    std::lock_guard lock(g_mutex);
    if (g_applicationId.empty())
        g_applicationId = applicationId;
}

std::string CrashReports::ApplicationId() {
    std::lock_guard lock(g_mutex);
    return g_applicationId;
}

void CrashReports::SetDebug(bool on) {
    std::lock_guard lock(g_mutex);
    g_debug = on;
}

void CrashReports::CatchExceptions() {
    std::lock_guard lock(g_mutex);
    if (!std::exchange(g_catching, true)) {
        AddLogHook([](std::string_view text, std::string_view, LogKind kind) {
            if (kind == LogKind::Exception)
                Report(text);
        });
    }
}

void CrashReports::SetUser(const std::string& id) {
    std::lock_guard lock(g_mutex);
    g_user = id;
}

std::string CrashReports::User() {
    std::lock_guard lock(g_mutex);
    return g_user;
}

std::vector<std::string> CrashReports::Reports() {
    std::lock_guard lock(g_mutex);
    return g_reports;
}

} // namespace engine

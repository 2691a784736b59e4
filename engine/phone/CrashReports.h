// Tells the developers about errors that players meet. This one keeps the reports instead of sending them.
#pragma once

#include <string>
#include <vector>

namespace engine {

// Any thread.
class CrashReports {
public:
    // A second start changes nothing.
    static void Start(const std::string& applicationId);
    static std::string ApplicationId(); // empty before the start

    static void SetDebug(bool on); // then each report is also told in the log
    // From now on every exception that was caught and logged is reported.
    static void CatchExceptions();

    // Whose reports these are.
    static void SetUser(const std::string& id);
    static std::string User();

    // The latest ones, each with its user.
    static std::vector<std::string> Reports();
};

} // namespace engine

// Dates, times and durations as texts and back, as windows and scripts show them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "client/core/time/DateTime.h"

namespace client {

class TimeUtils {
public:
    static constexpr int TicksPerMs = 10000; // a tick is 100 ns
    static constexpr int daymin = 1440, hourmin = 60;

    // True at the first call for a key, and then again when more than `duration` ms have passed since it last was.
    static bool CheckFreq(const Value& key, int duration);

    static std::string DateTime2DateStr(const DateTime& dt) { return dt.ToText("yyyy-MM-dd"); }
    static std::string DateTime2DateTimeStr(const DateTime& dt) { return dt.ToText("yyyy-MM-dd HH:mm:ss"); }
    // A local time such as 2012-03-01, 2012/3/1 8:05 or 2012-03-01 08:05:30; none when it is no date.
    static std::optional<DateTime> DateTimeStr2DateTime(std::string_view str);
    // Today at a time such as 08:05.
    static std::optional<DateTime> GetDateTimeByHHMM(std::string_view str);

    static uint32_t ToUnixTimeStamp(const DateTime& time) { return static_cast<uint32_t>(time.UnixTime()); }
    // Only good for differences.
    static int64_t GetClientTimeMs();
    // 0 is Sunday.
    static int GetDayofWeek() { return DateTime::Now().DayOfWeek(); }

    // 01:01:01; without hours 01:01, the hours being dropped.
    static std::string FormatBy_HHMMSS(int seconds) { return FormatBy_HHMMSS(seconds, true); }
    static std::string FormatBy_HHMMSS(int seconds, bool hasHour);
    // From a day on only the days, else 01:01:01 or 01:01. A time that is over gives none, or zeros when allowed.
    static std::optional<std::string> GetRemainTime(int sec, bool allow_zero);
    // The same with a word behind every number.
    static std::optional<std::string> GetLeftTime(int sec, bool allow_zero);
    // How long ago somebody was here: days, hours or minutes.
    static std::string getLoginOutTime(int minutes);

    static void Describe(ClassBuilder<TimeUtils>& self);
};

} // namespace client

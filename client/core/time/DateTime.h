// A date and time of day as a clock shows it, together with that clock's offset from UTC.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/base/FormatText.h"
#include "engine/objects/description/Class.h"

namespace client {

class DateTime {
public:
    // Which clock shows it.
    static constexpr int utc = 0;
    static constexpr int server = 8 * 60; // minutes ahead of UTC

    // 0001-01-01 00:00:00 UTC.
    DateTime() = default;
    DateTime(int year, int month, int day, int hour, int minute, int second, int offsetMinutes);

    static DateTime Now(); // on the device's clock
    // By the rules that the device's time zone has for that date.
    static DateTime Local(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime FromUnixTime(double seconds); // on the device's clock

    int Year() const { return Parts().year; }
    int Month() const { return Parts().month; }
    int Day() const { return Parts().day; }
    int Hour() const { return Parts().hour; }
    int Minute() const { return Parts().minute; }
    int Second() const { return Parts().second; }
    int DayOfWeek() const; // 0 is Sunday
    int OffsetMinutes() const { return m_moment.offsetMinutes; }

    // The same moment on another clock.
    DateTime ToLocal() const;
    DateTime ToUtc() const { return DateTime(m_moment.utcTicks, utc); }

    // Of 100 ns since 0001-01-01 UTC.
    int64_t UtcTicks() const { return m_moment.utcTicks; }
    // Seconds since 1970-01-01 UTC.
    double UnixTime() const;
    DateTime AddSeconds(double seconds) const;

    // For example "yyyy-MM-dd HH:mm:ss"; see FormatMoment.
    std::string ToText(std::string_view form = "yyyy-MM-dd HH:mm:ss") const { return FormatMoment(m_moment, form); }
    operator Moment() const { return m_moment; }

    // By moment, whatever the clocks.
    bool operator==(const DateTime& other) const { return UtcTicks() == other.UtcTicks(); }
    auto operator<=>(const DateTime& other) const { return UtcTicks() <=> other.UtcTicks(); }

    static void Describe(ClassBuilder<DateTime>& self);

private:
    struct Calendar {
        int year, month, day, hour, minute, second;
    };

    DateTime(int64_t utcTicks, int offsetMinutes) : m_moment{utcTicks, offsetMinutes} {}
    Calendar Parts() const;
    int64_t ShownTicks() const { return m_moment.utcTicks + m_moment.offsetMinutes * 60 * ticksPerSecond; }

    static constexpr int64_t ticksPerSecond = 10'000'000;

    Moment m_moment;
};

} // namespace client

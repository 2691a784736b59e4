/*
 * Converts between calendar dates and 100 ns ticks counted from 0001-01-01 UTC. A moment is kept
 * as UTC ticks with the offset of the clock that shows it: building from a date subtracts the
 * offset, and reading the parts adds it again through ShownTicks. The device's offset is asked
 * from Clock for the moment in question, so it can differ from date to date.
 */
#include "client/core/time/DateTime.h"

#include <chrono>
#include <cmath>

#include "engine/base/Clock.h"

namespace client {

namespace {

using namespace std::chrono;

constexpr sys_days firstDay = sys_days(year(1) / 1 / 1);

int64_t ToTicks(int y, int month, int day, int hour, int minute, int second) {
    // Months and days past the end of the year or month run on into the next one.
    sys_days date = sys_days(year(y) / 1 / 1 + months(month - 1)) + days(day - 1);
    // The 64-bit factor widens the product, as the seconds since year 1 exceed 32 bits.
    int64_t seconds = (date - firstDay).count() * int64_t{86'400} + hour * 3600 + minute * 60 + second;
    return seconds * Clock::ticksPerSecond;
}

} // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int offsetMinutes)
    : m_moment{ToTicks(year, month, day, hour, minute, second) - offsetMinutes * 60 * ticksPerSecond, offsetMinutes} {}

DateTime DateTime::Now() {
    return DateTime(Clock::UtcTicks(), utc).ToLocal();
}

DateTime DateTime::Local(int year, int month, int day, int hour, int minute, int second) {
    int64_t shown = ToTicks(year, month, day, hour, minute, second);
    // The offset depends on the moment and the moment on the offset: the second try settles it.
    int offset = Clock::OffsetMinutes(shown);
    offset = Clock::OffsetMinutes(shown - offset * 60 * ticksPerSecond);
    return DateTime(shown - offset * 60 * ticksPerSecond, offset);
}

DateTime DateTime::FromUnixTime(double seconds) {
    // ToLocal comes last, because AddSeconds keeps the offset it finds and the device's offset
    // must belong to the final moment.
    return DateTime(Clock::unixEpochTicks, utc).AddSeconds(seconds).ToLocal();
}

DateTime::Calendar DateTime::Parts() const {
    // Clamped at 0 because a clock behind UTC would show the first moment as a time before year 1.
    // Fractions of a second are cut off.
    auto shown = sys_days(firstDay) + seconds(std::max<int64_t>(ShownTicks(), 0) / ticksPerSecond);
    sys_days day = floor<days>(shown);
    year_month_day date(day);
    hh_mm_ss time(shown - day);
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(unsigned(date.day())),
            static_cast<int>(time.hours().count()),
            static_cast<int>(time.minutes().count()),
            static_cast<int>(time.seconds().count())};
}

// Day 0 gives 1, Monday, and day 6 gives 7 % 7 = 0, Sunday.
int DateTime::DayOfWeek() const {
    // The first day was a Monday.
    return static_cast<int>((std::max<int64_t>(ShownTicks(), 0) / ticksPerSecond / 86'400 + 1) % 7);
}

DateTime DateTime::ToLocal() const {
    return DateTime(m_moment.utcTicks, Clock::OffsetMinutes(m_moment.utcTicks));
}

double DateTime::UnixTime() const {
    // Subtracts as integers first, since a double can't hold every tick count of this size. Whole
    // seconds come out exact, which CMiniDateTime::encode relies on.
    return static_cast<double>(m_moment.utcTicks - Clock::unixEpochTicks) / static_cast<double>(ticksPerSecond);
}

DateTime DateTime::AddSeconds(double seconds) const {
    // Rounds to the nearest tick; negative seconds go back.
    return DateTime(m_moment.utcTicks + std::llround(seconds * static_cast<double>(ticksPerSecond)),
                    m_moment.offsetMinutes);
}

DESCRIBE(DateTime) {
    self.Property<&DateTime::Year>("Year");
    self.Property<&DateTime::Month>("Month");
    self.Property<&DateTime::Day>("Day");
    self.Property<&DateTime::Hour>("Hour");
    self.Property<&DateTime::Minute>("Minute");
    self.Property<&DateTime::Second>("Second");
    self.Property<&DateTime::DayOfWeek>("DayOfWeek");
    METHOD(AddSeconds);
}

} // namespace client

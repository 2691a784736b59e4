/*
 * Limits how often a keyed action runs, parses dates and times of day, and puts lengths of time
 * into words. Both public parsers build on ParseTimeOfDay, give dates on the device's clock and
 * return nothing for a malformed text. Most wordings come from the string table through ask::text,
 * with the numbers filled in. CheckFreq alone keeps state, a table of times that lives as long as
 * the program.
 */
#include "client/core/time/TimeUtils.h"

#include <array>
#include <cstdio>

#include "client/core/ask/GameText.h"
#include "client/core/data/NewDictionary.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"

namespace client {

namespace {

// Whole numbers with single separators between them; none when anything else stands there.
std::optional<std::vector<int>> SplitNumbers(std::string_view text, std::string_view separators) {
    std::vector<int> numbers;
    for (std::string_view piece : SplitAt(text, separators)) {
        std::optional<uint16_t> number = ParseNumber<uint16_t>(piece);
        if (!number)
            return std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}

// Hour, minute and, if it stands there, second.
std::optional<std::array<int, 3>> ParseTimeOfDay(std::string_view text) {
    std::optional<std::vector<int>> parts = SplitNumbers(text, ":");
    if (!parts || parts->size() < 2 || parts->size() > 3)
        return std::nullopt;
    // A missing second becomes 0, so 9:05 turns into 9, 5, 0 and the range check can read all
    // three.
    parts->resize(3);
    if ((*parts)[0] > 23 || (*parts)[1] > 59 || (*parts)[2] > 59)
        return std::nullopt;
    return std::array{(*parts)[0], (*parts)[1], (*parts)[2]};
}

} // namespace

bool TimeUtils::CheckFreq(const Value& key, int duration) {
    static NewDictionary lastTimes;
    int64_t now = Clock::Milliseconds();
    Value last;
    // The bound is included: with a duration of 500, a call allowed at 1000 ms refuses one at 1500
    // and lets one at 1501 through.
    if (lastTimes.TryGetValue(key, last) && now - last.As<int64_t>() <= duration)
        return false;
    // A refused call doesn't get here, so repeated attempts don't lengthen the wait.
    lastTimes.Add(key, now);
    return true;
}

std::optional<DateTime> TimeUtils::DateTimeStr2DateTime(std::string_view str) {
    // Without a blank or T the date takes the whole text and the time stays midnight. With one, a
    // valid time must follow.
    size_t blank = std::min(str.find_first_of(" T"), str.size());
    std::optional<std::vector<int>> date = SplitNumbers(str.substr(0, blank), "-/");
    std::optional<std::array<int, 3>> time{{0, 0, 0}};
    if (blank < str.size())
        time = ParseTimeOfDay(str.substr(blank + 1));
    if (!date || date->size() != 3 || !time)
        return std::nullopt;
    // DateTime::Local carries impossible dates over, so reading month and day back reveals them:
    // month 13 comes back as 1.
    DateTime result = DateTime::Local((*date)[0], (*date)[1], (*date)[2], (*time)[0], (*time)[1], (*time)[2]);
    // A 31st of April would come out as another day.
    bool exists = (*date)[0] > 0 && result.Month() == (*date)[1] && result.Day() == (*date)[2];
    return exists ? std::optional(result) : std::nullopt;
}

std::optional<DateTime> TimeUtils::GetDateTimeByHHMM(std::string_view str) {
    std::optional<std::array<int, 3>> time = ParseTimeOfDay(str);
    if (!time)
        return std::nullopt;
    DateTime today = DateTime::Now();
    // A second in the text is checked but dropped: 09:05:30 gives 09:05:00 today.
    return DateTime::Local(today.Year(), today.Month(), today.Day(), (*time)[0], (*time)[1]);
}

int64_t TimeUtils::GetClientTimeMs() {
    DateTime now = DateTime::Now();
    // Counts from year 1 as the device's clock shows it, with the offset added, so this isn't Unix
    // time. 10'000 ticks make a millisecond.
    return now.UtcTicks() / 10'000 + now.OffsetMinutes() * int64_t{60'000};
}

std::string TimeUtils::FormatBy_HHMMSS(int seconds, bool hasHour) {
    seconds = std::max(seconds, 0);
    if (hasHour)
        return FormatText("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
    // Whole hours are left out here: 3725 gives 02:05, against 01:02:05 with the hour.
    return FormatText("{0:D2}:{1:D2}", seconds % 3600 / 60, seconds % 60);
}

std::optional<std::string> TimeUtils::GetRemainTime(int sec, bool allow_zero) {
    if (sec < 0 && !allow_zero)
        return std::nullopt;
    if (sec >= 86'400)
        return FormatText(ask::text(12760), sec / 86'400);
    // A negative length that was allowed comes out as 00:00, as FormatBy_HHMMSS raises it to 0.
    return FormatBy_HHMMSS(sec, sec >= 3600);
}

std::optional<std::string> TimeUtils::GetLeftTime(int sec, bool allow_zero) {
    if (sec < 0 && !allow_zero)
        return std::nullopt;
    sec = std::max(sec, 0);
    // Each part is what the larger units leave: 90061 seconds are 1 day, 1 hour, 1 minute and 1
    // second.
    int hours = sec % 86'400 / 3600, minutes = sec % 3600 / 60, seconds = sec % 60;
    if (sec >= 86'400)
        return FormatText(ask::text(12761), sec / 86'400, hours, minutes, seconds);
    if (sec >= 3600)
        return FormatText(ask::text(12762), hours, minutes, seconds);
    return FormatText(ask::text(12763), minutes, seconds);
}

std::string TimeUtils::getLoginOutTime(int minutes) {
    if (minutes >= 1440)
        return FormatText(ask::text(122), minutes / 1440);
    if (minutes >= 60)
        return FormatText(ask::text(121), minutes / 60);
    if (minutes > 0)
        return FormatText(ask::text(120), minutes);
    // 0 has a wording of its own; negative minutes give an empty text.
    return minutes == 0 ? ask::text(13237) : "";
}

DESCRIBE(TimeUtils) {
    FIELD(TicksPerMs);
    FIELD(daymin);
    FIELD(hourmin);
    METHOD(CheckFreq);
    METHOD(DateTime2DateStr);
    METHOD(DateTime2DateTimeStr);
    METHOD(DateTimeStr2DateTime);
    METHOD(GetDateTimeByHHMM);
    METHOD(ToUnixTimeStamp);
    METHOD(GetClientTimeMs);
    METHOD(GetDayofWeek);
    OVERLOAD(FormatBy_HHMMSS, std::string(*)(int));
    OVERLOAD(FormatBy_HHMMSS, std::string(*)(int, bool));
    METHOD(GetRemainTime);
    METHOD(GetLeftTime);
    METHOD(getLoginOutTime);
}

} // namespace client

/*
 * Keeps the server's time next to the device's and turns tickets and lengths in seconds into text.
 * updateServerTicket stores the server's and the device's ticket for the same moment, and
 * getNowTicket moves the server's on by the time that has passed on the device since then. Dates
 * go through DateTime::FromUnixTime and so show the device's time zone.
 */
#include "client/core/time/TimeUtil.h"

#include <algorithm>

#include "client/core/time/DateTime.h"
#include "engine/base/Clock.h"
#include "engine/base/FormatText.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace {

constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;

std::string Shown(int64_t ticket, std::string_view form) {
    return DateTime::FromUnixTime(static_cast<double>(ticket)).ToText(form);
}

} // namespace

int64_t TimeUtil::getNowTicket(bool modifiedByServer) {
    int64_t now = (Clock::UtcTicks() - Clock::unixEpochTicks) / Clock::ticksPerSecond;
    // Told 1000 when the device read 990, it gives 1060 once the device reads 1050. Before the
    // first update both stored tickets are 0 and the device's time comes out.
    return modifiedByServer ? now + s_serverTicket - s_clientTicket : now;
}

void TimeUtil::updateServerTicket(int64_t ticket) {
    s_serverTicket = ticket;
    s_clientTicket = getNowTicket(false);
}

std::string TimeUtil::toString(int64_t ticket) {
    return Shown(ticket, "yyyy-MM-dd HH:mm");
}
std::string TimeUtil::toDateString(int64_t ticket) {
    return Shown(ticket, "MM/dd");
}
std::string TimeUtil::toTimeString(int64_t ticket) {
    return Shown(ticket, "HH:mm");
}

void TimeUtil::split(int64_t ticket, int& yr, int& mm, int& dd, int& hh, int& ms, int& ss, int& dayofweek) {
    DateTime time = DateTime::FromUnixTime(static_cast<double>(ticket));
    yr = time.Year(), mm = time.Month(), dd = time.Day();
    hh = time.Hour(), ms = time.Minute(), ss = time.Second();
    dayofweek = time.DayOfWeek() == 0 ? 7 : time.DayOfWeek();
}

std::string TimeUtil::secondsToString(int seconds) {
    // Minutes run past 59: 3725 gives 62:05.
    return FormatText("{0:D2}:{1:D2}", seconds / minute, seconds % minute);
}

std::string TimeUtil::secondsToString2(int seconds) {
    return FormatText("{0:D2}:{1:D2}:{2:D2}", seconds / hour, seconds % hour / minute, seconds % minute);
}

std::string TimeUtil::secondsToString3(int seconds) {
    if (seconds < minute)
        return FormatText("{0:00}", seconds) + SECOND;
    // Adding one less than the unit rounds up: 61 seconds give 02 minutes and 3599 give 60.
    if (seconds < hour)
        return FormatText("{0:00}", (seconds + minute - 1) / minute) + MINUTE;
    if (seconds < day)
        return FormatText("{0:00}", (seconds + hour - 1) / hour) + HOUR;
    // Days are rounded down: 172799 seconds give 1.
    return FormatText("{0}", seconds / day) + DAY;
}

std::string TimeUtil::secondsToTips(int64_t ticket) {
    if (ticket == 0)
        return FRIEND_LOGIN_TIME[6];
    int64_t ago = getNowTicket(false) - ticket;
    constexpr int units[] = {365 * day, 30 * day, day, hour};
    for (size_t i = 0; i < std::size(units); ++i) {
        // The place in units is also the place of the wording in FRIEND_LOGIN_TIME, so both must
        // keep the same order. The comparison is strict: exactly 86400 seconds give 24 hours, not
        // 1 day.
        if (ago > units[i])
            return FormatText("{0}", ago / units[i]) + FRIEND_LOGIN_TIME[i];
    }
    // A ticket ahead of the device's clock makes ago negative and also gets entry 5.
    return ago <= minute ? FRIEND_LOGIN_TIME[5] : FormatText("{0}", ago / minute) + FRIEND_LOGIN_TIME[4];
}

DESCRIBE(TimeUtil) {
    self.Field<&TimeUtil::s_serverTicket>("serverTicket");
    self.Field<&TimeUtil::s_clientTicket>("clientTicket");
    METHOD(getNowTicket);
    METHOD(getNowTicketMs);
    METHOD(updateServerTicket);
    METHOD(toString);
    METHOD(toDateString);
    METHOD(toTimeString);
    METHOD(split);
    METHOD(secondsToString);
    METHOD(secondsToString2);
    METHOD(secondsToString3);
    METHOD(secondsToTips);
}

} // namespace client

#include "client/core/TimeUtil.h"

#include <algorithm>

#include "client/core/DateTime.h"
#include "engine/base/Clock.h"
#include "engine/base/TextTemplate.h"

namespace client {

namespace {

constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;

std::string Shown(int64_t ticket, std::string_view form) {
    return DateTime::FromUnixTime(static_cast<double>(ticket)).ToText(form);
}

} // namespace

int64_t TimeUtil::getNowTicket(bool modifiedByServer) {
    int64_t now = (Clock::UtcTicks() - Clock::unixEpochTicks) / Clock::ticksPerSecond;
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
    return FormatText("{0:D2}:{1:D2}", seconds / minute, seconds % minute);
}

std::string TimeUtil::secondsToString2(int seconds) {
    return FormatText("{0:D2}:{1:D2}:{2:D2}", seconds / hour, seconds % hour / minute, seconds % minute);
}

std::string TimeUtil::secondsToString3(int seconds) {
    if (seconds < minute)
        return FormatText("{0:00}秒", seconds);
    if (seconds < hour)
        return FormatText("{0:00}分", (seconds + minute - 1) / minute);
    if (seconds < day)
        return FormatText("{0:00}时", (seconds + hour - 1) / hour);
    return FormatText("{0}天", seconds / day);
}

std::string TimeUtil::secondsToTips(int64_t ticket) {
    if (ticket == 0)
        return "离线";
    int64_t ago = getNowTicket(false) - ticket;
    constexpr std::pair<int, const char*> units[] = {
        {365 * day, "年前"}, {30 * day, "个月前"}, {day, "天前"}, {hour, "小时前"}};
    for (auto [length, word] : units) {
        if (ago > length)
            return FormatText("{0}", ago / length) + word;
    }
    return ago <= minute ? "刚刚" : FormatText("{0}分钟前", ago / minute);
}

} // namespace client

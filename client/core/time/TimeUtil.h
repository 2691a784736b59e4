// The clock as the game's servers count it: tickets are whole seconds since 1970-01-01 UTC.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/Object.h"

namespace client {

class TimeUtil {
public:
    static constexpr const char *DAY = "天", *HOUR = "时", *MINUTE = "分", *SECOND = "秒", *DEGREE = "级";
    static constexpr std::array<const char*, 8> FRIEND_LOGIN_TIME{"年前",   "个月前", "天前", "小时前",
                                                                  "分钟前", "刚刚",   "离线", "在线"};

    // With the flag, on the server's clock as it was told last.
    static int64_t getNowTicket(bool modifiedByServer);
    static int64_t getNowTicketMs(bool modifiedByServer) { return getNowTicket(modifiedByServer) * 1000; }
    static void updateServerTicket(int64_t ticket);

    // On the device's clock: "2012-03-01 09:05", "03/01" and "09:05".
    static std::string toString(int64_t ticket);
    static std::string toDateString(int64_t ticket);
    static std::string toTimeString(int64_t ticket);
    // The day of the week goes from 1, Monday, to 7.
    static void split(int64_t ticket, int& yr, int& mm, int& dd, int& hh, int& ms, int& ss, int& dayofweek);

    static std::string secondsToString(int seconds);  // 01:30
    static std::string secondsToString2(int seconds); // 00:01:30
    // The largest unit alone, rounded up; whole days from one day on.
    static std::string secondsToString3(int seconds);
    // How long ago a friend was there; 0 is offline.
    static std::string secondsToTips(int64_t ticket);

    static void Describe(ClassBuilder<TimeUtil>& self);

private:
    static inline int64_t s_serverTicket = 0;
    static inline int64_t s_clientTicket = 0; // when the server's was told
};

} // namespace client

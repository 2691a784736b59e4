/*
 * Converts between the packed 32-bit value and a DateTime by counting seconds from the start of
 * 2010 on the server's clock, and registers the class's members.
 */
#include "client/core/time/CMiniDateTime.h"

namespace client {

namespace {

DateTime Base() {
    return DateTime(CMiniDateTime::YearBase, 1, 1, 0, 0, 0, DateTime::server);
}

} // namespace

DateTime CMiniDateTime::decode() const {
    return Base().AddSeconds(Seconds());
}

CMiniDateTime& CMiniDateTime::encode(uint32_t year, uint32_t mon, uint32_t day, uint32_t hour, uint32_t min,
                                     uint32_t sec) {
    DateTime date(static_cast<int>(year), static_cast<int>(mon), static_cast<int>(day), static_cast<int>(hour),
                  static_cast<int>(min), static_cast<int>(sec), DateTime::server);
    // The detour over int64_t keeps a negative difference defined, since a negative double must
    // not be cast straight to an unsigned type. 2010-01-02 00:00:00 gives 86400.
    uint32_t seconds = static_cast<uint32_t>(static_cast<int64_t>(date.UnixTime() - Base().UnixTime()));
    // Takes the flag from the old value and the lower 31 bits from the new seconds.
    tv = (tv & RecordFlag) | (seconds & ~RecordFlag);
    return *this;
}

DESCRIBE(CMiniDateTime) {
    self.Constructor<>();
    self.Constructor<const CMiniDateTime&>();
    self.Constructor<uint32_t>();
    FIELD(tv);
    FIELD(SecOfMin);
    FIELD(SecOfHour);
    FIELD(SecOfDay);
    METHOD(decode);
    METHOD(encode);
    METHOD(isLeapYear);
    METHOD(isSameDay);
    METHOD(rel_tomorrow);
    METHOD(rel_today);
    METHOD(op_Subtraction);
}

} // namespace client

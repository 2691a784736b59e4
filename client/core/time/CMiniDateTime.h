// The date and time that the game server packs into 32 bits: seconds since 2010 began on its clock, and a flag on top
// that means nothing to the client and always stays as it is.
#pragma once

#include <array>
#include <cstdint>

#include "client/core/time/DateTime.h"

namespace client {

class CMiniDateTime {
public:
    static constexpr int YearBase = 2010;
    static constexpr uint32_t RecordFlag = 0x80000000;

    // Lengths in seconds. Those of months and years are given for common and for leap years; months count from 1.
    static constexpr uint32_t SecOfMin = 60, SecOfHour = 60 * SecOfMin, SecOfDay = 24 * SecOfHour;
    static constexpr std::array<std::array<uint32_t, 13>, 2> MonthDays{
        {{0, 31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31}, {0, 31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31}}};
    static constexpr uint32_t SecOfMonth(bool isLeap, int month) { return MonthDays[isLeap].at(month) * SecOfDay; }
    static constexpr std::array<uint32_t, 2> SecOfYear{365 * SecOfDay, 366 * SecOfDay};

    CMiniDateTime() = default;
    explicit CMiniDateTime(uint32_t tva) : tv(tva) {}

    uint32_t tv = 0;

    // Reads the same in every time zone.
    DateTime decode() const;
    CMiniDateTime& encode(uint32_t year, uint32_t mon, uint32_t day, uint32_t hour, uint32_t min, uint32_t sec);

    static bool isLeapYear(uint32_t year) { return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0); }
    bool isSameDay(const CMiniDateTime& rhs) const { return Seconds() / SecOfDay == rhs.Seconds() / SecOfDay; }

    // The packed start of the next and of the same day.
    uint32_t rel_tomorrow() const { return StartOfDay(Seconds() + SecOfDay); }
    uint32_t rel_today() const { return StartOfDay(Seconds()); }

    // Seconds from the second to the first.
    friend uint32_t operator-(const CMiniDateTime& mdt1, const CMiniDateTime& mdt2) {
        return (mdt1.Seconds() - mdt2.Seconds()) & ~RecordFlag;
    }

    static void Describe(ClassBuilder<CMiniDateTime>& self);

private:
    uint32_t Seconds() const { return tv & ~RecordFlag; }
    uint32_t StartOfDay(uint32_t seconds) const {
        return (tv & RecordFlag) | (seconds / SecOfDay * SecOfDay & ~RecordFlag);
    }
    uint32_t op_Subtraction(const CMiniDateTime& other) const { return *this - other; }
};

} // namespace client

/*
 * Checks FormatText and FormatMoment by pairs of a result and the text expected: numbers, padding
 * and dates first, then patterns that can't be filled, then moments at the edges of the calendar.
 */
#include "engine/base/FormatText.h"

#include <limits>

#include <gtest/gtest.h>

#include "engine/base/Clock.h"

namespace engine {

TEST(FormatText, ShowsEachKindInEachForm) {
    // 00:00:05 UTC on 1 March 2020 plus 0.123 seconds (1,230,000 ticks), shown eight hours ahead,
    // hence 08:00:05.
    Moment moment{Clock::unixEpochTicks + 1'583'020'805 * Clock::ticksPerSecond + 1'230'000, 8 * 60};
    // Halves round away from zero by the decimal digits a reader sees: 1.005 gives 1.01 although
    // the stored double lies slightly below it. A negative number that rounds to zero loses its
    // minus. Widths count characters, not bytes, so 花 gets three spaces to fill four places, and
    // text longer than its width stays whole. Negative numbers in hex show all the digits of their
    // type.
    const std::pair<std::string, const char*> cases[] = {
        {FormatText("{0} of {1}, {0}", 3, "ten"), "3 of ten, 3"},
        {FormatText("{0:D2}:{1:d2}:{2:00}", 5, 123, -7), "05:123:-07"},
        {FormatText("{0} {1} {2}", 0.1f, 0.1 + 0.2, true), "0.1 0.3 True"},
        {FormatText("{0:F1} {1:F1} {2:F0} {3:F}", 99.96f, 5, 0.5, 1e10), "100.0 5.0 1 10000000000.00"},
        {FormatText("{0:F2} {1:F2} {2:F1}", 1.005, -0.001, 0.04), "1.01 0.00 0.0"},
        {FormatText("{0:N1} {1:N0} {2:N0}", 1234567.25, 999, -1000), "1,234,567.3 999 -1,000"},
        {FormatText("{0:0.##} {1:0.##} {2:0.0#} {3:#,##0}", 2.5, 3, 7.0, 65000), "2.5 3 7.0 65,000"},
        {FormatText("{0:X2} {1:x4} {2:X}", uint8_t(10), 0xBEEF, int32_t(-1)), "0A beef FFFFFFFF"},
        {FormatText("[{0,5}] [{1,-4}] [{2,2}] [{3,3:F1}]", 42, "花", "long", 1), "[   42] [花   ] [long] [1.0]"},
        {FormatText("{0}", std::numeric_limits<int64_t>::min()), "-9223372036854775808"},
        {FormatText("{0:N0}", std::numeric_limits<uint64_t>::max()), "18,446,744,073,709,551,615"},
        {FormatText("{0:yyyy-MM-dd HH:mm:ss}", moment), "2020-03-01 08:00:05"},
        {FormatText("{0:yy/M/d h:mm.fff tt}|{0:t\\M}|{0:'day' d}", moment), "20/3/1 8:00.123 AM|AM|day 1"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(FormatText, ShowsWhatItCannotFillAsItStands) {
    // Each pattern gets the single argument 5. A place with an unknown index, form or size stays
    // in the text as written, and the places around it are still filled; huge widths and
    // precisions count as unknown too.
    const std::pair<const char*, const char*> cases[] = {
        {"{{0}} {0}", "{0} 5"},
        {"{1} {0}", "{1} 5"},
        {"{0", "{0"},
        {"} {0} {", "} 5 {"},
        {"{} {-1} {x} { {0}", "{} {-1} {x} { 5"},
        {"{0:Q3}", "{0:Q3}"},
        {"{0:D2000000000}", "{0:D2000000000}"},
        {"{0,9999}", "{0,9999}"},
        {"{99999999999999999999}", "{99999999999999999999}"},
        {"{0:F-1}", "{0:F-1}"},
        {"", ""},
    };
    for (auto [pattern, expected] : cases)
        EXPECT_EQ(FormatText(pattern, 5), expected);
    // D is for whole numbers, so 0.5 leaves that place as it stands.
    EXPECT_EQ(FormatText("{0:D2} {0}", 0.5), "{0:D2} 0.5");
    EXPECT_EQ(FormatText("100% {0}"), "100% {0}");
}

TEST(FormatText, MomentsOutsideTheCalendarDoNoHarm) {
    EXPECT_EQ(FormatMoment({0, 0}, "yyyy-MM-dd"), "0001-01-01");
    EXPECT_EQ(FormatMoment({std::numeric_limits<int64_t>::min(), 0}, "yyyy-MM-dd"), "0001-01-01");
    // Adding the offset of 600 minutes to the largest tick count would overflow; just some text is
    // expected here, not a certain date.
    EXPECT_FALSE(FormatMoment({std::numeric_limits<int64_t>::max(), 600}, "yyyy-MM-dd").empty());
    // An hour before the first moment still gives a time of day, 23:00.
    EXPECT_EQ(FormatMoment({0, -60}, "HH:mm"), "23:00");
}

} // namespace engine

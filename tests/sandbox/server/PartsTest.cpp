/*
 * Checks that Parts keeps one object for each type, even where two files have types of the same
 * name.
 */
#include "sandbox/server/Parts.h"

#include <gtest/gtest.h>

namespace sandbox {

int& HoursOfOthers(Parts& parts); // PartsOfOthersTest.cpp

namespace {

struct Work {
    int hours = 8;
};

TEST(Parts, EachFileHasItsOwnEvenWhereNamesAreTheSame) {
    Parts parts;
    EXPECT_EQ(parts.Find<Work>(), nullptr);
    // Made on first use with 8, then raised to 9.
    ++parts.Of<Work>().hours;
    EXPECT_EQ(HoursOfOthers(parts), 2);
    EXPECT_EQ(parts.Of<Work>().hours, 9);
    parts.Clear();
    EXPECT_EQ(parts.Of<Work>().hours, 8);
}

} // namespace

} // namespace sandbox

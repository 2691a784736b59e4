/*
 * Checks how numbers become text and text becomes numbers or bools, with no value as the answer to
 * text that doesn't fit.
 */
#include "engine/base/Numbers.h"

#include <limits>

#include <gtest/gtest.h>

namespace engine {

TEST(Numbers, PrintAsPlayersExpect) {
    // Floats show up to 7 digits and doubles up to 15, which hides the error of 0.1 + 0.2. Whole
    // parts with more digits change to an exponent: 12345678.0f and 1e15 do, 999999999999999.0
    // does not. Negative zero loses its sign, and a uint8_t prints as a number, not as a
    // character.
    const std::pair<std::string, const char*> cases[] = {
        {NumberToText(0.5f), "0.5"},
        {NumberToText(0.1f), "0.1"},
        {NumberToText(5.0), "5"},
        {NumberToText(0.1 + 0.2), "0.3"},
        {NumberToText(100.0f / 3), "33.33333"},
        {NumberToText(1234567.0f), "1234567"},
        {NumberToText(12345678.0f), "1.234568E+07"},
        {NumberToText(-0.0), "0"},
        {NumberToText(0.0001), "0.0001"},
        {NumberToText(-0.00000012), "-1.2E-07"},
        {NumberToText(1e15), "1E+15"},
        {NumberToText(999999999999999.0), "999999999999999"},
        {NumberToText(static_cast<uint8_t>(200)), "200"},
        {NumberToText(std::numeric_limits<int64_t>::min()), "-9223372036854775808"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(Numbers, ParseOnlyWholeNumbersThatFit) {
    EXPECT_EQ(ParseNumber<int32_t>(" +42 "), 42);
    EXPECT_EQ(ParseNumber<double>("-1.5e2"), -150);
    EXPECT_EQ(ParseNumber<uint8_t>("255"), 255);
    // Empty text, trailing letters and double signs are refused, and so are 256 and -1, which lie
    // outside uint8_t instead of wrapping around.
    for (const char* text : {"", " ", "x", "7x", "256", "-1", "+-1"})
        EXPECT_EQ(ParseNumber<uint8_t>(text), std::nullopt) << text;
    EXPECT_EQ(ParseBool("TRUE"), true);
    EXPECT_EQ(ParseBool("False"), false);
    EXPECT_EQ(ParseBool("yes"), std::nullopt);
}

} // namespace engine

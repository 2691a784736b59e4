// What scripts can't do with their own numbers and texts: bits, integers of 32 and 64 bits, bytes.
#include <bit>

#include "client/core/Helper.h"
#include "client/script/Offer.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

// A shift by 33 is thus one by 1. Without the mask, C++ leaves shifts of a 32-bit number by 32 or
// more undefined.
constexpr uint32_t bitsOfWord = 31; // shifts go by a number's low five bits

// The number is signed, so its sign is kept: -8 shifted by 1 gives -4.
const Offer<LuaStaticTools::LuaRShift> g_rightShift([](int32_t number, uint32_t offset) {
    return number >> (offset & bitsOfWord);
});
// Shifts unsigned bits, so those past the top just drop out; 1 shifted by 31 gives -2147483648.
const Offer<LuaStaticTools::LuaLShift> g_leftShift([](uint32_t number, uint32_t offset) {
    return static_cast<int32_t>(number << (offset & bitsOfWord));
});
const Offer<LuaStaticTools::LuaAnd> g_and([](int32_t a, int32_t b) { return a & b; });
const Offer<LuaStaticTools::LuaOr> g_or([](int32_t a, int32_t b) { return a | b; });
const Offer<LuaStaticTools::LuaXor> g_xor([](int32_t a, int32_t b) { return a ^ b; });
const Offer<LuaStaticTools::LuaFan> g_not([](int32_t number) { return ~number; });
// Takes positions of bits, not values: 0 and 3 give 1 + 8 = 9. A repeated position changes
// nothing, and an empty list gives 0.
const Offer<LuaStaticTools::LuaOrLShift> g_bits([](const std::vector<int32_t>& param) {
    uint32_t bits = 0;
    for (int32_t position : param)
        bits |= 1u << (static_cast<uint32_t>(position) & bitsOfWord);
    return static_cast<int32_t>(bits);
});

// The bits stay the same in both directions: 4294967295 becomes -1, and -1 becomes 4294967295.
const Offer<LuaStaticTools::UInt2Int> g_signed([](uint32_t number) { return static_cast<int32_t>(number); });
const Offer<LuaStaticTools::Int2UInt> g_unsigned([](int32_t number) { return static_cast<uint32_t>(number); });
// Goes by the value's text. What doesn't parse as a uint32_t gives 0 instead of an error.
const Offer<LuaStaticTools::LuaToUInt> g_toUnsigned([](const Value& value) {
    return ParseNumber<uint32_t>(value.ToText()).value_or(0);
});
const Offer<LuaStaticTools::LuaFloatToStr> g_toText([](double number) {
    return NumberToText(static_cast<float>(number));
});
const Offer<LuaStaticTools::object2Byte> g_toByte([](const Value& value) {
    // Texts are turned away before any conversion, so "7" throws while 7 passes.
    std::optional<uint8_t> byte = value.Is<std::string>() ? std::nullopt : value.To<uint8_t>();
    if (!byte)
        throw ValueError("a byte is needed, not " + value.ToText());
    return *byte;
});

// Seconds as the ticks of the server's clock.
const Offer<LuaStaticTools::getLong> g_ticks([](int64_t seconds) {
    int64_t ticks;
    if (__builtin_mul_overflow(seconds, Clock::ticksPerSecond, &ticks))
        throw ValueError(NumberToText(seconds) + " seconds are too many");
    return ticks;
});

const Offer<LuaStaticTools::readInt> g_readInt([](const std::vector<uint8_t>& bytes, int32_t position) {
    size_t first = static_cast<size_t>(position);
    // The size is compared first because the subtraction is unsigned: with three bytes, 3 - 4
    // would wrap to a huge limit. With six bytes, 2 is the last position allowed.
    if (position < 0 || bytes.size() < sizeof(int32_t) || first > bytes.size() - sizeof(int32_t))
        throw ValueError("there are no four bytes at " + NumberToText(position));
    uint32_t number = 0;
    // The lowest byte comes first, whatever the machine's own order: 1, 2, 0, 0 read as 1 + 2 *
    // 256 = 513.
    for (size_t i = 0; i < sizeof number; ++i)
        number |= static_cast<uint32_t>(bytes[first + i]) << 8 * i;
    return static_cast<int32_t>(number);
});

// Only the low 32 bits remain, so after 2147483647 the count goes on at -2147483648.
const Offer<LuaStaticTools::GetSystTickCount> g_milliseconds([] {
    return static_cast<int32_t>(Clock::Milliseconds());
});

// Times are told in seconds.
const Offer<LuaStaticTools::DistDay> g_days([](int32_t t1, int32_t t2) {
    constexpr int32_t day = 86400;
    // Each time is cut to its day before subtracting, so this counts changes of day, not spans of
    // 24 hours: 86399 and 86400 are 1 apart, 0 and 86399 are 0 apart. It is negative when t2 lies
    // on an earlier day.
    return t2 / day - t1 / day;
});

// Without codes such as "[ff0000]" and "[-]". A text that begins with one keeps them all.
const Offer<LuaStaticTools::GetStringWithOutColor> g_withoutColor([](std::string text) {
    std::string plain;
    size_t done = 0;
    size_t open = text.find('[');
    size_t close = text.find(']');
    // With "a[ff]b[-]c" the rounds append "a" and "b", and the return adds "c". After the first
    // round `open` can't be 0 any more, so codes in a row all go. A "]" that comes before the next
    // "[" ends the loop, and the rest stays as it is, codes included.
    while (open != 0 && open < close && close != std::string::npos) {
        plain.append(text, done, open - done);
        done = close + 1;
        open = text.find('[', done);
        close = text.find(']', done);
    }
    return plain.append(text, done);
});

} // namespace

} // namespace client

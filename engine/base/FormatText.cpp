/*
 * Fills a pattern by copying its plain text and handing what stands between braces to AppendItem.
 * That reads an Item, picks the argument and has it append itself, by way of digits for numbers or
 * a Calendar for moments. Everything is appended to one string. A form that doesn't fit travels
 * back as false, AppendItem takes back what was written, and FormatText shows the item as it was
 * typed.
 */
#include "engine/base/FormatText.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <optional>

#include <fmt/format.h>

#include "engine/base/Clock.h"
#include "engine/base/Decimal.h"
#include "engine/base/Numbers.h"
#include "engine/base/Unicode.h"

namespace engine {

namespace {

// A mistyped form must not fill the memory.
constexpr int maxDigits = 99;
// Also the highest index that an item can name.
constexpr int maxWidth = 999;

// Takes a number off the front of the text and leaves the rest to the caller; on failure the text
// stays as it was. A minus is accepted and only the upper bound is checked, so callers test the
// lower one.
std::optional<int> ReadWhole(std::string_view& text, int most) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || number > most)
        return {};
    text.remove_prefix(static_cast<size_t>(end - text.data()));
    return number;
}

// --- Numbers ---

// `0`, `00`, `0.##`, `#,##0.0`: a 0 is always shown, a # only when it holds a digit.
struct DigitPattern {
    int whole = 0;
    int leastFraction = 0;
    int mostFraction = 0;
    bool grouped = false;

    // `#,##0.0` becomes one whole digit at least, exactly one decimal, and grouping. A second
    // point fails as a foreign letter in the fraction, and a form without any 0 or # is refused.
    static std::optional<DigitPattern> Read(std::string_view form) {
        DigitPattern pattern;
        size_t point = std::min(form.find('.'), form.size());
        std::string_view whole = form.substr(0, point);
        std::string_view fraction = form.substr(std::min(point + 1, form.size()));
        if (form.size() > maxDigits || whole.find_first_not_of("0#,") != std::string_view::npos ||
            fraction.find_first_not_of("0#") != std::string_view::npos || form.find_first_of("0#") == form.npos)
            return {};
        size_t firstZero = std::min(whole.find('0'), whole.size());
        pattern.grouped = whole.find(',') != std::string_view::npos;
        // Places count from the first 0 on, less the commas: `#,##0` gives 1 and `0,000` gives 4.
        pattern.whole = static_cast<int>(whole.size() - firstZero);
        pattern.whole -= static_cast<int>(std::ranges::count(whole.substr(firstZero), ','));
        // Without a 0, rfind gives npos, and adding 1 wraps it to 0.
        pattern.leastFraction = static_cast<int>(fraction.rfind('0') + 1);
        pattern.mostFraction = static_cast<int>(fraction.size());
        return pattern;
    }
};

void AppendDecimal(std::string& text, Decimal number, const DigitPattern& pattern) {
    // Rounding comes before the sign, because it may leave zero: -0.004 as `0.00` has no minus.
    number.RoundTo(pattern.mostFraction);
    if (number.IsNegative())
        text += '-';
    number.AppendWhole(text, pattern.whole, pattern.grouped);
    // No decimals, no point: with `0.##`, 1.5 gives `1.5` and 2 gives `2`.
    if (int fraction = std::max(number.FractionLength(), pattern.leastFraction)) {
        text += '.';
        number.AppendFraction(text, fraction);
    }
}

// The form must not be empty; both callers deal with that case first.
bool AppendDecimal(std::string& text, const Decimal& number, std::string_view form) {
    // Setting this bit turns capitals into small letters and leaves digits and # as they are.
    char letter = static_cast<char>(form[0] | 0x20);
    if (letter == 'f' || letter == 'n') {
        std::string_view rest = form.substr(1);
        // A bare F or N means two decimals. Anything left behind the number, as in `F2x`, spoils
        // the form.
        std::optional<int> digits = rest.empty() ? 2 : ReadWhole(rest, maxDigits);
        if (!digits || *digits < 0 || !rest.empty())
            return false;
        AppendDecimal(text, number, {1, *digits, *digits, letter == 'n'});
        return true;
    }
    std::optional<DigitPattern> pattern = DigitPattern::Read(form);
    if (pattern)
        AppendDecimal(text, number, *pattern);
    return pattern.has_value();
}

template <class T>
bool AppendReal(std::string& text, T number, std::string_view form) {
    // Infinity and NaN have no decimal digits, so they skip the form.
    if (form.empty() || !std::isfinite(number)) {
        text += NumberToText(number);
        return true;
    }
    return AppendDecimal(text, Decimal(number), form);
}

bool AppendWholeNumber(std::string& text, uint64_t bits, int size, bool isSigned, std::string_view form) {
    // TextArgument widens with the sign, so this test holds for each size of signed number.
    bool negative = isSigned && static_cast<int64_t>(bits) < 0;
    // Unsigned subtraction also works for the lowest int64_t, whose magnitude no int64_t can hold.
    uint64_t magnitude = negative ? 0 - bits : bits;
    char letter = form.empty() ? 'd' : static_cast<char>(form[0] | 0x20);
    if (letter != 'd' && letter != 'x')
        return AppendDecimal(text, Decimal(magnitude, negative), form);

    std::string_view rest = form.substr(std::min<size_t>(1, form.size()));
    std::optional<int> digits = rest.empty() ? 1 : ReadWhole(rest, maxDigits);
    if (!digits || *digits < 0 || !rest.empty())
        return false;
    // The padding counts digits without the sign: -5 as D3 is `-005`.
    if (letter == 'd') {
        fmt::format_to(std::back_inserter(text), "{}{:0{}}", negative ? "-" : "", magnitude, *digits);
        return true;
    }
    // Cuts off the widened sign, so an int8_t of -1 shows as `ff`. Eight bytes are left out
    // because a shift by 64 is undefined.
    uint64_t shown = size < 8 ? bits & ((uint64_t(1) << size * 8) - 1) : bits;
    if (form[0] == 'x')
        fmt::format_to(std::back_inserter(text), "{:0{}x}", shown, *digits);
    else
        fmt::format_to(std::back_inserter(text), "{:0{}X}", shown, *digits);
    return true;
}

// --- Moments ---

struct Calendar {
    int year, month, day, hour, minute, second, ticks;

    explicit Calendar(const Moment& moment) {
        using namespace std::chrono;
        constexpr int64_t ticksPerDay = 86'400 * Clock::ticksPerSecond;
        int64_t shift = moment.offsetMinutes * 60 * Clock::ticksPerSecond;
        // The clamp keeps the sums within int64_t: its upper end is about 3.2e18 ticks, and the
        // type reaches 9.2e18.
        int64_t local = std::clamp<int64_t>(moment.utcTicks, 0, 9999 * 366 * ticksPerDay) + shift;
        // Rounds down where plain division would round towards zero. Tick 0 with an offset of -60
        // minutes falls on day -1 at 23:00.
        int64_t wholeDays = (local >= 0 ? local : local - ticksPerDay + 1) / ticksPerDay;
        int64_t ofDay = local - wholeDays * ticksPerDay;
        year_month_day date = sys_days(std::chrono::year(1) / 1 / 1) + days(wholeDays);
        year = static_cast<int>(date.year());
        month = static_cast<int>(static_cast<unsigned>(date.month()));
        day = static_cast<int>(static_cast<unsigned>(date.day()));
        int seconds = static_cast<int>(ofDay / Clock::ticksPerSecond);
        hour = seconds / 3600;
        minute = seconds / 60 % 60;
        second = seconds % 60;
        ticks = static_cast<int>(ofDay % Clock::ticksPerSecond);
    }
};

void AppendCalendarField(std::string& text, const Calendar& calendar, char letter, int count) {
    auto number = [&](int value, int digits) { fmt::format_to(std::back_inserter(text), "{:0{}}", value, digits); };
    switch (letter) {
    case 'y':
        // One or two letters show the year within its century: 2024 as `yy` is 24.
        return number(count > 2 ? calendar.year : calendar.year % 100, count);
    case 'M':
        return number(calendar.month, count);
    case 'd':
        return number(calendar.day, count);
    case 'H':
        return number(calendar.hour, count);
    case 'h':
        // Hours 0 and 12 both become 12, and 13 becomes 1.
        return number((calendar.hour + 11) % 12 + 1, count);
    case 'm':
        return number(calendar.minute, count);
    case 's':
        return number(calendar.second, count);
    case 'f':
        // A tick is a seventh decimal of a second. `fff` cuts to the milliseconds and doesn't
        // round.
        text += fmt::format("{:07}", calendar.ticks).substr(0, static_cast<size_t>(count));
        return;
    case 't':
        text += std::string_view(calendar.hour < 12 ? "AM" : "PM").substr(0, static_cast<size_t>(count));
        return;
    default:
        // Separators such as - and : come through here, as often as they stand in the form.
        text.append(static_cast<size_t>(count), letter);
    }
}

// --- The template ---

struct Item {
    int index = 0;
    int width = 0;
    std::string_view form;

    // What stands between the braces.
    static std::optional<Item> Read(std::string_view text) {
        Item item;
        std::optional<int> index = ReadWhole(text, maxWidth);
        if (!index || *index < 0)
            return {};
        item.index = *index;
        if (text.starts_with(',')) {
            text.remove_prefix(1);
            std::optional<int> width = ReadWhole(text, maxWidth);
            // ReadWhole has checked the upper end; this is the lower one, as a width may be
            // negative.
            if (!width || *width < -maxWidth)
                return {};
            item.width = *width;
        }
        if (text.starts_with(':'))
            item.form = text.substr(1);
        else if (!text.empty())
            return {};
        return item;
    }
};

bool AppendItem(std::string& text, std::string_view braced, std::span<const TextArgument> arguments) {
    std::optional<Item> item = Item::Read(braced);
    if (!item || static_cast<size_t>(item->index) >= arguments.size())
        return false;
    size_t start = text.size();
    if (!arguments[static_cast<size_t>(item->index)].AppendTo(text, item->form)) {
        // Drops whatever a failed argument has appended, so that the item can be shown as typed
        // instead.
        text.resize(start);
        return false;
    }
    if (item->width != 0) {
        size_t width = static_cast<size_t>(std::abs(item->width));
        // Measured by Utf16Length, not in bytes. A `7` with width 3 gets two spaces before it,
        // with -3 two behind it. Longer items are not cut.
        size_t length = Utf16Length(std::string_view(text).substr(start));
        if (length < width)
            text.insert(item->width > 0 ? start : text.size(), width - length, ' ');
    }
    return true;
}

} // namespace

// Only numbers can refuse a form. Texts ignore it, and FormatMoment makes something of any form.
bool TextArgument::AppendTo(std::string& text, std::string_view form) const {
    if (auto* whole = std::get_if<Whole>(&m_value))
        return AppendWholeNumber(text, whole->bits, whole->size, whole->isSigned, form);
    if (auto* number = std::get_if<float>(&m_value))
        return AppendReal(text, *number, form);
    if (auto* number = std::get_if<double>(&m_value))
        return AppendReal(text, *number, form);
    if (auto* moment = std::get_if<Moment>(&m_value))
        text += FormatMoment(*moment, form.empty() ? "yyyy-MM-dd HH:mm:ss" : form);
    else
        text += std::get<std::string_view>(m_value);
    return true;
}

std::string FormatText(std::string_view pattern, std::span<const TextArgument> arguments) {
    std::string text;
    text.reserve(pattern.size() + 16);
    while (!pattern.empty()) {
        size_t brace = std::min(pattern.find_first_of("{}"), pattern.size());
        text += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        // Looked for ahead of items, so `{{0}}` gives `{0}` and no argument.
        if (pattern.starts_with("{{") || pattern.starts_with("}}")) {
            text += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        // The first closing brace ends the item, so a form can't contain one.
        size_t end = pattern.find('}');
        if (pattern.starts_with('{') && end != std::string_view::npos &&
            AppendItem(text, pattern.substr(1, end - 1), arguments)) {
            pattern.remove_prefix(end + 1);
        } else {
            // Only the one brace is copied, and the search goes on right behind it. An item
            // without an argument thus comes out whole, and later items are still filled. At the
            // end of the pattern there is nothing left to copy.
            text += pattern.substr(0, 1);
            pattern.remove_prefix(std::min<size_t>(1, pattern.size()));
        }
    }
    return text;
}

std::string FormatMoment(const Moment& moment, std::string_view form) {
    Calendar calendar(moment);
    std::string text;
    for (size_t i = 0; i < form.size();) {
        char letter = form[i];
        // A backslash at the very end has nothing to protect and is shown itself.
        if (letter == '\\' && i + 1 < form.size()) {
            text += form[i + 1];
            i += 2;
        } else if (size_t end = letter == '\'' ? form.find('\'', i + 1) : form.npos; end != form.npos) {
            text += form.substr(i + 1, end - i - 1);
            i = end + 1;
        } else {
            // A run of one letter is one field, so `yyyy` has a count of 4. A quote that is never
            // closed also ends up here and is shown.
            size_t count = std::min(form.find_first_not_of(letter, i), form.size()) - i;
            AppendCalendarField(text, calendar, letter, static_cast<int>(count));
            i += count;
        }
    }
    return text;
}

} // namespace engine

// Fills texts such as `{0} of {1:D2}` that tables, windows and scripts bring along.
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// A point in time as a clock on the wall shows it: UTC in ticks of 100 ns since 0001-01-01, and the minutes that
// local time is ahead of it. Clock.h has both.
struct Moment {
    int64_t utcTicks = 0;
    int offsetMinutes = 0;
};

// What stands in for one `{n}`. Only looks on a text, so it must not outlive it.
class TextArgument {
public:
    template <std::integral T>
    TextArgument(T number) : m_value(Whole{static_cast<uint64_t>(number), sizeof(T), std::signed_integral<T>}) {}
    TextArgument(bool value) : m_value(value ? "True" : "False") {}
    TextArgument(float number) : m_value(number) {}
    TextArgument(double number) : m_value(number) {}
    TextArgument(std::string_view text) : m_value(text) {}
    TextArgument(const char* text) : m_value(text) {}
    TextArgument(const std::string& text) : m_value(text) {}
    TextArgument(const Moment& moment) : m_value(moment) {}

    // Appends the value in the form that stands behind the colon. False when there is no such form for it.
    bool AppendTo(std::string& text, std::string_view form) const;

private:
    struct Whole {
        uint64_t bits;
        uint8_t size;
        bool isSigned;
    };

    std::variant<Whole, float, double, std::string_view, Moment> m_value;
};

// Replaces `{index,width:form}` and turns `{{` and `}}` into single braces. A negative width fills up on the right.
// The forms are D2, X2, F1 and N1 with any number of digits, patterns such as 00 and 0.##, and yyyy-MM-dd HH:mm:ss
// for moments. What is malformed or has no argument is shown as it stands.
std::string FormatText(std::string_view pattern, std::span<const TextArgument> arguments);

template <class... Args>
    requires(std::convertible_to<const Args&, TextArgument> && ...)
std::string FormatText(std::string_view pattern, const Args&... arguments) {
    const TextArgument list[] = {TextArgument(arguments)..., TextArgument("")};
    return FormatText(pattern, std::span(list, sizeof...(Args)));
}

// A moment in a form such as `yyyy-MM-dd HH:mm:ss`; also h (12 hours), t (A or P), f (parts of a second), 'text' and
// \x for letters that stand for themselves.
std::string FormatMoment(const Moment& moment, std::string_view form);

} // namespace engine

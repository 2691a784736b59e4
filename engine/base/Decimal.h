// The decimal figures of a number, from which every printed form is made.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class Decimal {
public:
    // Floats have 7 significant digits and doubles 15: what lies beyond is noise of the binary form. Only for
    // finite values.
    explicit Decimal(float value) : Decimal(value, 7) {}
    explicit Decimal(double value) : Decimal(value, 15) {}
    Decimal(uint64_t magnitude, bool negative);

    // Cuts to so many digits after the point; a half is rounded away from zero.
    void RoundTo(int decimals);

    // Without trailing zeros; empty for zero.
    std::string_view Digits() const { return {m_digits.data(), static_cast<size_t>(m_count)}; }
    // How many of the digits stand before the point; 0 or less when zeros follow it first.
    int PointPosition() const { return m_point; }
    bool IsNegative() const { return m_negative; }

    // The digits before the point, at least `minimum` of them, in groups of three when asked for.
    void AppendWhole(std::string& text, int minimum, bool grouped = false) const;
    // The digits after the point, filled up with zeros.
    void AppendFraction(std::string& text, int count) const;
    int FractionLength() const { return m_count > m_point ? m_count - m_point : 0; }

private:
    Decimal(double value, int significant);

    char DigitAt(int index) const { return index >= 0 && index < m_count ? m_digits[static_cast<size_t>(index)] : '0'; }
    void Trim();

    std::array<char, 20> m_digits{};
    int m_count = 0;
    int m_point = 0;
    bool m_negative = false;
};

} // namespace engine

#pragma once

#include "engine/data/CustomValue.h"

#include <compare>

namespace engine {

/// An exact amount of money: a whole number of ten-thousandths. What is finer than that is rounded, halves away from
/// zero; what is too large stops at the largest amount.
class Decimal {
public:
    constexpr Decimal() = default;
    constexpr Decimal(int whole) : _tenThousandths(static_cast<int64_t>(whole) * One) {}
    static Decimal From(double value);
    /// Digits with an optional sign and decimal point.
    static std::optional<Decimal> Parse(std::string_view text);

    double ToDouble() const { return static_cast<double>(_tenThousandths) / One; }
    /// With the decimals that it needs.
    std::string ToText() const;

    friend Decimal operator+(Decimal a, Decimal b);
    friend Decimal operator-(Decimal a, Decimal b);
    friend Decimal operator*(Decimal a, Decimal b);
    /// Throws std::domain_error for a division by zero.
    friend Decimal operator/(Decimal a, Decimal b);
    friend constexpr auto operator<=>(Decimal a, Decimal b) = default;

private:
    static constexpr int64_t One = 10000;
    static Decimal FromTenThousandths(int64_t count);

    int64_t _tenThousandths = 0;
};

template <>
struct CustomValue<Decimal> {
    static const CustomOperations Operations;
};

}  // namespace engine

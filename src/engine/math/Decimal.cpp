/*
 * Does the arithmetic and text conversion of amounts on 64-bit counts of ten-thousandths.
 * Products, quotients, differences and parsed digits pass through 128 bits and come back by way of
 * DivideRounded, which rounds and limits them in one place.
 */
#include "engine/math/Decimal.h"

#include "engine/math/Numbers.h"

namespace engine {

namespace {

/// Products of two amounts don't fit into 64 bits.
using Wide = __int128;

// The divisor mustn't be zero. 15 / 10 becomes 20 / 10 = 2, and -15 / 10 becomes -2.
int64_t DivideRounded(Wide number, Wide divisor) {
    const Wide half = (divisor < 0 ? -divisor : divisor) / 2;
    // Truncating after a step of half a unit away from zero. An odd divisor has no exact halves.
    const Wide quotient = (number < 0 ? number - half : number + half) / divisor;
    constexpr Wide Min = std::numeric_limits<int64_t>::min(), Max = std::numeric_limits<int64_t>::max();
    return static_cast<int64_t>(std::clamp(quotient, Min, Max));
}

}  // namespace

Decimal Decimal::FromTenThousandths(int64_t count) {
    Decimal amount;
    amount._tenThousandths = count;
    return amount;
}

Decimal Decimal::From(double value) { return FromTenThousandths(RoundToInt64(RoundAway(value * One))); }

std::optional<Decimal> Decimal::Parse(std::string_view text) {
    const bool isNegative = text.starts_with('-');
    if (isNegative || text.starts_with('+')) text.remove_prefix(1);
    const size_t point = std::min(text.find('.'), text.size());
    std::string digits(text.substr(0, point));
    digits += text.substr(std::min(point + 1, text.size()));
    // Digits are required before the point and, if there is one, behind it: "5" and "0.5" pass,
    // ".5", "5." and "1.2.3" don't.
    const bool isNumber =
        point > 0 && point + 1 != text.size() && digits.find_first_not_of("0123456789") == std::string::npos;
    if (!isNumber) return std::nullopt;

    // "12.34567" leaves 1234567, which rounds to 123457, that is 12.3457. Later digits can't
    // change a rounding by halves.
    digits.resize(point + 5, '0');  // the four decimals and the one that rounds them
    Wide count = 0;
    for (const char digit : digits) {
        count = count * 10 + (digit - '0');
        // Too large a text is refused, not limited. Checking at every digit also keeps the 128
        // bits from overflowing.
        if (count / 10 > std::numeric_limits<int64_t>::max()) return std::nullopt;
    }
    return FromTenThousandths(DivideRounded(isNegative ? -count : count, 10));
}

std::string Decimal::ToText() const {
    // The unsigned form also holds the smallest amount's digits.
    const uint64_t count = _tenThousandths < 0 ? -static_cast<uint64_t>(_tenThousandths) : _tenThousandths;
    // Adding One keeps the leading zeros: for 12.05 the rest 500 becomes "10500", then "0500",
    // then "05".
    std::string fraction = std::to_string(count % One + One).substr(1);
    fraction.resize(fraction.find_last_not_of('0') + 1);
    return (_tenThousandths < 0 ? "-" : "") + std::to_string(count / One) + (fraction.empty() ? "" : "." + fraction);
}

Decimal operator+(Decimal a, Decimal b) {
    return Decimal::FromTenThousandths(AddSaturated(a._tenThousandths, b._tenThousandths));
}
Decimal operator-(Decimal a, Decimal b) {
    // Dividing by 1 rounds nothing and only limits the result.
    return Decimal::FromTenThousandths(DivideRounded(static_cast<Wide>(a._tenThousandths) - b._tenThousandths, 1));
}
Decimal operator*(Decimal a, Decimal b) {
    return Decimal::FromTenThousandths(
        DivideRounded(static_cast<Wide>(a._tenThousandths) * b._tenThousandths, Decimal::One));
}
Decimal operator/(Decimal a, Decimal b) {
    if (b._tenThousandths == 0) throw std::domain_error("An amount of money was divided by zero");
    // Scaled before dividing to keep the decimals: 1 / 3 is 100000000 / 30000, or 0.3333.
    return Decimal::FromTenThousandths(
        DivideRounded(static_cast<Wide>(a._tenThousandths) * Decimal::One, b._tenThousandths));
}

}  // namespace engine

/*
 * Fills the numbered placeholders of a pattern with arguments. FormatAll copies the plain text and
 * hands each placeholder to AppendPlaceholder, which parses the index and style and lets a Writer
 * append the value. Styled numbers and all finite reals are turned into decimal digits first and
 * then rounded, padded and grouped as text, so what is rounded is what a reader would see.
 * Mistakes in a pattern surface as FormatError, to which FormatAll adds the whole pattern.
 */
#include "engine/math/Format.h"

#include "engine/data/Enum.h"
#include "engine/math/Decimal.h"
#include "engine/math/Vector3.h"

#include <charconv>

namespace engine {

using detail::ArgumentKind, detail::FormatArgument;

namespace {

enum class StyleKind { Plain, Number, Integer, Hexadecimal };

/// What stands behind the colon of a placeholder.
struct NumberStyle {
    StyleKind Kind = StyleKind::Plain;
    bool IsGrouped = false;
    // With 1, a half reads "0.5"; with 0 it reads ".5".
    size_t MinWhole = 1;  // digits before the point, or of the integer
    size_t MinFraction = 0;
    size_t MaxFraction = 0;
};

constexpr NumberStyle TwoDecimals{.Kind = StyleKind::Number, .MinFraction = 2, .MaxFraction = 2};

// Reads a style drawn with digits: "0" is a place that is always shown, "#" one shown only when
// needed. "#0.0#" gives at least one whole digit and one or two decimals, so 3 becomes "3.0" and
// 3.14159 becomes "3.14".
std::optional<NumberStyle> ParsePicture(std::string_view text) {
    const size_t point = std::min(text.find('.'), text.size());
    const std::string_view whole = text.substr(0, point);
    const std::string_view fraction = text.substr(std::min(point + 1, text.size()));
    // At least one place must stand before the point, and a second point is refused.
    if (whole.empty() || text.find_first_not_of("0#.") != std::string_view::npos || fraction.contains('.')) {
        return std::nullopt;
    }
    // Where no "0" is found, npos is capped by the size for the whole part and wraps to 0 by the +
    // 1 for the fraction.
    return NumberStyle{.Kind = StyleKind::Number,
                       .MinWhole = whole.size() - std::min(whole.find('0'), whole.size()),
                       .MinFraction = fraction.rfind('0') + 1,
                       .MaxFraction = fraction.size()};
}

std::optional<NumberStyle> ParseStyle(std::string_view text) {
    // Makes "{0:}" an error, and must come first because the code below looks at text[0] and
    // starts behind it.
    if (text.empty()) return std::nullopt;
    size_t digits = 0;
    const char* end = text.data() + text.size();
    // Tried for pictures too, whose result is then ignored. A letter without digits, like "F",
    // counts as an error, as does "F2x".
    const auto [rest, error] = std::from_chars(text.data() + 1, end, digits);
    // More digits than this are a typing error, and would only fill the memory.
    const bool hasDigits = error == std::errc() && rest == end && digits < 100;
    switch (text[0]) {
        case 'F':
        case 'N':
            if (!hasDigits) return std::nullopt;
            return NumberStyle{
                .Kind = StyleKind::Number, .IsGrouped = text[0] == 'N', .MinFraction = digits, .MaxFraction = digits};
        case 'D':
        case 'X':
            if (!hasDigits) return std::nullopt;
            return NumberStyle{.Kind = text[0] == 'D' ? StyleKind::Integer : StyleKind::Hexadecimal,
                               .MinWhole = std::max<size_t>(digits, 1)};
        default:
            return ParsePicture(text);
    }
}

void InsertSeparators(std::string& digits, char separator) {
    // Works from the right, so an insertion doesn't shift the places still to come: 1234567
    // becomes "1234,567", then "1,234,567". The text must not hold a sign, which would be counted
    // as a digit.
    for (size_t i = digits.size(); i > 3; i -= 3) digits.insert(i - 3, 1, separator);
}

/// A number as people write it.
struct Digits {
    bool IsNegative = false;
    std::string Whole;     // without leading zeros: empty below 1
    std::string Fraction;  // without trailing zeros

    // Expects plain decimal notation without an exponent. "-0.50" gives a negative number with an
    // empty Whole and the Fraction "5".
    explicit Digits(std::string_view text) {
        if (text.starts_with('-')) {
            IsNegative = true;
            text.remove_prefix(1);
        }
        const size_t point = std::min(text.find('.'), text.size());
        Whole = text.substr(0, point);
        Whole.erase(0, Whole.find_first_not_of('0'));
        Fraction = text.substr(std::min(point + 1, text.size()));
        DropTrailingZeros();
    }

    // Rounds halves away from zero, looking at the first dropped digit alone. 9.996 at two
    // decimals: "99" rolls over to "00", the carry turns "9" into "0", and a new "1" in front
    // makes it 10.
    void Round(size_t decimals) {
        if (Fraction.size() <= decimals) return;
        const bool goesUp = Fraction[decimals] >= '5';
        Fraction.resize(decimals);
        // The order matters: the fraction counts up first, and only its overflow reaches the whole
        // part. With no decimals kept, the empty fraction passes the one straight on.
        if (goesUp && !CountUp(Fraction) && !CountUp(Whole)) Whole.insert(0, 1, '1');
        DropTrailingZeros();
    }

    // Rounds and pads the members in place, so the object is used up by the call.
    void AppendTo(std::string& text, const NumberStyle& style) {
        Round(style.MaxFraction);
        // Decided after rounding, so that -0.001 with two decimals reads "0.00" and not "-0.00".
        if (IsNegative && !(Whole.empty() && Fraction.empty())) text += '-';
        if (Whole.size() < style.MinWhole) Whole.insert(0, style.MinWhole - Whole.size(), '0');
        if (Fraction.size() < style.MinFraction) Fraction.resize(style.MinFraction, '0');
        if (style.IsGrouped) InsertSeparators(Whole, ',');
        text += Whole;
        if (!Fraction.empty()) text.append(1, '.').append(Fraction);
    }

private:
    /// False when all were nines: the next place takes the one.
    static bool CountUp(std::string& digits) {
        for (size_t i = digits.size(); i > 0; --i) {
            if (digits[i - 1] != '9') {
                ++digits[i - 1];
                return true;
            }
            digits[i - 1] = '0';
        }
        return false;
    }
    void DropTrailingZeros() { Fraction.resize(Fraction.find_last_not_of('0') + 1); }
};

// Without a precision, to_chars gives the shortest digits that read back as the same value of that
// type. The value must be finite.
Digits DigitsOf(std::floating_point auto value) {
    std::array<char, 1200> text;  // the smallest double has more than a thousand decimals
    const char* end = std::to_chars(text.begin(), text.end(), value, std::chars_format::fixed).ptr;
    return Digits({text.data(), end});
}

std::string Hexadecimal(uint64_t value, size_t minDigits) {
    std::string digits;
    // The lowest digit comes first, hence the insertion in front. 255 with four digits gives
    // "00FF"; zero with one gives "0".
    for (; value != 0 || digits.size() < minDigits; value /= 16) digits.insert(0, 1, "0123456789ABCDEF"[value % 16]);
    return digits;
}

/// Appends one value in the style of its placeholder. Texts, names and truth values have only one form.
class Writer {
public:
    // Keeps references to both, so the text and the style must outlive the writer.
    Writer(std::string& text, const NumberStyle& style) : _text(text), _style(style) {}

    void Append(const FormatArgument& value) const {
        switch (value.Kind) {
            case ArgumentKind::Bool:
                _text += value.Integer ? "True" : "False";
                break;
            case ArgumentKind::Signed:
                AppendInteger(std::to_string(value.Integer), value);
                break;
            case ArgumentKind::Unsigned:
                AppendInteger(std::to_string(static_cast<uint64_t>(value.Integer)), value);
                break;
            case ArgumentKind::Float:
                // Narrowed back to float before the digits are made; as a double, 0.1f would show
                // the digits of its binary error.
                AppendReal(static_cast<float>(value.Real), 7);
                break;
            case ArgumentKind::Double:
                AppendReal(value.Real, 15);
                break;
            case ArgumentKind::Text:
                _text += value.Text;
                break;
            case ArgumentKind::Enum: {
                const std::string_view name = value.Enum.Description->NameOf(value.Enum.Value);
                // An enum value without a name appears as its number.
                _text += name.empty() ? std::to_string(value.Enum.Value) : name;
                break;
            }
            case ArgumentKind::Vector2: {
                const auto& vector = *static_cast<const Vector2*>(value.Object);
                AppendList({vector.X, vector.Y}, TwoDecimals);
                break;
            }
            case ArgumentKind::Vector2Int: {
                const auto& vector = *static_cast<const Vector2Int*>(value.Object);
                AppendList({vector.X, vector.Y}, {});
                break;
            }
            case ArgumentKind::Vector3: {
                const auto& vector = *static_cast<const Vector3*>(value.Object);
                AppendList({vector.X, vector.Y, vector.Z}, TwoDecimals);
                break;
            }
            case ArgumentKind::Decimal:
                AppendDecimals(Digits(static_cast<const Decimal*>(value.Object)->ToText()), AllDigits);
                break;
        }
    }

private:
    // An amount has at most 19 digits, so this limit doesn't round one.
    static constexpr size_t AllDigits = 32;

    void AppendInteger(const std::string& digits, const FormatArgument& value) const {
        if (_style.Kind == StyleKind::Plain) {
            _text += digits;
        } else if (_style.Kind == StyleKind::Hexadecimal) {
            // Negative numbers show the bits that their type has.
            const uint64_t bits = static_cast<uint64_t>(value.Integer) & (~uint64_t{0} >> (64 - 8 * value.Size));
            // For a one-byte -1 the mask is shifted by 56 and leaves "FF". Size must lie between 1
            // and 8, as a shift by 64 is undefined.
            _text += Hexadecimal(bits, _style.MinWhole);
        } else {
            // Number styles work on integers too: 5 with "F2" gives "5.00", and -5 with "D3" gives
            // "-005".
            Digits(digits).AppendTo(_text, _style);
        }
    }

    void AppendReal(std::floating_point auto value, size_t significant) const {
        // These have no digits to work on and are written the same in every style.
        if (std::isnan(value)) {
            _text += "NaN";
        } else if (std::isinf(value)) {
            _text += value < 0 ? "-Infinity" : "Infinity";
        } else {
            AppendDecimals(DigitsOf(value), significant);
        }
    }

    void AppendDecimals(Digits digits, size_t significant) const {
        if (_style.Kind == StyleKind::Integer || _style.Kind == StyleKind::Hexadecimal) {
            throw FormatError("\"D\" and \"X\" are for integers");
        }
        if (_style.Kind == StyleKind::Number) return digits.AppendTo(_text, _style);
        // The first significant digit may stand behind zeros.
        const size_t zeros = digits.Whole.empty() ? digits.Fraction.find_first_not_of('0') : 0;
        // Limited so that the subtraction below can't wrap around. Whole digits aren't cut:
        // 123456789 keeps all nine even with 7 significant ones.
        const size_t whole = std::min(digits.Whole.size(), significant);
        // With 7 significant digits, 0.00123456789 has two zeros and gets 9 decimals: 0.001234568.
        // An empty fraction is handled apart, since for the number 0 the count of zeros would be
        // npos.
        digits.AppendTo(_text, {.MaxFraction = digits.Fraction.empty() ? 0 : significant - whole + zeros});
    }

    void AppendList(std::initializer_list<FormatArgument> values, const NumberStyle& usualStyle) const {
        // A style in the placeholder applies to every component, and the usual one steps in when
        // there is none. Both are references to styles that outlive this call, so no copy is
        // needed.
        const Writer writer(_text, _style.Kind == StyleKind::Plain ? usualStyle : _style);
        const char* separator = "(";
        for (const FormatArgument& value : values) {
            // Gives the opening bracket the first time and the comma from then on: "(1.00, 2.50)".
            _text += std::exchange(separator, ", ");
            writer.Append(value);
        }
        _text += ')';
    }

    std::string& _text;
    const NumberStyle& _style;
};

/// Reads "0:F2}" and gives what follows the brace.
std::string_view AppendPlaceholder(std::string& text, std::string_view rest,
                                   std::initializer_list<FormatArgument> arguments) {
    const size_t end = rest.find('}');
    if (end == std::string_view::npos) throw FormatError("a brace isn't closed");
    const std::string_view inside = rest.substr(0, end);
    size_t index = 0;
    const auto [colon, error] = std::from_chars(inside.data(), inside.data() + inside.size(), index);
    const std::string_view behind = inside.substr(colon - inside.data());
    // The index must be followed by the end or a colon, so "{}", "{name}" and "{0,5}" all fail
    // here.
    if (error != std::errc() || !(behind.empty() || behind.starts_with(':'))) {
        throw FormatError("{" + std::string(inside) + "} has no number");
    }
    if (index >= arguments.size()) throw FormatError("{" + std::string(inside) + "} has no argument");
    // No colon means the plain style, while a colon must be followed by a valid one.
    const std::optional<NumberStyle> style = behind.empty() ? NumberStyle{} : ParseStyle(behind.substr(1));
    if (!style) throw FormatError("{" + std::string(inside) + "} has an unknown specifier");
    Writer(text, *style).Append(arguments.begin()[index]);
    return rest.substr(end + 1);
}

}  // namespace

std::string detail::FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
    std::string text;
    try {
        for (std::string_view rest = pattern; !rest.empty();) {
            const size_t brace = std::min(rest.find_first_of("{}"), rest.size());
            text += rest.substr(0, brace);
            rest.remove_prefix(brace);
            if (rest.empty()) break;
            // Doubled braces stand for one literal brace and must be tested before the single
            // ones, or "{{" would open a placeholder.
            if (rest.starts_with("{{") || rest.starts_with("}}")) {
                text += rest[0];
                rest.remove_prefix(2);
            } else if (rest[0] == '{') {
                // Continues behind the closing brace. Inserted values aren't scanned again, so
                // braces in an argument stay as they are.
                rest = AppendPlaceholder(text, rest.substr(1), arguments);
            } else {
                throw FormatError("a brace is closed that isn't open");
            }
        }
    } catch (const FormatError& error) {
        // Caught here because only this function knows the whole pattern; the text built so far is
        // dropped.
        throw FormatError("Pattern \"" + std::string(pattern) + "\": " + error.what());
    }
    return text;
}

std::string GroupDigits(int64_t number, char separator) {
    std::string text = std::to_string(number);
    const std::string sign = number < 0 ? "-" : "";
    // The sign is set aside while grouping, or -123456 would become "-,123,456". Working on the
    // text also avoids negating the smallest int64_t, which would overflow.
    text.erase(0, sign.size());
    InsertSeparators(text, separator);
    return sign + text;
}

}  // namespace engine

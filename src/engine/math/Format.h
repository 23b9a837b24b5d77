#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

// Format("{0}/{1}", 3, 5) gives 3/5. Placeholders may repeat, change their order or be missing; "{{" and "}}" stand for
// braces. There is always a decimal point, whatever the language.
//
//   {0}       integer: its digits. Float: up to 7 significant digits (double: 15), whole numbers in full, no exponent.
//             Bool: True, False. Enumeration: the name. Vector: (1.00, 0.00, 2.50). Text and Decimal as they are.
//   {0:F2}    two decimals
//   {0:N0}    the same with "," between thousands
//   {0:D2}    integer with at least two digits; X4: hexadecimal, at least four
//   {0:0.0#}  0: always a digit, #: a digit if there is one
//
// Halves are rounded away from zero, on the shortest text that reads back as the same number; -0 is shown as 0.

namespace engine {

struct EnumDescription;
struct Vector2;
struct Vector2Int;
struct Vector3;
class Decimal;

/// The pattern is broken: an unknown specifier, an open brace, a placeholder without argument. Patterns come from
/// designers and translators, so callers fall back to the plain text.
class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

namespace detail {

struct EnumArgument {
    const EnumDescription* Description;
    int64_t Value;
};

using FormatArgument = std::variant<bool, int32_t, uint32_t, int64_t, uint64_t, float, double, std::string_view,
                                    EnumArgument, const Vector2*, const Vector2Int*, const Vector3*, const Decimal*>;

template <class T>
FormatArgument ToFormatArgument(const T& value) {
    if constexpr (std::is_same_v<T, char>) {
        return std::string_view(&value, 1);
    } else if constexpr (std::is_same_v<T, bool> || std::floating_point<T>) {
        return value;
    } else if constexpr (std::signed_integral<T>) {
        return static_cast<std::conditional_t<(sizeof(T) > 4), int64_t, int32_t>>(value);
    } else if constexpr (std::unsigned_integral<T>) {
        return static_cast<std::conditional_t<(sizeof(T) > 4), uint64_t, uint32_t>>(value);
    } else if constexpr (std::is_enum_v<T>) {
        return EnumArgument{&DescribeEnum(value), static_cast<int64_t>(value)};
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        return std::string_view(value);
    } else {
        return &value;
    }
}

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments);

}  // namespace detail

template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
    return detail::FormatAll(pattern,
                             std::array<detail::FormatArgument, sizeof...(Args)>{detail::ToFormatArgument(args)...});
}

/// 1 234 567
std::string GroupDigits(int64_t number, char separator);

}  // namespace engine

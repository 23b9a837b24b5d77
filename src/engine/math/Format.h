#pragma once

#include <initializer_list>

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

enum class ArgumentKind : uint8_t {
    Bool,
    Signed,
    Unsigned,
    Float,
    Double,
    Text,
    Enum,
    Vector2,
    Vector2Int,
    Vector3,
    Decimal
};

/// A value of any type that Format takes, for the length of the call. Not a std::variant: half of all files include
/// this header, and here it costs the compiler next to nothing.
struct FormatArgument {
    struct EnumValue {
        const EnumDescription* Description;
        int64_t Value;
    };

    template <std::integral T>
    FormatArgument(T value)
        : Kind(std::is_same_v<T, bool> ? ArgumentKind::Bool
               : std::is_signed_v<T>   ? ArgumentKind::Signed
                                       : ArgumentKind::Unsigned),
          Size(sizeof(T)),
          Integer(static_cast<int64_t>(value)) {}
    FormatArgument(float value) : Kind(ArgumentKind::Float), Real(value) {}
    FormatArgument(double value) : Kind(ArgumentKind::Double), Real(value) {}
    FormatArgument(const char& value) : Kind(ArgumentKind::Text), Text(&value, 1) {}
    FormatArgument(const char* value) : Kind(ArgumentKind::Text), Text(value) {}
    FormatArgument(const std::string& value) : Kind(ArgumentKind::Text), Text(value) {}
    FormatArgument(std::string_view value) : Kind(ArgumentKind::Text), Text(value) {}
    template <class E>
        requires std::is_enum_v<E>
    FormatArgument(E value) : Kind(ArgumentKind::Enum), Enum{&DescribeEnum(value), static_cast<int64_t>(value)} {}
    FormatArgument(const Vector2& value) : Kind(ArgumentKind::Vector2), Object(&value) {}
    FormatArgument(const Vector2Int& value) : Kind(ArgumentKind::Vector2Int), Object(&value) {}
    FormatArgument(const Vector3& value) : Kind(ArgumentKind::Vector3), Object(&value) {}
    FormatArgument(const Decimal& value) : Kind(ArgumentKind::Decimal), Object(&value) {}

    ArgumentKind Kind;
    uint8_t Size = 0;  // of an integer, in bytes
    union {
        int64_t Integer;
        double Real;
        std::string_view Text;
        EnumValue Enum;
        const void* Object;
    };
};

std::string FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments);

}  // namespace detail

template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
    return detail::FormatAll(pattern, {detail::FormatArgument(args)...});
}

/// 1 234 567
std::string GroupDigits(int64_t number, char separator);

}  // namespace engine

/*
 * Turns parsed values into C++ types and describes them for messages. A short whole number is at
 * hand already; any other number is read from its written text at each call. All values of a
 * document lie in one array, each followed by its content, so a walk over children jumps by their
 * spans. Find looks up members that way, and PathOf follows a value down from the root.
 */
#include "engine/data/JsonValue.h"

#include "engine/data/JsonText.h"
#include "engine/data/JsonWriter.h"

#include <charconv>

namespace engine {

namespace {

template <class T>
std::optional<T> Parse(const char* begin, const char* end) {
    T value{};
    const auto [stop, error] = std::from_chars(begin, end, value);
    // from_chars may stop early without an error, so the end must be reached too: "1e3" as an
    // integer stops at the e and gives nothing.
    return error == std::errc() && stop == end ? std::optional<T>(value) : std::nullopt;
}

/// 5.0 and 1e3 are whole numbers too. Beyond this limit a double may stand for several of them.
constexpr double LargestExact = 9007199254740992.0;

template <class T>
std::optional<T> ParseWhole(const char* begin, const char* end) {
    if (const std::optional<T> value = Parse<T>(begin, end)) return value;
    // Comes here for "1e3", which as a double is 1000 and passes, and for digits too many for T,
    // which the limit then refuses: 9223372036854775808 doesn't fit an int64_t and lies far above
    // LargestExact.
    const std::optional<double> value = Parse<double>(begin, end);
    const double lowest = std::is_signed_v<T> ? -LargestExact : 0;
    if (!value || *value != std::trunc(*value) || *value < lowest || *value > LargestExact) return std::nullopt;
    return static_cast<T>(*value);
}

}  // namespace

std::optional<bool> JsonValue::ToBool() const {
    return Kind() == JsonKind::Bool ? std::optional<bool>(_size != 0) : std::nullopt;
}
std::optional<int64_t> JsonValue::ToInteger() const {
    if (Kind() != JsonKind::Number) return std::nullopt;
    return _isShort ? _number : ParseWhole<int64_t>(_text, _text + _size);
}
std::optional<uint64_t> JsonValue::ToUnsigned() const {
    // A cast would turn -1 into the largest uint64_t, so negative short numbers are refused first.
    if (Kind() != JsonKind::Number || (_isShort && _number < 0)) return std::nullopt;
    return _isShort ? static_cast<uint64_t>(_number) : ParseWhole<uint64_t>(_text, _text + _size);
}
std::optional<float> JsonValue::ToFloat() const {
    if (Kind() != JsonKind::Number) return std::nullopt;
    // Not by way of a double: rounding twice can miss the nearest float.
    return _isShort ? static_cast<float>(_number) : Parse<float>(_text, _text + _size);
}
std::optional<double> JsonValue::ToDouble() const {
    if (Kind() != JsonKind::Number) return std::nullopt;
    return _isShort ? static_cast<double>(_number) : Parse<double>(_text, _text + _size);
}

const JsonValue* JsonValue::Find(std::string_view name) const {
    if (!IsObject()) return nullptr;
    const JsonValue* found = nullptr;
    for (const JsonValue& member : *this) {
        if (member.Name() == name) found = &member;
    }
    return found;
}

std::string JsonValue::Excerpt() const {
    switch (Kind()) {
        case JsonKind::Null:
            return "null";
        case JsonKind::Bool:
            return _size ? "true" : "false";
        case JsonKind::List:
            return "a list";
        case JsonKind::Object:
            return "an object";
        default:
            break;
    }
    if (_isShort) return std::to_string(_number);
    constexpr size_t Longest = 40;
    std::string_view text(_text, _size);
    const bool isShortened = text.size() > Longest;
    // The cut mustn't split a UTF-8 character. While the first byte left out is a continuation
    // byte, one more goes: a character in bytes 39 to 41 would be split at 40, so 39 bytes remain.
    if (isShortened) {
        text = text.substr(0, Longest);
        while (!text.empty() && (static_cast<unsigned char>(_text[text.size()]) & 0xC0) == 0x80) text.remove_suffix(1);
    }
    const std::string end = isShortened ? "..." : "";
    if (Kind() == JsonKind::Number) return std::string(text) + end;
    JsonWriter writer;
    writer.Text(std::string(text) + end);
    return writer.Take();
}

std::string JsonDocument::PathOf(const JsonValue& value) const {
    std::string path;
    const JsonValue* place = &Root();
    while (place != &value) {
        size_t index = 0;
        const JsonValue* next = nullptr;
        for (const JsonValue& child : *place) {
            // A child's content ends before its next sibling: a child at place 1 with span 4
            // covers places 1 to 4, so a value at 3 lies within it.
            if (&value >= &child && &value < &child + child._span) {
                next = &child;
                break;
            }
            ++index;
        }
        if (!next) break;
        if (place->IsObject()) {
            if (!path.empty()) path += '.';
            path += next->Name();
        } else {
            const JsonValue* id = next->Find("id");
            if (!id || !id->IsText()) id = next->Find("type");
            path += '[' + (id && id->IsText() ? std::string(id->ToText()) : std::to_string(index)) + ']';
        }
        place = next;
    }
    return path;
}

}  // namespace engine

/*
 * Parses a JSON text in one pass into a flat array of JsonValue, in which each list or object
 * stands directly before its content. The JsonDocument constructor copies the text into a buffer
 * of its own, reserves as many values as the text could hold and runs a JsonParser over both.
 * Texts are decoded inside that buffer, and names, texts and longer numbers point into it, so the
 * values are good only as long as the buffer. The parser fails with a bare reason, to which the
 * constructor adds line and column.
 */
#include "engine/data/DataError.h"
#include "engine/data/JsonText.h"
#include "engine/data/JsonValue.h"
#include "engine/math/Text.h"

#include <glib.h>

namespace engine {

namespace {

// It also keeps the sizes, counts and spans within the 32 bits that they are cast to.
constexpr size_t LargestText = size_t{1} << 26;  // far beyond any real file, far within the memory
// ParseValue and ParseContent call each other once per level, so this bounds the depth of the
// calls. The outermost value has depth 0.
constexpr int DeepestNesting = 256;              // far beyond any real file, far within the stack
// A zero is neither a blank nor a digit, so the loops that skip those stop at the end without
// comparing with _end.
constexpr size_t Padding = 8;                    // zeros behind the text: it is scanned in steps of eight bytes

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

/// Every value but the first follows a comma or an opening bracket.
size_t LargestValueCount(std::string_view text) {
    // Commas and brackets inside texts count too, so the result may be too high but never too low.
    // ParseValue relies on this, as it takes values without checking for the end of the array.
    // [1,[2,3]] gives 1 + 2 commas + 2 brackets = 5, exactly its values.
    size_t count = 1;
    while (!text.empty()) {
        const std::string_view part = text.substr(0, 128);
        // A part has at most 128 characters, so the counter can't pass 255.
        uint8_t inPart = 0;  // a counter as small as the characters lets the compiler count many at once
        for (const char c : part) inPart += (c == ',') | (c == '[') | (c == '{');
        count += inPart;
        text.remove_prefix(part.size());
    }
    return count;
}

}  // namespace

/// Turns the text into a row of values, each before its content, and decodes texts in place.
class JsonParser {
public:
    JsonParser(char* text, size_t size, JsonValue* values)
        : _begin(text), _at(text), _end(text + size), _next(values) {}

    void Parse() {
        if (std::string_view(_at, _end).starts_with("\xEF\xBB\xBF")) _at += 3;  // some editors begin files with this
        SkipBlanks();
        ParseValue(0);
        SkipBlanks();
        if (_at != _end) Fail("something follows the end of the value");
    }

    size_t Position() const { return static_cast<size_t>(_at - _begin); }

private:
    // At the end of the text the caller's complaint gives way to a plainer one: "[1" reports that
    // the text ends, not that ',' or ']' is expected.
    [[noreturn]] void Fail(const char* what) const {
        throw DataError(_at == _end ? "the text ends in the middle of a value" : what);
    }

    // Lines are counted here alone, which is enough because ParseText refuses a raw line end.
    void SkipBlanks() {
        for (;; ++_at) {
            if (*_at == '\n') {
                ++_line;
            } else if (*_at != ' ' && *_at != '\t' && *_at != '\r') {
                return;
            }
        }
    }

    // Blanks before the character are skipped even when it isn't there; those behind it only when
    // it is. After a success the parser stands on the next token, as ParseContent expects.
    bool Skip(char expected) {
        SkipBlanks();
        if (*_at != expected) return false;
        ++_at;
        SkipBlanks();
        return true;
    }

    JsonValue& ParseValue(int depth) {
        if (depth > DeepestNesting) Fail("too many lists and objects inside one another");
        // Taken before the content is parsed, which puts a parent ahead of its children. The array
        // never grows, so the reference holds during the nested calls. ParseContent sets the name
        // of a member afterwards.
        JsonValue& value = *_next++;
        value._name = nullptr;
        value._nameSize = 0;
        value._span = 1;
        value._line = _line;
        value._isShort = 0;
        switch (*_at) {
            case '"':
                SetText(value, JsonKind::Text, ParseText());
                break;
            case '{':
                ParseContent(value, JsonKind::Object, '}', depth);
                break;
            case '[':
                ParseContent(value, JsonKind::List, ']', depth);
                break;
            case 't':
                ParseWord("true", value, JsonKind::Bool, 1);
                break;
            case 'f':
                ParseWord("false", value, JsonKind::Bool, 0);
                break;
            case 'n':
                ParseWord("null", value, JsonKind::Null, 0);
                break;
            default:
                ParseNumber(value);
        }
        return value;
    }

    void ParseContent(JsonValue& value, JsonKind kind, char close, int depth) {
        uint32_t count = 0;
        ++_at;
        // Only here may the content be empty. After a comma a value must follow, so "[1,]" fails
        // in ParseNumber with "expected a value".
        if (!Skip(close)) {
            do {
                std::string_view name;
                if (kind == JsonKind::Object) {
                    if (*_at != '"') Fail("expected the name of a member in quotes");
                    name = ParseText();
                    if (!Skip(':')) Fail("expected ':' after the name of a member");
                }
                JsonValue& child = ParseValue(depth + 1);
                child._name = name.data();
                child._nameSize = static_cast<uint32_t>(name.size());
                ++count;
            } while (Skip(','));
            if (*_at != close) Fail(close == '}' ? "expected ',' or '}'" : "expected ',' or ']'");
            ++_at;
        }
        value._kind = static_cast<uint32_t>(kind);
        value._size = count;
        // All that was taken since this value belongs to it: in [1,[2,3]] the outer list has size
        // 2 and span 5, the inner one size 2 and span 3.
        value._span = static_cast<uint32_t>(_next - &value);
    }

    static void SetText(JsonValue& value, JsonKind kind, std::string_view text) {
        value._kind = static_cast<uint32_t>(kind);
        value._text = text.data();
        value._size = static_cast<uint32_t>(text.size());
    }

    // For a Bool the size holds the value, 1 or 0. Letters directly behind the word are left for
    // the caller, which finds no comma, bracket or end there and fails.
    void ParseWord(std::string_view word, JsonValue& value, JsonKind kind, uint32_t size) {
        if (!std::string_view(_at, _end).starts_with(word)) Fail("unknown word");
        _at += word.size();
        value._kind = static_cast<uint32_t>(kind);
        value._size = size;
    }

    void SkipDigits(const char* complaint = "expected a digit") {
        if (!IsDigit(*_at)) Fail(complaint);
        while (IsDigit(*_at)) ++_at;
    }

    void ParseNumber(JsonValue& value) {
        constexpr int MostShortDigits = 18;
        const char* begin = _at;
        const bool isNegative = *_at == '-';
        if (isNegative) ++_at;
        // "0" and "0.5" pass, "01" doesn't.
        if (*_at == '0' && IsDigit(_at[1])) Fail("numbers don't begin with 0");
        const char* digits = _at;
        SkipDigits("expected a value");
        const bool isMinusZero = isNegative && *digits == '0';
        // Up to 18 digits fit an int64_t whatever they are, so the sum below can't overflow.
        // Fractions, exponents and longer numbers stay as text, and so does -0, which would lose
        // its sign as a whole number.
        const bool isShort = !isMinusZero && _at - digits <= MostShortDigits && *_at != '.' && (*_at | 0x20) != 'e';
        if (isShort) {
            int64_t number = 0;
            while (digits != _at) number = number * 10 + (*digits++ - '0');
            value._kind = static_cast<uint32_t>(JsonKind::Number);
            value._isShort = 1;
            value._number = isNegative ? -number : number;
            return;
        }
        if (*_at == '.') {
            ++_at;
            SkipDigits();
        }
        if ((*_at | 0x20) == 'e') {
            ++_at;
            if (*_at == '+' || *_at == '-') ++_at;
            SkipDigits();
        }
        SetText(value, JsonKind::Number, {begin, _at});
    }

    std::string_view ParseText() {
        char* const begin = ++_at;
        char* end = begin;  // of what is decoded; it falls behind at the first escape
        for (;;) {
            const size_t plain = detail::CountPlain(_at);
            if (end != _at) std::memmove(end, _at, plain);
            end += plain;
            _at += plain;
            // Eight means that the step found no end, so more plain characters may follow.
            if (plain == 8) continue;
            if (*_at == '"') {
                ++_at;
                return {begin, end};
            }
            if (*_at == '\\') {
                end = ParseEscape(end);
                continue;
            }
            if (static_cast<unsigned char>(*_at) < 0x20) Fail("a text holds a line end or another control character");
            // A character beyond ASCII has at least two bytes; a single one means that the
            // sequence is broken.
            const size_t length = Characters({_at, _end}).begin()->Bytes.size();
            if (length == 1) Fail("invalid UTF-8");
            std::memmove(end, _at, length);
            end += length;
            _at += length;
        }
    }

    char* ParseEscape(char* end) {
        // Both rows go together by position: 'n' is at index 5, where Meanings has the line end.
        constexpr std::string_view Letters = "\"\\/bfnrt";
        constexpr std::string_view Meanings = "\"\\/\b\f\n\r\t";
        const char letter = _at[1];
        if (letter == 'u') return end + g_unichar_to_utf8(ParseCodePoint(), end);
        const size_t index = letter ? Letters.find(letter) : Letters.npos;
        if (index == Letters.npos) Fail("unknown escape in a text");
        _at += 2;
        *end = Meanings[index];
        return end + 1;
    }

    /// Characters beyond the first 65,536 come as two escapes.
    char32_t ParseCodePoint() {
        const char32_t first = ParseUnit();
        if (first < 0xD800 || first > 0xDFFF) return first;
        if (first > 0xDBFF || _at[0] != '\\' || _at[1] != 'u') Fail("half of a character in a text");
        const char32_t second = ParseUnit();
        if (second < 0xDC00 || second > 0xDFFF) Fail("half of a character in a text");
        return 0x10000 + ((first - 0xD800) << 10) + (second - 0xDC00);
    }

    char32_t ParseUnit() {
        // Steps over the backslash and the 'u', which the callers have already seen. The zeros
        // behind the text are no hexadecimal digits, so a cut-off escape stops the loop.
        _at += 2;
        char32_t unit = 0;
        for (int i = 0; i < 4; ++i, ++_at) {
            const char digit = *_at;
            const char letter = static_cast<char>(digit | 0x20);
            if (IsDigit(digit)) {
                unit = unit * 16 + static_cast<char32_t>(digit - '0');
            } else if (letter >= 'a' && letter <= 'f') {
                unit = unit * 16 + static_cast<char32_t>(letter - 'a' + 10);
            } else {
                Fail("expected four hexadecimal digits");
            }
        }
        return unit;
    }

    const char* const _begin;
    char* _at;
    const char* const _end;
    uint32_t _line = 1;
    JsonValue* _next;
};

JsonDocument::JsonDocument(std::string_view text) {
    if (text.size() >= LargestText) throw DataError("The text is too long to be read as JSON");
    _text = std::make_unique_for_overwrite<char[]>(text.size() + Padding);
    std::memcpy(_text.get(), text.data(), text.size());
    std::memset(_text.get() + text.size(), 0, Padding);
    _values.reset(new JsonValue[LargestValueCount(text)]);
    JsonParser parser(_text.get(), text.size(), _values.get());
    try {
        parser.Parse();
    } catch (const DataError& error) {
        const std::string_view before = text.substr(0, parser.Position());
        const size_t lineStart = before.rfind('\n') + 1;  // also right when there is none
        throw DataError("Line " + std::to_string(std::ranges::count(before, '\n') + 1) + ", column " +
                        std::to_string(before.size() - lineStart + 1) + ": " + error.what());
    }
}

}  // namespace engine

/*
 * Builds the text in one string that is kept larger than its content, with _size as the true end.
 * Each value first calls Separate, which puts the comma and line break it needs, and leaves
 * _needsComma set for the next one. Strings go through Quote, which writes straight into room
 * reserved for the worst case.
 */
#include "engine/data/JsonWriter.h"

#include "engine/data/JsonText.h"
#include "engine/log/Log.h"
#include "engine/math/Text.h"

#include <charconv>

namespace engine {

namespace {

/// Every byte may become an escape of six. Copies in steps of eight bytes may write a little more.
size_t LongestQuoted(std::string_view text) { return text.size() * 6 + 10; }

char* Escape(char c, char* to) {
    constexpr std::string_view Meanings = "\"\\\b\f\n\r\t";
    constexpr std::string_view Letters = "\"\\bfnrt";
    *to++ = '\\';
    if (const size_t index = Meanings.find(c); index != Meanings.npos) {
        *to++ = Letters[index];
        return to;
    }
    // Other control characters have no letter and are written in hexadecimal: 0x1f gives 1 from 31
    // / 16 and f from 31 % 16.
    to = std::copy_n("u00", 3, to);
    *to++ = static_cast<char>('0' + c / 16);
    *to++ = "0123456789abcdef"[c % 16];
    return to;
}

}  // namespace

// Doubling keeps the number of copies low for long texts. Pointers from an earlier Reserve are
// void afterwards.
void JsonWriter::Grow(size_t size) { _text.resize(std::max(_text.size() * 2, _size + size + 256)); }

void JsonWriter::Put(std::string_view text) {
    std::memcpy(Reserve(text.size()), text.data(), text.size());
    _size += text.size();
}

void JsonWriter::BreakLine() {
    if (!_isIndented) return;
    Put('\n');
    for (int i = 0; i < _depth; ++i) Put("  ");
}

/// What stands between a value and the one before it.
void JsonWriter::Separate() {
    // Name has already put the comma, and its value belongs on the same line.
    if (_followsName) {
        _followsName = false;
        return;
    }
    if (_needsComma) Put(',');
    if (_depth > 0) BreakLine();
}

void JsonWriter::Begin(char bracket) {
    Separate();
    Put(bracket);
    ++_depth;
    _needsComma = false;
}

void JsonWriter::End(char bracket) {
    --_depth;
    if (_needsComma) BreakLine();  // else it is empty
    Put(bracket);
    // The closed list or object is itself a value in the one around it, so no stack of flags is
    // needed.
    _needsComma = true;
}

void JsonWriter::Name(std::string_view name) {
    Separate();
    // The 2 are for the colon and the space.
    char* const begin = Reserve(LongestQuoted(name) + 2);
    char* to = Quote(name, begin);
    *to++ = ':';
    if (_isIndented) *to++ = ' ';
    _size += static_cast<size_t>(to - begin);
    _followsName = true;
}

void JsonWriter::Raw(std::string_view json) {
    Separate();
    Put(json);
    _needsComma = true;
}

void JsonWriter::Null() { Raw("null"); }
void JsonWriter::Bool(bool value) { Raw(value ? "true" : "false"); }

template <class T>
void JsonWriter::Number(T value) {
    Separate();
    constexpr size_t Longest = 32;
    char* begin = Reserve(Longest);
    _size += static_cast<size_t>(std::to_chars(begin, begin + Longest, value).ptr - begin);
    _needsComma = true;
}

void JsonWriter::Integer(int64_t value) { Number(value); }
void JsonWriter::Unsigned(uint64_t value) { Number(value); }

void JsonWriter::Float(float value) {
    // Stays a float on the way: 0.1f gives 0.1, where the same value as a double would give
    // 0.10000000149011612.
    if (std::isfinite(value)) return Number(value);
    ++_lostNumbers;
    Null();
}
void JsonWriter::Double(double value) {
    if (std::isfinite(value)) return Number(value);
    ++_lostNumbers;
    Null();
}

void JsonWriter::Text(std::string_view text) {
    Separate();
    char* const begin = Reserve(LongestQuoted(text));
    _size += static_cast<size_t>(Quote(text, begin) - begin);
    _needsComma = true;
}

char* JsonWriter::Quote(std::string_view text, char* to) {
    const char* at = text.data();
    const char* const end = at + text.size();
    *to++ = '"';
    while (at != end) {
        // Eight bytes are copied blindly, but only the plain ones before the first special one
        // count; the rest is overwritten. Of ab"cdefg two count, and the quote is then escaped
        // below.
        if (end - at >= 8) {
            std::memcpy(to, at, 8);
            const size_t plain = detail::CountPlain(at);
            to += plain;
            at += plain;
            if (plain == 8) continue;
        }
        const auto byte = static_cast<unsigned char>(*at);
        if (byte >= 0x80) {
            const std::string_view bytes = Characters({at, end}).begin()->Bytes;
            // A valid character from 0x80 on takes at least two bytes, so a single one is broken.
            // Its replacement takes three, within the six reserved.
            const bool isBroken = bytes.size() == 1;
            to = std::ranges::copy(isBroken ? std::string_view("\uFFFD") : bytes, to).out;
            at += bytes.size();
        } else if (byte >= 0x20 && byte != '"' && byte != '\\') {
            *to++ = *at++;
        } else {
            to = Escape(*at++, to);
        }
    }
    *to++ = '"';
    return to;
}

std::string JsonWriter::Take() {
    if (_lostNumbers > 0) {
        Log::Warning("JSON: infinite numbers or not-a-numbers became null: " + std::to_string(_lostNumbers));
    }
    _text.resize(_size);
    // The new writer keeps the layout alone: NamesEnumerations is false again.
    std::string text = std::move(_text);
    *this = JsonWriter(_isIndented ? Layout::Indented : Layout::Compact);
    return text;
}

}  // namespace engine

/*
 * Walks UTF-8 text one character at a time with GLib and builds string helpers on that walk. Read
 * decodes the front of what is left into a code and its bytes, and the loops copy, drop or measure
 * those bytes. Split and ReplaceAll search plain bytes instead, which can't match inside a
 * character as long as both texts are valid UTF-8. Each result is a new string.
 */
#include "engine/math/Text.h"

#include <glib.h>

namespace engine {

namespace {

constexpr char32_t Unreadable = 0xFFFD;

// Codes above 0xFFFF take a surrogate pair in UTF-16.
size_t Utf16Units(char32_t code) { return code > 0xFFFF ? 2 : 1; }

std::string Mapped(std::string_view text, gunichar (*map)(gunichar)) {
    std::string result;
    result.reserve(text.size());
    for (const auto& [code, bytes] : Characters(text)) {
        const char32_t mapped = map(code);
        // A broken byte arrives as U+FFFD, which has no other case, so it is copied as it was.
        if (mapped == code) {
            result += bytes;
        } else {
            // g_unichar_to_utf8 writes at most six bytes and no terminating zero, so the append
            // relies on the length it returns.
            std::array<char, 6> encoded;
            result.append(encoded.data(), g_unichar_to_utf8(mapped, encoded.data()));
        }
    }
    return result;
}

}  // namespace

void Characters::Iterator::Read() {
    // The last character stays in place here; only the size of the rest tells that the end is
    // reached.
    if (_rest.empty()) return;
    const auto first = static_cast<unsigned char>(_rest[0]);
    if (first < 0x80) {
        _character = {first, _rest.substr(0, 1)};
        return;
    }
    const gunichar code = g_utf8_get_char_validated(_rest.data(), static_cast<gssize>(_rest.size()));
    // GLib reports invalid and cut-off sequences as -1 and -2, which are huge as unsigned numbers.
    // Such a step takes one byte, so the walk still moves on.
    const bool isBroken = code >= 0x80000000;
    _character = {isBroken ? Unreadable : code, _rest.substr(0, isBroken ? 1 : g_unichar_to_utf8(code, nullptr))};
}

std::string Text::Trim(std::string_view text) {
    // Both stay null when there are only blanks, which makes an empty string.
    const char* begin = nullptr;
    const char* end = nullptr;
    for (const auto& [code, bytes] : Characters(text)) {
        if (g_unichar_isspace(code)) continue;
        if (!begin) begin = bytes.data();
        end = bytes.data() + bytes.size();
    }
    return std::string(begin, end);
}

std::string Text::CollapseBlanks(std::string_view text) {
    std::string result;
    bool isInBlanks = false;
    for (const auto& [code, bytes] : Characters(text)) {
        const bool isBlank = g_unichar_isspace(code);
        if (!isBlank) {
            result += bytes;
        } else if (!isInBlanks) {
            // A run at either end also leaves its space: "  a \t b" becomes " a b".
            result += ' ';
        }
        isInBlanks = isBlank;
    }
    return result;
}

std::vector<std::string> Text::Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    size_t begin = 0;
    // An empty separator would be found at the same place forever, so the text then stays one
    // part.
    if (!separator.empty()) {
        for (size_t end = 0; (end = text.find(separator, begin)) != std::string_view::npos;
             begin = end + separator.size()) {
            parts.emplace_back(text.substr(begin, end - begin));
        }
    }
    parts.emplace_back(text.substr(begin));
    return parts;
}

std::string Text::ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement) {
    std::string result(text);
    if (part.empty()) return result;
    // Going on behind the replacement keeps it from being searched again, so "a" to "aa" comes to
    // an end.
    for (size_t at = 0; (at = result.find(part, at)) != std::string::npos; at += replacement.size()) {
        result.replace(at, part.size(), replacement);
    }
    return result;
}

bool Text::ContainsIgnoreCase(std::string_view text, std::string_view part) {
    return Lower(text).contains(Lower(part));
}
std::string Text::Upper(std::string_view text) { return Mapped(text, &g_unichar_toupper); }
std::string Text::Lower(std::string_view text) { return Mapped(text, &g_unichar_tolower); }

std::string Text::Compose(std::string_view text) {
    // GLib allocates the result, so it has to be released with g_free.
    const std::unique_ptr<char, decltype(&g_free)> composed(
        g_utf8_normalize(text.data(), static_cast<gssize>(text.size()), G_NORMALIZE_DEFAULT_COMPOSE), &g_free);
    return composed ? composed.get() : std::string(text);  // none for what isn't UTF-8
}

size_t Text::Utf16Length(std::string_view text) {
    size_t length = 0;
    for (const auto& character : Characters(text)) length += Utf16Units(character.Code);
    return length;
}

std::string Text::CutUtf16(std::string_view text, size_t length) {
    size_t bytesKept = 0;
    for (const auto& [code, bytes] : Characters(text)) {
        // Testing before subtracting keeps the unsigned length from wrapping. With 2 units, "a"
        // takes one, and a following U+1F600, which needs two, is left out.
        if (Utf16Units(code) > length) break;
        length -= Utf16Units(code);
        bytesKept += bytes.size();
    }
    return std::string(text.substr(0, bytesKept));
}

}  // namespace engine

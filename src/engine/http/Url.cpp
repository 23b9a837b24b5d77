/*
 * Percent-encodes text for use in addresses and reads single values out of a query. Both
 * directions work byte by byte, so UTF-8 passes through unchanged.
 */
#include "engine/http/Url.h"

#include "engine/math/Text.h"

#include <charconv>

namespace engine {

namespace {

std::string Decode(std::string_view text) {
    std::string decoded;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned byte = 0;
        const char* code = text.data() + i + 1;
        // Both digits must be read: "%20" becomes a space, while "%2G" or a "%" at the end stays
        // as it is.
        const bool isCode =
            text[i] == '%' && i + 2 < text.size() && std::from_chars(code, code + 2, byte, 16).ptr == code + 2;
        decoded += isCode ? static_cast<char>(byte) : text[i];
        if (isCode) i += 2;
    }
    return decoded;
}

}  // namespace

std::string Url::Encode(std::string_view text, std::string_view kept) {
    constexpr std::string_view Hex = "0123456789ABCDEF";
    std::string encoded;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if ((byte < 0x80 && (std::isalnum(byte) || std::string_view("-._~").contains(c))) || kept.contains(c)) {
            encoded += c;
        } else {
            // One escape per byte: 0xC3 gives Hex[12] and Hex[3], so "%C3".
            encoded += {'%', Hex[byte >> 4], Hex[byte & 15]};
        }
    }
    return encoded;
}

std::optional<std::string> Url::ValueOf(std::string_view address, std::string_view name) {
    const size_t query = address.find('?');
    if (query == std::string_view::npos) return std::nullopt;
    for (const std::string& pair : Text::Split(address.substr(query + 1), "&")) {
        // The name must match as written in the address, and the first match wins. "a=" gives an
        // empty value, a bare "a" none.
        if (pair.size() > name.size() && pair.starts_with(name) && pair[name.size()] == '=') {
            return Decode(std::string_view(pair).substr(name.size() + 1));
        }
    }
    return std::nullopt;
}

}  // namespace engine

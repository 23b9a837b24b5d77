/*
 * Converts colours to and from hexadecimal digits, two for a channel, with the opacity last.
 */
#include "engine/math/Color.h"

#include <charconv>

namespace engine {

namespace {

void AppendHex(std::string& text, float channel) {
    constexpr std::string_view Digits = "0123456789ABCDEF";
    // Clamping keeps the value within two digits: 0.2 gives 51, written "33", and 1.5 gives "FF".
    const int value = RoundToInt(Clamp01(channel) * 255);
    text += Digits[value / 16];
    text += Digits[value % 16];
}

}  // namespace

std::string Color::HexRgb() const {
    std::string text;
    for (const float channel : {R, G, B}) AppendHex(text, channel);
    return text;
}

std::string Color::HexRgba() const {
    std::string text = HexRgb();
    AppendHex(text, A);
    return text;
}

std::optional<Color> Color::FromHex(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return std::nullopt;
    // Six digits leave the opacity at 1.
    std::array<float, 4> channels{1, 1, 1, 1};
    for (size_t i = 0; i < text.size(); i += 2) {
        uint8_t value = 0;
        const char* end = text.data() + i + 2;
        // Parsing must reach the end of the pair, or "1G" would pass as 1.
        if (std::from_chars(text.data() + i, end, value, 16).ptr != end) return std::nullopt;
        channels[i / 2] = static_cast<float>(value) / 255;
    }
    return Color{channels[0], channels[1], channels[2], channels[3]};
}

}  // namespace engine

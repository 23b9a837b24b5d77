/*
 * Turns tagged text into plain text with stretches of equal look, or into a list of tags and
 * single characters. Both ways search for a closed pair of angle brackets and let ApplyTag decide
 * whether it holds a tag. ParseMarkup keeps the look that ApplyTag changes and ends a span where
 * it differs; SplitMarkup needs just the yes or no, and then asks Pango where characters begin.
 */
#include "engine/interface/text/Markup.h"

#include "engine/assets/Palette.h"

#include <charconv>
#include <pango/pango.h>

namespace engine {

namespace {

// Quotes around the value are dropped first. A leading # is settled by the hex form alone;
// otherwise the palette goes before Pango's names, so its colours win where both know a name.
std::optional<Color> ParseColor(std::string_view value) {
    if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    if (value.starts_with('#')) return Color::FromHex(value);
    if (value.empty()) return std::nullopt;
    if (const std::optional<Color> own = Palette::Find(value)) return own;
    PangoColor named;
    if (!pango_color_parse(&named, std::string(value).c_str())) return std::nullopt;
    // Pango's channels have 16 bits, so 65535 becomes 1.
    constexpr float Full = 65535;
    return Color{named.red / Full, named.green / Full, named.blue / Full, 1};
}

/// "82%", "30", "+4", "-4"; the last three are units.
std::optional<float> ParseSize(std::string_view value, float labelSize) {
    const char sign = value.empty() ? '\0' : value.front();
    // from_chars takes a minus but no plus, so the minus stays in the number: with a label of 36,
    // "+4" gives 40 and "-4" gives 36 + -4 = 32.
    if (sign == '+') value.remove_prefix(1);
    const bool isPercent = value.ends_with('%');
    if (isPercent) value.remove_suffix(1);
    float number = 0;
    const auto [end, error] =
        std::from_chars(value.data(), value.data() + value.size(), number, std::chars_format::fixed);
    // Rejects leftovers as in "30px", and also "inf" and "nan", which from_chars reads as numbers.
    if (error != std::errc() || end != value.data() + value.size() || !std::isfinite(number)) return std::nullopt;
    if (isPercent) return labelSize * number / 100;
    return sign == '+' || sign == '-' ? labelSize + number : number;
}

/// Changes the look as the tag says; false if it is none.
bool ApplyTag(std::string_view tag, const TextSpan& base, TextSpan& look) {
    if (tag == "b") {
        look.IsBold = true;
    } else if (tag == "/b") {
        // Closing goes back to the base, not to the tag before: tags don't nest, and a bold base
        // stays bold.
        look.IsBold = base.IsBold;
    } else if (tag == "i") {
        look.IsItalic = true;
    } else if (tag == "/i") {
        look.IsItalic = base.IsItalic;
    } else if (tag == "/color") {
        look.Color = base.Color;
    } else if (tag == "/size") {
        look.Size = base.Size;
    } else if (tag.starts_with("color=")) {
        const std::optional<Color> color = ParseColor(tag.substr(6));
        // The look is still untouched here, so the caller can show the tag as text.
        if (!color) return false;
        look.Color = color;
    } else if (tag.starts_with("size=")) {
        const std::optional<float> size = ParseSize(tag.substr(5), base.Size);
        if (!size) return false;
        look.Size = std::max(*size, 0.f);
    } else {
        return false;
    }
    return true;
}

}  // namespace

MarkedText ParseMarkup(std::string_view text, const TextSpan& base) {
    MarkedText result;
    result.Plain.reserve(text.size());
    TextSpan look = base;
    while (!text.empty()) {
        const size_t open = text.find('<');
        result.Plain += text.substr(0, open);
        if (open == std::string_view::npos) break;
        text.remove_prefix(open);

        // ApplyTag overwrites the look, but the text collected so far wears the old one.
        const TextSpan before = look;
        // Another "<" before the ">" means that this one opens no tag: in "a < b<i>" the first is
        // text and the second gets its own turn.
        const size_t close = text.find_first_of("<>", 1);
        if (close != std::string_view::npos && text[close] == '>' && ApplyTag(text.substr(1, close - 1), base, look)) {
            const size_t begin = result.Spans.empty() ? 0 : result.Spans.back().End;
            // Tags with no text before them in the span, or without effect, add none. In
            // "<b>ab</b>c" the first tag adds nothing, the second a bold span with End 2, and the
            // end of the text a normal one with End 3.
            if (result.Plain.size() > begin && before != look) {
                result.Spans.push_back(before);
                result.Spans.back().End = result.Plain.size();
            }
            text.remove_prefix(close + 1);
        } else {
            result.Plain += '<';
            text.remove_prefix(1);
        }
    }
    result.Spans.push_back(look);
    result.Spans.back().End = result.Plain.size();
    return result;
}

std::vector<MarkupPart> SplitMarkup(std::string_view text, bool isPlain) {
    // Owns the bytes that the views in `tags` point into, so it must live as long as they do.
    const std::unique_ptr<char, decltype(&g_free)> valid(
        g_utf8_make_valid(text.data(), static_cast<gssize>(text.size())), &g_free);
    text = valid.get();

    // Which bytes make up a character can only be told without the tags.
    std::string plain;
    std::vector<std::pair<size_t, std::string_view>> tags;  // with their places in the plain text
    // Thrown away: whether ApplyTag accepts a tag doesn't depend on the look or the base.
    TextSpan look;
    while (!text.empty()) {
        const size_t close = isPlain || text.front() != '<' ? std::string_view::npos : text.find_first_of("<>", 1);
        if (close != std::string_view::npos && text[close] == '>' && ApplyTag(text.substr(1, close - 1), {}, look)) {
            tags.emplace_back(plain.size(), text.substr(0, close + 1));
            text.remove_prefix(close + 1);
        } else {
            plain += text.front();
            text.remove_prefix(1);
        }
    }

    // Pango fills one entry for each code point and one for the end.
    std::vector<PangoLogAttr> attributes(g_utf8_strlen(plain.data(), static_cast<gssize>(plain.size())) + 1);
    pango_get_log_attrs(plain.data(), static_cast<int>(plain.size()), 0, pango_language_from_string("en"),
                        attributes.data(), static_cast<int>(attributes.size()));
    std::vector<MarkupPart> parts;
    auto tag = tags.begin();
    size_t place = 0;
    for (const PangoLogAttr& attribute : attributes) {
        const bool isEnd = place == plain.size();
        if (attribute.is_cursor_position || place == 0 || isEnd) {
            // A tag between a letter and its combining mark waits until the whole character is
            // out. Tags at the very end come out in the last round.
            for (; tag != tags.end() && tag->first <= place; ++tag) {
                parts.push_back({.Text = std::string(tag->second), .IsTag = true});
            }
            if (!isEnd) parts.push_back({.Text = {}, .IsBlank = attribute.is_white != 0});
        }
        if (isEnd) break;
        const size_t next = g_utf8_next_char(plain.data() + place) - plain.data();
        // A code point that starts no character joins the part before; place 0 always starts one,
        // so there is a part to join.
        parts.back().Text.append(plain, place, next - place);
        place = next;
    }
    return parts;
}

}  // namespace engine

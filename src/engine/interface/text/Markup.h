#pragma once

#include "engine/math/Color.h"

namespace engine {

/// A stretch of text that looks the same.
struct TextSpan {
    size_t End = 0;  // in bytes of the plain text; begins where the one before ends
    float Size = 0;
    bool IsBold = false;
    bool IsItalic = false;
    std::optional<engine::Color> Color;  // unset: the label's own

    friend bool operator==(const TextSpan&, const TextSpan&) = default;
};

struct MarkedText {
    std::string Plain;
    std::vector<TextSpan> Spans;  // cover the whole text; at least one
};

/// Takes the tags out of a text: color, size, b and i. A tag holds until its end, the next tag of its kind or the end
/// of the text. Colours are "#RRGGBB", "#RRGGBBAA", those of the palette, or common names. Anything else in angle
/// brackets is text. `base` is how the text looks without tags.
MarkedText ParseMarkup(std::string_view text, const TextSpan& base);

/// A tag, or what a reader takes for one character, as it is written.
struct MarkupPart {
    std::string Text;
    bool IsTag = false;
    bool IsBlank = false;
};

/// All of a text in order, for whoever changes it piece by piece. Plain: tags are text too.
std::vector<MarkupPart> SplitMarkup(std::string_view text, bool isPlain = false);

}  // namespace engine

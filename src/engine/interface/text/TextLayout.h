#pragma once

#include "engine/interface/text/Markup.h"
#include "engine/math/Vector2.h"

namespace engine {

/// What a reader takes for one character: a letter with its marks, an emoji, a blank, a line feed.
struct LaidOutCharacter {
    Vector2 Center;  // about which it turns and grows
    float Width = 0;
    uint32_t Begin = 0;  // in bytes of the plain text
    uint32_t Span = 0;
    bool IsBlank = false;
};

struct TextGlyph {
    uint16_t Face = 0;  // FontFaces knows it
    uint32_t Index = 0;
    float Size = 0;
    Vector2 Position;        // of its origin on the base line
    uint32_t Character = 0;  // the first one that it stands for
};

struct TextLine {
    float Width = 0;
    uint32_t FirstGlyph = 0;
    uint32_t EndGlyph = 0;
};

/// A text as it stands on the page. Every line begins at x = 0, whatever the direction of writing; y is 0 at the top of
/// the first line and grows upwards, so all of the text lies below 0.
struct TextLayout {
    std::vector<TextSpan> Spans;
    std::vector<LaidOutCharacter> Characters;
    std::vector<TextGlyph> Glyphs;
    std::vector<TextLine> Lines;
    Vector2 Size;
};

struct TextFormat {
    std::string Family;
    int Weight = 400;
    TextSpan Look;
    bool IsPlain = false;  // shows tags as they are written
    /// Lines are broken at this width.
    float Width = std::numeric_limits<float>::infinity();
};

/// The same on every machine with the same fonts, with a display or without one. An empty text has no size.
TextLayout LayOutText(std::string_view text, const TextFormat& format);

}  // namespace engine

#pragma once

#include "engine/math/Rect.h"
#include "engine/objects/Object.h"

namespace engine {

class Texture;

/// One glyph as a picture.
struct GlyphImage {
    Ptr<engine::Texture> Texture;  // none: nothing to see, as with a blank
    Rect Uv;
    Rect Place;              // around its origin on the base line, for a font size of 1
    bool IsColored = false;  // has colours of its own, as emoji do
};

/// Draws each glyph once for each size, side by side into large textures.
class GlyphAtlas {
public:
    /// Drawn at least as fine as asked. Valid until the next call.
    static const GlyphImage& Find(uint16_t face, uint32_t glyph, float pixels);
};

}  // namespace engine

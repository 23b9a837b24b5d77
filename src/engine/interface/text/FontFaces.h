#pragma once

// Types of the text libraries, named here only for the files that use them.
struct _PangoFont;
struct _cairo_scaled_font;

namespace engine {

/// The font files in use, whatever size they were asked for in.
class FontFaces {
public:
    static uint16_t Find(_PangoFont* font);
    /// Its glyphs have colours of their own.
    static bool IsColored(uint16_t face);
    /// In pixels of the em square; the caller gives it back with cairo_scaled_font_destroy.
    static _cairo_scaled_font* Scale(uint16_t face, float pixels);
};

}  // namespace engine

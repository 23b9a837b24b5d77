/*
 * Draws glyphs with cairo, packs them into large textures and remembers where each one lies.
 * GlyphAtlas::Find rounds the size, looks for the glyph and on a miss calls Draw, which paints it
 * as a Drawing, reserves room in the plain or the coloured page and uploads it. A full page is
 * replaced by a new one, while the images that point to the old texture keep it alive. When too
 * many pages have been made, everything is forgotten and drawn again on demand.
 */
#include "engine/interface/text/GlyphAtlas.h"

#include "engine/drawing/Texture.h"
#include "engine/interface/text/FontFaces.h"

#include <cairo.h>

namespace engine {

namespace {

constexpr int PageSize = 1024;
constexpr int Gap = 1;  // around each glyph, so that its neighbours never shine in

/// A texture that is filled row by row.
struct Page {
    Ptr<Texture> Picture;
    // The corner where the next glyph goes. Reserve only moves it to a new row; Draw moves it
    // along after the upload.
    int X = Gap;
    int Y = Gap;
    int RowHeight = 0;

    /// False when it has no room left.
    bool Reserve(int width, int height) {
        // At X 1000 a width of 30 would end at 1031, so a new row begins. With Y 1 and a row
        // height of 20 it lies at 22.
        if (X + width + Gap > PageSize) {
            X = Gap;
            Y += RowHeight + Gap;
            RowHeight = 0;
        }
        if (Y + height + Gap > PageSize) return false;
        RowHeight = std::max(RowHeight, height);
        return true;
    }
};

struct Atlas {
    std::unordered_map<uint64_t, GlyphImage> Images;
    // Plain and coloured glyphs need different texture formats, so each kind fills its own page.
    Page Plain;  // that are being filled
    Page Colored;
    // Counts the pages of both kinds, full ones included, since the last clearing.
    int PageCount = 0;
};

Atlas& Drawn() {
    static Atlas atlas;
    return atlas;
}

/// Small sizes exactly, larger ones in steps: a text that grows needn't be drawn anew for every frame.
int RoundUp(float pixels) {
    constexpr int LargestExact = 32;
    constexpr int Largest = 256;
    // The small subtraction keeps rounding noise from costing a size: 16.005 stays 16 and doesn't
    // become 17.
    int size = std::max(static_cast<int>(std::ceil(pixels - 0.01f)), 4);
    if (size <= LargestExact) return size;
    int step = 4;
    // The step doubles with each doubling of the size: 33 becomes 36, 70 becomes 72 and 200
    // becomes 208. Anything above 256 shares the picture for 256 and is stretched.
    for (int limit = 2 * LargestExact; size > limit; limit *= 2) step *= 2;
    return std::min((size + step - 1) / step * step, Largest);
}

/// A glyph on its own, top row first.
struct Drawing {
    explicit Drawing(cairo_scaled_font_t* font, uint32_t glyph, bool isColored) {
        cairo_glyph_t placed{.index = glyph, .x = 0, .y = 0};
        cairo_text_extents_t extents;
        cairo_scaled_font_glyph_extents(font, &placed, 1, &extents);
        // Cairo's y points down from the base line, so Top is negative for most letters. Whole
        // pixels plus one on each side leave room for soft edges: a bearing of 0.4 and a width of
        // 9.3 give Left -1 and Width 12.
        Left = static_cast<int>(std::floor(extents.x_bearing)) - 1;
        Top = static_cast<int>(std::floor(extents.y_bearing)) - 1;
        Width = static_cast<int>(std::ceil(extents.x_bearing + extents.width)) + 1 - Left;
        Height = static_cast<int>(std::ceil(extents.y_bearing + extents.height)) + 1 - Top;
        // Leaves Surface null for blanks and for glyphs larger than half a page. The limit also
        // ensures that whatever gets drawn fits into an empty page.
        if (extents.width <= 0 || extents.height <= 0 || Width > PageSize / 2 || Height > PageSize / 2) return;

        Surface = cairo_image_surface_create(isColored ? CAIRO_FORMAT_ARGB32 : CAIRO_FORMAT_A8, Width, Height);
        cairo_t* pen = cairo_create(Surface);
        cairo_set_scaled_font(pen, font);
        // White, so that the painter's colour alone decides how a plain glyph looks.
        cairo_set_source_rgb(pen, 1, 1, 1);
        // Moves the origin so that the box's upper left corner falls on pixel 0, 0.
        placed.x = -Left;
        placed.y = -Top;
        cairo_show_glyphs(pen, &placed, 1);
        cairo_destroy(pen);
        // Cairo requires this before the pixels are read directly.
        cairo_surface_flush(Surface);
    }
    ~Drawing() {
        if (Surface) cairo_surface_destroy(Surface);
    }
    // Two copies would destroy the same surface twice.
    Drawing(const Drawing&) = delete;
    Drawing& operator=(const Drawing&) = delete;

    /// As textures take them: the bottom row first.
    std::vector<std::byte> Pixels(bool isColored) const {
        std::vector<std::byte> pixels;
        pixels.reserve(static_cast<size_t>(Width) * Height * (isColored ? 4 : 1));
        const unsigned char* data = cairo_image_surface_get_data(Surface);
        // Cairo may pad its rows, so they are stride bytes apart and not Width.
        const int stride = cairo_image_surface_get_stride(Surface);
        for (int y = Height - 1; y >= 0; --y) {
            const unsigned char* row = data + static_cast<ptrdiff_t>(y) * stride;
            for (int x = 0; x < Width; ++x) {
                if (!isColored) {
                    pixels.push_back(std::byte(row[x]));
                    continue;
                }
                uint32_t pixel;
                std::memcpy(&pixel, row + x * 4, 4);
                const uint32_t alpha = pixel >> 24;
                for (const int shift : {16, 8, 0}) {
                    const uint32_t part = (pixel >> shift) & 0xFF;
                    // Cairo stores colours multiplied by alpha; this divides it out again. A part
                    // of 64 at alpha 128 becomes 127. The order written is red, green, blue,
                    // alpha.
                    pixels.push_back(std::byte(alpha ? std::min(part * 255 / alpha, 255u) : 0));
                }
                pixels.push_back(std::byte(alpha));
            }
        }
        return pixels;
    }

    int Left = 0;
    int Top = 0;
    int Width = 0;
    int Height = 0;
    cairo_surface_t* Surface = nullptr;
};

GlyphImage Draw(uint16_t face, uint32_t glyph, int size) {
    const bool isColored = FontFaces::IsColored(face);
    cairo_scaled_font_t* font = FontFaces::Scale(face, static_cast<float>(size));
    const Drawing drawing(font, glyph, isColored);
    cairo_scaled_font_destroy(font);
    // The empty image is remembered too, so a blank isn't measured again each time.
    if (!drawing.Surface) return {};

    Page& page = isColored ? Drawn().Colored : Drawn().Plain;
    if (!page.Picture || !page.Reserve(drawing.Width, drawing.Height)) {
        page = {.Picture = Texture::Make({.Width = PageSize,
                                          .Height = PageSize,
                                          .Format = isColored ? TextureFormat::Rgba8 : TextureFormat::Coverage})};
        // Can't fail on an empty page, because Drawing refuses anything above half its size.
        page.Reserve(drawing.Width, drawing.Height);
        ++Drawn().PageCount;
    }
    page.Picture->Update(page.X, page.Y, drawing.Width, drawing.Height, drawing.Pixels(isColored));

    const auto toRect = [](int x, int y, int width, int height, float unit) {
        return Rect{Vector2{static_cast<float>(x), static_cast<float>(y)} / unit,
                    Vector2{static_cast<float>(width), static_cast<float>(height)} / unit};
    };
    // Place turns cairo's downward y around. At size 20, Top -15 and Height 18 put the lower edge
    // at 15 - 18 = -3, or -0.15 for a size of 1.
    const GlyphImage image{.Texture = page.Picture,
                           .Uv = toRect(page.X, page.Y, drawing.Width, drawing.Height, PageSize),
                           .Place = toRect(drawing.Left, -drawing.Top - drawing.Height, drawing.Width, drawing.Height,
                                           static_cast<float>(size)),
                           .IsColored = isColored};
    // Only now, since the upload and Uv both need the old X.
    page.X += drawing.Width + Gap;
    return image;
}

}  // namespace

const GlyphImage& GlyphAtlas::Find(uint16_t face, uint32_t glyph, float pixels) {
    const int size = RoundUp(pixels);
    // Face, size and glyph take 16, 16 and 32 bits and can't overlap, as RoundUp gives at most
    // 256.
    const uint64_t key = static_cast<uint64_t>(face) << 48 | static_cast<uint64_t>(size) << 32 | glyph;
    Atlas& atlas = Drawn();
    if (const auto found = atlas.Images.find(key); found != atlas.Images.end()) return found->second;

    // Labels keep the textures that they were drawn with, so everything can be forgotten when it has become too much.
    constexpr int MostPages = 12;
    // Cleared before drawing, so that the new glyph lands in the fresh atlas. This is what ends
    // the life of references returned earlier.
    if (atlas.PageCount > MostPages) atlas = {};
    return atlas.Images.emplace(key, Draw(face, glyph, size)).first->second;
}

}  // namespace engine

/*
 * Lays out a text when it is first needed and paints it glyph by glyph. Setters that change the
 * shape of the text go through TextChanged, which drops the cached layouts; the others only ask
 * for a redraw. Layout picks the unwrapped or the wrapped result, and FindImages keeps one picture
 * for each of its glyphs. Draw then goes through DrawLines, which aligns the lines, to DrawGlyph,
 * which applies colour and the look of single characters. A reference from Layout holds only until
 * the text or the width changes.
 */
#include "engine/interface/text/Label.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Font.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Painter.h"
#include "engine/math/Numbers.h"

namespace engine {

DEFINE_REFLECTION(Label, Graphic, _text, _font, _size, _style, _alignment, _wrap, _maxVisibleCharacters, _outline)
REGISTER_TYPE(Label);
PROPERTY(Label, Text, SetText);

Label::Label() = default;
Label::~Label() = default;

void Label::Forget() {
    // Images are matched to a layout by its address, and a new layout may take the same one.
    _imagesOf = nullptr;
    _free.reset();
    _wrapped.reset();
}

void Label::TextChanged() {
    Forget();
    MarkForLayout();
    MarkForRedraw();
}

void Label::SetText(std::string_view text) {
    if (_text == text) return;
    _text = text;
    TextChanged();
}

void Label::SetFont(Ptr<::engine::Font> font) {
    if (_font == font) return;
    _font = std::move(font);
    TextChanged();
}

void Label::SetSize(float size) {
    if (std::exchange(_size, size) != size) TextChanged();
}

void Label::SetStyle(FontStyle style) {
    if (std::exchange(_style, style) != style) TextChanged();
}

void Label::SetAlignment(::engine::Alignment alignment) {
    // The alignment is applied in DrawLines, so the layouts stay valid.
    if (std::exchange(_alignment, alignment) != alignment) MarkForRedraw();
}

void Label::SetWrap(bool wrap) {
    if (std::exchange(_wrap, wrap) != wrap) TextChanged();
}

void Label::SetPlain(bool plain) {
    if (std::exchange(_isPlain, plain) != plain) TextChanged();
}

void Label::SetMaxVisibleCharacters(int count) {
    // Hidden characters still take part in the layout, so a text that appears letter by letter
    // doesn't shift or change its preferred size.
    if (std::exchange(_maxVisibleCharacters, count) != count) MarkForRedraw();
}

TextLayout Label::LayOut(float width) const {
    if (!_font) return {};
    // The colour stays unset, so that ColorIn can fall back to the label's present one and a new
    // colour needs no new layout.
    const TextSpan look{
        .Size = _size, .IsBold = _style == FontStyle::Bold, .IsItalic = _style == FontStyle::Italic, .Color = {}};
    return LayOutText(_text, {.Family = _font->FamilyAndStandIn(),
                              .Weight = _font->Weight(),
                              .Look = look,
                              .IsPlain = _isPlain,
                              .Width = width});
}

const TextLayout& Label::Layout() const {
    if (!_free) _free = LayOut(std::numeric_limits<float>::infinity());
    // Without wrapping the limit is the text's own width, so the check below always chooses the
    // free layout.
    const float width = _wrap ? Element().Size().X : _free->Size.X;
    // An element that got 120 for a text of 120.004 would otherwise break its last word onto a new
    // line.
    constexpr float Tolerance = 0.01f;  // a width that was taken from the text holds it
    if (_free->Size.X <= width + Tolerance) return *_free;
    if (!_wrapped || _wrappedWidth != width) {
        _wrapped = LayOut(width);
        // The wrapped layout is replaced in place and keeps its address, so FindImages couldn't
        // tell the difference.
        _imagesOf = nullptr;
        _wrappedWidth = width;
    }
    return *_wrapped;
}

// Asks the free layout and not Layout(), so the answer doesn't depend on the width that the
// element has now.
float Label::PreferredWidth() const {
    if (!_free) _free = LayOut(std::numeric_limits<float>::infinity());
    return _free->Size.X;
}

// Depends on the element's present width when the text wraps, so the width must be settled first.
float Label::PreferredHeight() const { return Layout().Size.Y; }

// The left edge of a character, counted from the element's left side; at or past the end, the
// right edge of the last one. With start 10, centre 25 and width 8 that is 31, or 39 for the end.
// Negative numbers count as 0.
float Label::PlaceOf(int character) const {
    const TextLayout& text = Layout();
    const float start = (Element().Size().X - text.Size.X) * PointOf(_alignment).X;
    if (text.Characters.empty()) return start;
    const bool isEnd = character >= std::ssize(text.Characters);
    const LaidOutCharacter& found = isEnd ? text.Characters.back() : text.Characters[std::max(character, 0)];
    return start + found.Center.X + (isEnd ? found.Width : -found.Width) / 2;
}

// Numbers outside the text give its start or its full length, so the result is always a valid
// position in _text.
size_t Label::ByteOf(int character) const {
    const std::vector<LaidOutCharacter>& all = Layout().Characters;
    if (character <= 0) return 0;
    return character < std::ssize(all) ? all[character].Begin : _text.size();
}

// Whatever lies outside the text counts as blank.
bool Label::IsBlank(int character) const {
    return character < 0 || character >= CharacterCount() || Layout().Characters[character].IsBlank;
}

CharacterLook Label::LookOf(int character) const {
    return character >= 0 && character < std::ssize(_looks) ? _looks[character] : CharacterLook{};
}

void Label::SetLook(int character, const CharacterLook& look) {
    if (character < 0) return;
    // The gap is filled with default looks: setting number 5 first makes six entries. Looks belong
    // to the number and not to the letter, so they outlast a new text until ResetLooks.
    if (character >= std::ssize(_looks)) _looks.resize(character + 1);
    _looks[character] = look;
    MarkForRedraw();
}

void Label::ResetLooks() {
    _looks.clear();
    MarkForRedraw();
}

Color Label::ColorOf(int character) const {
    const TextLayout& text = Layout();
    return character >= 0 && character < std::ssize(text.Characters) ? ColorIn(text, character) : Color().WithAlpha(1);
}

Color Label::ColorIn(const TextLayout& text, size_t character) const {
    const TextSpan& span = text.Spans[text.Characters[character].Span];
    // A colour from the text goes before the label's. The label's is taken with alpha 1, as
    // DrawGlyph multiplies Alpha() in afterwards.
    return span.Color ? *span.Color : Color().WithAlpha(1);
}

void Label::FindImages(const TextLayout& text, float pixelsPerUnit) const {
    if (_imagesOf == &text && _imagesPixels == pixelsPerUnit) return;
    _images.clear();
    for (const TextGlyph& glyph : text.Glyphs) {
        // Copied, since the atlas's reference holds only until the next call. The copy also keeps
        // its texture when the atlas forgets everything. Blanks are added too, so that the indices
        // match text.Glyphs.
        _images.push_back(GlyphAtlas::Find(glyph.Face, glyph.Index, glyph.Size * pixelsPerUnit));
    }
    _imagesOf = &text;
    _imagesPixels = pixelsPerUnit;
}

void Label::Draw(Painter& painter) const {
    const TextLayout& text = Layout();
    FindImages(text, painter.PixelsPerUnit());
    if (_outline.A > 0) {
        const float width = _size * 0.05f;
        // Four copies shifted diagonally by a twentieth of the size, 2 units at size 40, painted
        // first so that the text covers their middle.
        for (const Vector2 corner : {Vector2{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}) {
            DrawLines(painter, text, corner * width, &_outline);
        }
    }
    DrawLines(painter, text, {}, nullptr);
}

void Label::DrawLines(Painter& painter, const TextLayout& text, Vector2 shift, const ::engine::Color* outline) const {
    const Rect area = Element().LocalRect();
    const Vector2 point = PointOf(_alignment);
    // PointOf gives 1 for the top and 0 for the bottom. An area of 100 with a text of 40 leaves
    // 60, so at 0.5 the text begins 30 below the upper edge.
    const float top = area.Max().Y - (area.Size.Y - text.Size.Y) * (1 - point.Y);
    for (const TextLine& line : text.Lines) {
        // Each line is aligned by its own width. All share the same top, so the glyph positions
        // carry the height of their line.
        const Vector2 start = Vector2{area.Min.X + (area.Size.X - line.Width) * point.X, top} + shift;
        for (uint32_t glyph = line.FirstGlyph; glyph < line.EndGlyph; ++glyph) {
            if (_images[glyph].Texture) DrawGlyph(painter, text, glyph, start, outline);
        }
    }
}

void Label::DrawGlyph(Painter& painter, const TextLayout& text, size_t index, Vector2 start,
                      const ::engine::Color* outline) const {
    const TextGlyph& glyph = text.Glyphs[index];
    const GlyphImage& image = _images[index];
    const auto character = static_cast<int64_t>(glyph.Character);
    if (character >= _maxVisibleCharacters) return;

    // Both the position and the size of the picture are stored for a font size of 1: -0.15 becomes
    // -3 at size 20.
    const Rect place{start + glyph.Position + image.Place.Min * glyph.Size, image.Place.Size * glyph.Size};
    const CharacterLook* look = character < std::ssize(_looks) ? &_looks[character] : nullptr;
    ::engine::Color color = look && look->Color ? *look->Color : ColorIn(text, character);
    // White leaves the glyph's own colours as they are; only the alpha is taken over.
    if (image.IsColored) color = Color::White.WithAlpha(color.A);
    // Multiplied, so that the outline of a faded character fades with it.
    if (outline) color = outline->WithAlpha(outline->A * color.A);
    color.A *= Alpha();
    if (!look) return painter.Add(place, image.Uv, color, image.Texture);

    // Turns and grows around the middle of the character, not of the glyph, so that several glyphs
    // of one character stay together.
    const Vector2 center = start + text.Characters[character].Center;
    const float angle = look->Rotation * DegreesToRadians;
    // The turned and scaled axes. At 90 degrees right is (0, 1) and up is (-1, 0), so a corner at
    // (2, 1) goes to (-1, 2).
    const Vector2 right = Vector2{std::cos(angle), std::sin(angle)} * look->Scale.X;
    const Vector2 up = Vector2{-std::sin(angle), std::cos(angle)} * look->Scale.Y;
    const Vector2 min = place.Min - center;
    const Vector2 max = place.Max() - center;
    std::array<Vector2, 4> corners{min, {min.X, max.Y}, max, {max.X, min.Y}};
    // The offset is added last and is neither turned nor scaled.
    for (Vector2& corner : corners) corner = center + look->Offset + right * corner.X + up * corner.Y;
    painter.Add(corners, image.Uv, color, image.Texture);
}

}  // namespace engine

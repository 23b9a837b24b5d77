#include "engine/interface/text/TextLayout.h"

#include "engine/interface/text/FontFaces.h"

#include <pango/pangocairo.h>

namespace engine {

namespace {

/// Every text is laid out at this size and scaled: the library looks through all fonts of the system for each size that
/// it hasn't met, which takes longer than a frame has.
constexpr float ShapedSize = 64;

float FromPango(int units, float scale) { return static_cast<float>(units) / PANGO_SCALE * scale; }
int ToPango(float units) { return static_cast<int>(std::ceil(std::min(units, 1e6f) * PANGO_SCALE)); }

template <class T>
using GObjectPtr = std::unique_ptr<T, decltype([](T* object) { g_object_unref(object); })>;
using FontPtr = std::unique_ptr<PangoFontDescription, decltype(&pango_font_description_free)>;

/// One for the run: what is laid out is copied from it at once.
class Shaper {
public:
    Shaper() {
        _map.reset(pango_cairo_font_map_new());
        _context.reset(pango_font_map_create_context(_map.get()));
        // Without hints a text has the same proportions at every size, so the canvas can scale what was laid out once.
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(_context.get(), options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(_context.get(), FALSE);
        pango_context_set_language(_context.get(), pango_language_from_string("en"));
        _layout.reset(pango_layout_new(_context.get()));
        pango_layout_set_wrap(_layout.get(), PANGO_WRAP_WORD_CHAR);
    }

    /// With all sizes divided by the scale.
    PangoLayout& Shape(const MarkedText& text, const TextFormat& format, float scale) {
        // For the first sign that a font lacks, the library looks through all others, too. It had better do so when the
        // font comes into use, which is mostly behind a curtain, than when the first arrow shows up in a fight.
        if (_met.emplace(format.Family, format.Weight).second) {
            const std::string arrow = "→";
            Shape({.Plain = arrow, .Spans = {{.End = arrow.size(), .Size = ShapedSize}}},
                  {.Family = format.Family, .Weight = format.Weight}, 1);
        }
        PangoLayout* layout = _layout.get();
        pango_layout_set_width(layout, -1);
        pango_layout_set_text(layout, text.Plain.data(), static_cast<int>(text.Plain.size()));

        PangoAttrList* attributes = pango_attr_list_new();
        // Ligatures that only please the eye would show two letters at once where a text is typed letter by letter.
        pango_attr_list_insert(attributes, pango_attr_font_features_new("liga=0, clig=0"));
        pango_attr_list_insert(attributes, pango_attr_insert_hyphens_new(FALSE));
        // The last look is the one of the whole text, since it also holds behind a line feed at the end.
        pango_layout_set_font_description(layout, Describe(format, text.Spans.back(), scale).get());
        size_t begin = 0;
        for (const TextSpan& span : std::span(text.Spans).first(text.Spans.size() - 1)) {
            PangoAttribute* font = pango_attr_font_desc_new(Describe(format, span, scale).get());
            font->start_index = static_cast<guint>(begin);
            font->end_index = static_cast<guint>(span.End);
            pango_attr_list_insert(attributes, font);
            begin = span.End;
        }
        pango_layout_set_attributes(layout, attributes);
        pango_attr_list_unref(attributes);

        // Rounding in the rectangles above must not break a line that fits.
        constexpr float Tolerance = 0.01f;
        int width = 0;
        pango_layout_get_size(layout, &width, nullptr);
        const float room = std::max(format.Width, 0.f) + Tolerance;
        if (FromPango(width, scale) > room) pango_layout_set_width(layout, ToPango(room / scale));
        return *layout;
    }

private:
    static FontPtr Describe(const TextFormat& format, const TextSpan& span, float scale) {
        FontPtr font(pango_font_description_new(), &pango_font_description_free);
        pango_font_description_set_family(font.get(), format.Family.c_str());
        const int weight = span.IsBold ? std::max<int>(format.Weight, PANGO_WEIGHT_BOLD) : format.Weight;
        pango_font_description_set_weight(font.get(), static_cast<PangoWeight>(weight));
        pango_font_description_set_style(font.get(), span.IsItalic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
        constexpr float Smallest = 0.1f;  // 0 would mean the system's own size
        pango_font_description_set_absolute_size(font.get(), std::max(span.Size / scale, Smallest) * PANGO_SCALE);
        return font;
    }

    GObjectPtr<PangoFontMap> _map;
    GObjectPtr<PangoContext> _context;
    GObjectPtr<PangoLayout> _layout;
    std::set<std::pair<std::string, int>> _met;  // families with their weights
};

/// Number of the character that each byte belongs to; one more entry for the end.
std::vector<uint32_t> FindCharacters(PangoLayout& layout, const MarkedText& text, TextLayout& result) {
    int count = 0;
    const PangoLogAttr* attributes = pango_layout_get_log_attrs_readonly(&layout, &count);
    std::vector<uint32_t> characterAt(text.Plain.size() + 1);
    const char* begin = text.Plain.data();
    const char* end = begin + text.Plain.size();
    uint32_t span = 0;
    for (const char* place = begin; place < end; ++attributes) {
        const char* next = g_utf8_next_char(place);
        while (static_cast<size_t>(place - begin) >= text.Spans[span].End) ++span;
        if (attributes->is_cursor_position || result.Characters.empty()) {
            result.Characters.push_back({.Center = {},
                                         .Begin = static_cast<uint32_t>(place - begin),
                                         .Span = span,
                                         .IsBlank = attributes->is_white != 0});
        }
        for (; place < next; ++place) characterAt[place - begin] = static_cast<uint32_t>(result.Characters.size() - 1);
    }
    characterAt.back() = static_cast<uint32_t>(result.Characters.size());
    return characterAt;
}

void AddRun(const PangoGlyphItem& run, const MarkedText& text, const std::vector<uint32_t>& characterAt, float scale,
            Vector2 pen, TextLayout& result) {
    const uint16_t face = FontFaces::Find(run.item->analysis.font);
    const PangoGlyphString& glyphs = *run.glyphs;
    const auto characterOf = [&](int i) { return characterAt[run.item->offset + glyphs.log_clusters[i]]; };

    for (int i = 0; i < glyphs.num_glyphs;) {
        const uint32_t character = characterOf(i);
        const float size = text.Spans[result.Characters[character].Span].Size;
        const float left = pen.X;
        for (; i < glyphs.num_glyphs && characterOf(i) == character; ++i) {
            const PangoGlyphInfo& glyph = glyphs.glyphs[i];
            if (glyph.glyph != PANGO_GLYPH_EMPTY) {
                // A character that no font has shows as its font's empty box.
                const uint32_t index = glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG ? 0 : glyph.glyph;
                const Vector2 offset{FromPango(glyph.geometry.x_offset, scale),
                                     -FromPango(glyph.geometry.y_offset, scale)};
                result.Glyphs.push_back(
                    {.Face = face, .Index = index, .Size = size, .Position = pen + offset, .Character = character});
            }
            pen.X += FromPango(glyph.geometry.width, scale);
        }
        constexpr float HalfHeight = 0.36f;  // of a capital letter, in sizes
        result.Characters[character].Center = {(left + pen.X) / 2, pen.Y + size * HalfHeight};
        result.Characters[character].Width = pen.X - left;
    }
}

/// Line feeds, and letters that are joined to the one before, stand where that one does.
void PlaceUnseen(std::vector<LaidOutCharacter>& characters) {
    for (size_t i = 1; i < characters.size(); ++i) {
        if (characters[i].Center == Vector2::Zero) characters[i].Center = characters[i - 1].Center;
    }
}

/// Bytes that are no text become signs that say so.
std::string Repair(std::string_view text) {
    if (g_utf8_validate(text.data(), static_cast<gssize>(text.size()), nullptr)) return std::string(text);
    char* valid = g_utf8_make_valid(text.data(), static_cast<gssize>(text.size()));
    std::string repaired = valid;
    g_free(valid);
    return repaired;
}

MarkedText Mark(std::string text, const TextFormat& format) {
    if (!format.IsPlain) return ParseMarkup(text, format.Look);
    TextSpan whole = format.Look;
    whole.End = text.size();
    return {.Plain = std::move(text), .Spans = {whole}};
}

}  // namespace

TextLayout LayOutText(std::string_view text, const TextFormat& format) {
    TextLayout result;
    if (text.empty() || !(format.Look.Size > 0)) return result;
    const MarkedText marked = Mark(Repair(text), format);
    if (marked.Plain.empty()) return result;

    static Shaper shaper;
    const float scale = format.Look.Size / ShapedSize;
    PangoLayout& layout = shaper.Shape(marked, format, scale);
    const std::vector<uint32_t> characterAt = FindCharacters(layout, marked, result);

    int height = 0;
    pango_layout_get_size(&layout, nullptr, &height);
    PangoLayoutIter* lines = pango_layout_get_iter(&layout);
    do {
        const PangoLayoutLine* line = pango_layout_iter_get_line_readonly(lines);
        const auto firstGlyph = static_cast<uint32_t>(result.Glyphs.size());
        Vector2 pen{0, -FromPango(pango_layout_iter_get_baseline(lines), scale)};
        for (const GSList* entry = line->runs; entry; entry = entry->next) {
            const auto& run = *static_cast<const PangoGlyphItem*>(entry->data);
            AddRun(run, marked, characterAt, scale, pen, result);
            pen.X += FromPango(pango_glyph_string_get_width(run.glyphs), scale);
        }
        result.Lines.push_back(
            {.Width = pen.X, .FirstGlyph = firstGlyph, .EndGlyph = static_cast<uint32_t>(result.Glyphs.size())});
        result.Size.X = std::max(result.Size.X, pen.X);
    } while (pango_layout_iter_next_line(lines));
    pango_layout_iter_free(lines);
    PlaceUnseen(result.Characters);
    result.Size.Y = FromPango(height, scale);
    result.Spans = marked.Spans;
    return result;
}

}  // namespace engine

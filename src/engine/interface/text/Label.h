#pragma once

#include "engine/interface/Alignment.h"
#include "engine/interface/graphics/Graphic.h"
#include "engine/interface/text/GlyphAtlas.h"
#include "engine/interface/text/TextLayout.h"

#include <climits>

namespace engine {

class Font;

enum class FontStyle : uint8_t { Normal, Bold, Italic };
REFLECT_ENUM(FontStyle, Normal, Bold, Italic)

/// What a single character wears over the laid-out text.
struct CharacterLook {
    std::optional<engine::Color> Color;  // unset: that of the text. The label's opacity comes on top
    Vector2 Offset;
    float Rotation = 0;  // about its middle, like the scale
    Vector2 Scale{1, 1};
};

/// A text in any script, with the tags that Markup.h describes. It is always laid out whole: what hides or moves single
/// characters changes neither shape nor place of the others.
class Label final : public Graphic {
public:
    Label();
    ~Label() override;

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);
    /// None: nothing is drawn.
    const Ptr<::engine::Font>& Font() const { return _font; }
    void SetFont(Ptr<::engine::Font> font);
    const Ptr<::engine::Material>& FontMaterial() const { return Material(); }
    void SetFontMaterial(Ptr<::engine::Material> material) { SetMaterial(std::move(material)); }
    float Size() const { return _size; }
    void SetSize(float size);
    FontStyle Style() const { return _style; }
    void SetStyle(FontStyle style);
    ::engine::Alignment Alignment() const { return _alignment; }
    void SetAlignment(::engine::Alignment alignment);
    /// Breaks lines at the width of the element.
    bool Wrap() const { return _wrap; }
    void SetWrap(bool wrap);
    /// Shows tags as they are written: for what players type.
    bool IsPlain() const { return _isPlain; }
    void SetPlain(bool plain);
    int MaxVisibleCharacters() const { return _maxVisibleCharacters; }
    void SetMaxVisibleCharacters(int count);

    /// As a reader counts them, without tags.
    int CharacterCount() const { return static_cast<int>(Layout().Characters.size()); }
    bool IsBlank(int character) const;
    /// Where a character begins in a text of one line, from the element's left edge; its end for the count.
    float PlaceOf(int character) const;
    /// Where a character begins in the text, in bytes. Only for plain texts.
    size_t ByteOf(int character) const;
    /// Its size is known at once, also for elements that never were active; a call only does now what would be done
    /// later.
    void ForceLayout() { Layout(); }

    /// By place in the text; those beyond its end wait for a longer one.
    CharacterLook LookOf(int character) const;
    void SetLook(int character, const CharacterLook& look);
    void ResetLooks();
    /// What it has without a look of its own.
    ::engine::Color ColorOf(int character) const;

    float PreferredWidth() const override;
    float PreferredHeight() const override;
    void Draw(Painter& painter) const override;
    void OnLoaded() override { Forget(); }

    DECLARE_REFLECTION(Label, Graphic)

private:
    /// For the present width.
    const TextLayout& Layout() const;
    TextLayout LayOut(float width) const;
    void Forget();
    void TextChanged();
    ::engine::Color ColorIn(const TextLayout& text, size_t character) const;
    void FindImages(const TextLayout& text, float pixelsPerUnit) const;
    void DrawLines(Painter& painter, const TextLayout& text, Vector2 shift, const ::engine::Color* outline) const;
    void DrawGlyph(Painter& painter, const TextLayout& text, size_t glyph, Vector2 start,
                   const ::engine::Color* outline) const;

    std::string _text;
    Ptr<::engine::Font> _font;
    float _size = 36;
    FontStyle _style = FontStyle::Normal;
    ::engine::Alignment _alignment = ::engine::Alignment::Center;
    bool _wrap = true;
    bool _isPlain = false;
    int _maxVisibleCharacters = INT_MAX;
    ::engine::Color _outline{0, 0, 0, 0};  // around each letter, for texts over the world
    std::vector<CharacterLook> _looks;

    mutable std::optional<TextLayout> _free;     // on lines as long as they come
    mutable std::optional<TextLayout> _wrapped;  // at this width
    mutable float _wrappedWidth = 0;

    mutable std::vector<GlyphImage> _images;  // of the glyphs of the layout that was drawn last
    mutable const TextLayout* _imagesOf = nullptr;
    mutable float _imagesPixels = 0;
};

}  // namespace engine

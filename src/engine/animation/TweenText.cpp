/*
 * Types a text into a label character by character, over the text that was there. Both texts are
 * split into parts, tags and characters, and only characters count as places. While it runs, a
 * showing joins the typed beginning of the new text to the rest of the old one, or to random
 * characters when scrambling is on. At the end the new text is set whole.
 */
#include "engine/animation/TweenMotion.h"
#include "engine/interface/text/Label.h"
#include "engine/interface/text/Markup.h"
#include "engine/math/Random.h"

#include <climits>

namespace engine {

namespace {

using Parts = std::vector<MarkupPart>;

int CountCharacters(const Parts& parts) {
    return static_cast<int>(std::ranges::count(parts, false, &MarkupPart::IsTag));
}

/// "<color=#FF0000>" and "</color>" are both of the kind "color".
std::string_view KindOf(std::string_view tag) {
    tag.remove_prefix(tag.starts_with("</") ? 2 : 1);
    return tag.substr(0, tag.find_first_of("=>"));
}

/// Some characters of a text, inside the tags that hold there.
std::string Cut(const Parts& parts, int from, int to) {
    // Tags that hold at the present place, outermost first.
    std::vector<std::string_view> open;
    std::string text;
    int place = 0;
    for (const MarkupPart& part : parts) {
        // Stops ahead of any tags that follow the last character; those still open are closed
        // below. Of "a<b>bc</b>d", 0 to 2 gives "a<b>b</b>", and from 2 on "<b>c</b>d".
        if (place == to) break;
        if (!part.IsTag) {
            if (place == from) {
                for (const std::string_view tag : open) text += tag;
            }
            if (place++ >= from) text += part.Text;
            continue;
        }
        // Earlier tags are only remembered, and the open ones are written before the first
        // character taken.
        if (place > from) text += part.Text;
        if (!part.Text.starts_with("</")) {
            open.push_back(part.Text);
        } else if (const auto last = std::ranges::find(open.rbegin(), open.rend(), KindOf(part.Text), &KindOf);
                   last != open.rend()) {
            // A closing tag ends the innermost open one of its kind; without a match it changes
            // nothing here. The reverse iterator is moved on by one because its base lies one
            // element behind.
            open.erase(std::next(last).base());
        }
    }
    // No character was taken, so there are no tags to close.
    if (place <= from) return text;
    for (auto tag = open.rbegin(); tag != open.rend(); ++tag) text.append("</").append(KindOf(*tag)).append(">");
    return text;
}

Parts ScrambleParts(const TypeOptions& options) {
    constexpr std::string_view Upper = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    constexpr std::string_view Lower = "abcdefghijklmnopqrstuvwxyz";
    constexpr std::string_view Digits = "0123456789";
    std::string characters;
    switch (options.Scramble) {
        case Scramble::None:
            break;
        case Scramble::All:
            characters.append(Upper).append(Lower).append(Digits);
            break;
        case Scramble::Upper:
            characters = Upper;
            break;
        case Scramble::Lower:
            characters = Lower;
            break;
        case Scramble::Digits:
            characters = Digits;
            break;
        case Scramble::Custom:
            characters = options.ScrambleCharacters;
            break;
    }
    // Split as plain text, so a "<" among custom characters is a character too.
    return SplitMarkup(characters, true);
}

class TypeMotion final : public detail::TweenMotion {
public:
    TypeMotion(Label& label, std::string text, const TypeOptions& options)
        : _label(label),
          _text(std::move(text)),
          _parts(SplitMarkup(_text, !options.RichText)),
          _others(ScrambleParts(options)),
          _isPlain(!options.RichText) {}

    bool IsAlive() const override { return static_cast<bool>(_label); }
    void Begin(bool isCarried) override {
        // Read only once, so a restart still types over the original text and not over what was
        // typed.
        if (!_start) _start = SplitMarkup(_label->Text(), _isPlain);
    }
    bool HasShown() const override { return _start.has_value(); }

    void Show(const detail::TweenPoint& point) override {
        // Sets the text as given, and what is left of a longer old text goes with it.
        if (point.Eased >= 1) return _label->SetText(_text);
        const int count = CountCharacters(_parts);
        constexpr float Rounding = 1e-3f;  // a third of three characters is one
        const int typed = static_cast<int>(Clamp01(point.Eased) * count + Rounding);
        // With 2 characters of "Hello" typed over "abcdefg", the label shows "Hecdefg".
        _label->SetText(_others.empty() ? Cut(_parts, 0, typed) + Cut(*_start, typed, INT_MAX) : Scrambled(typed));
    }

private:
    std::string Scrambled(int typed) const {
        std::string text;
        int place = 0;
        for (const MarkupPart& part : _parts) {
            // Blanks stay visible, which keeps the shape of the words. They still take up a place,
            // as the count goes up before they are tested; tags don't.
            const bool isShown = part.IsTag || place++ < typed || part.IsBlank;
            text += isShown ? part.Text : detail::AnimationRandom().Pick(_others)->Text;
        }
        return text;
    }

    Ref<Label> _label;
    std::string _text;
    // Split from _text, which therefore has to be declared, and so initialized, before it.
    Parts _parts;
    Parts _others;  // stand for what isn't typed yet
    std::optional<Parts> _start;
    bool _isPlain;
};

}  // namespace

Tween Tween::TypeText(const Ref<Label>& target, std::string text, float seconds, TypeOptions options) {
    return Tween(detail::NewTweenOf<TypeMotion>(&*target, seconds, *target, std::move(text), options));
}

}  // namespace engine

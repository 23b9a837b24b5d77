/*
 * Finds how much of a text can be typed with scrambled letters, types that much and then sets the
 * whole text.
 */
#include "game/ui/toolkit/tweens/ScrambledText.h"

#include "engine/animation/AnimationSet.h"

namespace game {

size_t ScrambledHeadOf(std::string_view text, int characters) {
    // In UTF-8 the later bytes of a character have the form 10xxxxxx.
    const auto continues = [text](size_t at) { return at < text.size() && (text[at] & 0xC0) == 0x80; };
    size_t at = 0;
    while (at < text.size()) {
        // A '<' that is never closed counts as a plain character.
        const size_t tagEnd = text[at] == '<' ? text.find('>', at) : std::string_view::npos;
        if (tagEnd != std::string_view::npos) {
            at = tagEnd + 1;
            continue;
        }
        // Checked only at a character, so tags after the last one still come along: of
        // "<b>Hi</b>!" with 2 characters it takes 9 bytes, up to the "!".
        if (characters-- == 0) break;
        for (++at; continues(at); ++at) {
        }
    }
    return at;
}

Tween TypeScrambled(const Ref<Label>& label, const std::string& text, const AnimationSet& animation,
                    std::string_view scrambleCharacters) {
    constexpr int MaxScrambleLength = 20;
    // Cleared at once, so that the old text doesn't stay during the delay.
    label->SetText("");
    return Tween::TypeText(label, text.substr(0, ScrambledHeadOf(text, MaxScrambleLength)), animation.Duration,
                           {.Scramble = Scramble::Custom, .ScrambleCharacters = std::string(scrambleCharacters)})
        .SetDelay(animation.Delay)
        .SetEase(animation)
        .AddOnComplete(Bind(label.Get(), [label, text] { label->SetText(text); }));
}

}  // namespace game

#pragma once

#include "engine/interface/text/Markup.h"
#include "game/ui/toolkit/animation/AnimationPresets.h"

namespace engine {
class TextAnimator;
}

// What designers set of texts that come and go letter by letter. Letters are those that a reader counts, in any script.

namespace game {

/// One letter after the other. The time is shared out among them, so a long text takes hardly longer than a short one.
struct LetterPreset : TweenPreset {
    SetStartValuesType SetStartValues = SetStartValuesType::OnAnimationStart;
    bool ReverseCharOrder = false;
    float AnimationTimeMovePercent = 80;  // the more of it each letter has for itself, the more of them move at once
    REFLECT_DERIVED(LetterPreset, TweenPreset, SetStartValues, ReverseCharOrder, AnimationTimeMovePercent)

protected:
    /// `show` gets a letter's place in the text and how far it is, `start` puts all of them to their start. Both follow
    /// a text that changes meanwhile.
    Tween CreateTween(TextAnimator& text, const Delegate<void()>& start, const Delegate<void(int, float)>& show) const;
};

struct TextFadePreset : LetterPreset {
    float StartAlpha = 0;
    float TargetAlpha = 0;

    void ShowStart(TextAnimator& text) const;
    Tween CreateTween(TextAnimator& text) const;
    REFLECT_DERIVED(TextFadePreset, LetterPreset, StartAlpha, TargetAlpha)
};

/// From their places away by the offset, or back from there. Blanks stay.
struct TextMovePreset : LetterPreset {
    Vector3 Offset;
    ::game::AnimateType AnimateType = ::game::AnimateType::FromValue;

    void ShowStart(TextAnimator& text) const;
    Tween CreateTween(TextAnimator& text) const;
    REFLECT_DERIVED(TextMovePreset, LetterPreset, Offset, AnimateType)
};

enum class TypewriterMode {
    Simple = 0,        // shows more and more of the text
    ScrambleTail = 1,  // with some wrong letters at its end
    Decode = 2         // all letters are there from the start, and wrong at first
};
REFLECT_ENUM(TypewriterMode, Simple, ScrambleTail, Decode);

/// Builds the pictures of a text that settles out of wrong letters.
class TextScrambleFrameBuilder {
public:
    static constexpr std::string_view DefaultPool = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789<>-_[]{}=+*^?#";

    /// Without a pool, texts in other than Latin letters are scrambled with their own: signs of another script would
    /// turn the direction of a line.
    void Configure(std::string targetText, std::string_view scramblePool = {});
    const std::string& FinalText() const { return _finalText; }
    /// None before the first.
    const std::optional<std::string>& LastOutput() const { return _lastOutput; }

    // Wrong letters change so many times a second, and with each right one; below 1 with every picture.
    const std::string& BuildScrambleTail(float progress, float elapsed, int tailLength, int updatesPerSecond);
    const std::string& BuildDecode(float progress, float elapsed, int updatesPerSecond);

private:
    int RevealedCount(float progress) const;
    bool TryReuseLastOutput(float elapsed, int updatesPerSecond, int revealedCount);
    const std::string& RandomLetter() const;

    std::string _finalText;
    std::vector<MarkupPart> _letters;
    int _count = 0;  // without tags
    std::vector<std::string> _pool;
    std::optional<std::string> _lastOutput;
    int _lastRandomTick = -1;
    int _lastRevealedCount = -1;
};

struct TextTypewriterPreset : TweenPreset {
    TypewriterMode Mode = TypewriterMode::Simple;
    SetStartValuesType SetStartValues = SetStartValuesType::OnAnimationStart;
    std::string ScrambleChars;
    int ScrambleTailLength = 3;
    int ScrambleUpdatesPerSecond = 30;

    TextTypewriterPreset() {
        AnimationTime = 0.6f;
        AnimationCurve = Ease::Linear;
    }
    REFLECT_DERIVED(TextTypewriterPreset, TweenPreset, Mode, SetStartValues, ScrambleChars, ScrambleTailLength,
                    ScrambleUpdatesPerSecond)
};

}  // namespace game

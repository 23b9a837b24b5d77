/*
 * Turns the presets of letter animations into tweens, and builds the frames of a text that settles
 * out of wrong letters. Fade and move hand LetterPreset::CreateTween one callback for the starting
 * look and one that places a single letter by its own progress, and it does the timing for both.
 * The frame builder stands apart: Configure must come first, then each build call turns a progress
 * into a frame and keeps it for reuse.
 */
#include "game/ui/toolkit/animation/TextPresets.h"

#include "engine/animation/Sequence.h"
#include "engine/animation/TextAnimator.h"

namespace game {

Tween LetterPreset::CreateTween(TextAnimator& text, const Delegate<void()>& start,
                                const Delegate<void(int, float)>& show) const {
    const float share = AnimationTimeMovePercent / 100;
    const float own = AnimationTime * share;  // by the number of letters, like the step from one to the next
    const float step = AnimationTime * (1 - share);
    // A letter moves for own / count seconds, and the next starts step / count after it. With 1
    // second, 80 percent and 5 letters that is 0.16 and 0.04, so the last one starts at 0.16 and
    // the whole takes 0.32. In reverse the text's last letter goes first, after one step of 0.04,
    // which makes it 0.36.
    const auto secondsOf = [=, isReverse = ReverseCharOrder](int count) {
        return (own + step * static_cast<float>(isReverse ? count : count - 1)) / static_cast<float>(count);
    };
    const auto showAll = [=, &text, isReverse = ReverseCharOrder, ease = EaseFunction(AnimationCurve)](float progress) {
        const int count = text.Count();
        for (int i = 0; i < count; ++i) {
            const float begin = step * static_cast<float>(isReverse ? count - i : i) / static_cast<float>(count);
            const float since = progress * secondsOf(count) - begin;
            // Brings each letter to exactly 1 at the end, whatever the curve gives, and avoids
            // dividing by zero when letters have no time of their own.
            const bool isDone = progress >= 1 || own <= 0;
            show(i, isDone ? 1 : ease(Clamp01(since * static_cast<float>(count) / own)));
        }
    };
    Sequence letters = NewSequence();
    letters.AppendInterval(DelayTime);
    if (SetStartValues == SetStartValuesType::OnDelayEnd) letters.AppendCallback(start);
    // Linear, because the curve is applied to each letter separately. The length is fixed here for
    // the present text, counted as at least one letter to avoid a division by zero.
    letters.Append(
        Tween::Value(0.f, 1.f, secondsOf(std::max(text.Count(), 1)), Bind(&text, showAll)).SetEase(Ease::Linear));
    letters.SetUnscaled(SetUpdate).Pause();
    return letters;
}

void TextFadePreset::ShowStart(TextAnimator& text) const {
    for (int i = 0; i < text.Count(); ++i) text.SetColor(i, text.ColorOf(i).WithAlpha(StartAlpha));
}

Tween TextFadePreset::CreateTween(TextAnimator& text) const {
    return LetterPreset::CreateTween(text, Bind(&text, [&text, preset = *this] { preset.ShowStart(text); }),
                                     Bind(&text, [&text, from = StartAlpha, to = TargetAlpha](int letter, float way) {
                                         text.SetColor(letter, text.ColorOf(letter).WithAlpha(Lerp(from, to, way)));
                                     }));
}

void TextMovePreset::ShowStart(TextAnimator& text) const {
    const Vector2 offset = AnimateType == ::game::AnimateType::FromValue ? Offset.XY() : Vector2::Zero;
    for (int i = 0; i < text.Count(); ++i) {
        if (text.IsVisible(i)) text.SetOffset(i, offset);
    }
}

Tween TextMovePreset::CreateTween(TextAnimator& text) const {
    const bool isComing = AnimateType == ::game::AnimateType::FromValue;
    return LetterPreset::CreateTween(text, Bind(&text, [&text, preset = *this] { preset.ShowStart(text); }),
                                     Bind(&text, [&text, isComing, offset = Offset.XY()](int letter, float way) {
                                         if (text.IsVisible(letter)) {
                                             // A coming letter at 0.25 of its way still has 0.75
                                             // of the offset, a leaving one has 0.25.
                                             text.SetOffset(letter, offset * (isComing ? 1 - way : way));
                                         }
                                     }));
}

// Wrong letters

void TextScrambleFrameBuilder::Configure(std::string targetText, std::string_view scramblePool) {
    _finalText = std::move(targetText);
    _letters = SplitMarkup(_finalText);
    _count = 0;
    _lastOutput.reset();
    _lastRandomTick = _lastRevealedCount = -1;
    bool isLatin = true;
    std::vector<std::string> own;
    for (const MarkupPart& part : _letters) {
        if (part.IsTag) continue;
        ++_count;
        if (part.IsBlank) continue;
        own.push_back(part.Text);
        constexpr unsigned char FirstOfGreek = 0xCD;  // what begins with less is a letter of Latin
        // The first byte decides, as in UTF-8: é begins with 0xC3 and passes as Latin, Ж begins
        // with 0xD0 and doesn't. One such letter settles it for the whole text.
        if (static_cast<unsigned char>(part.Text.front()) >= FirstOfGreek) isLatin = false;
    }
    _pool.clear();
    if (scramblePool.empty() && !isLatin) {
        _pool = std::move(own);
        return;
    }
    for (const MarkupPart& part : SplitMarkup(scramblePool.empty() ? DefaultPool : scramblePool, true)) {
        _pool.push_back(part.Text);
    }
}

int TextScrambleFrameBuilder::RevealedCount(float progress) const {
    constexpr float Rounding = 1e-3f;  // two fifths of five letters are two
    return Clamp(FloorToInt(static_cast<float>(_count) * progress + Rounding), 0, _count);
}

bool TextScrambleFrameBuilder::TryReuseLastOutput(float elapsed, int updatesPerSecond, int revealedCount) {
    // At 30 updates, 0.05 seconds gives tick 1 and 0.07 gives tick 2. Below 1 the tick differs on
    // every call, so nothing is reused.
    const int tick =
        updatesPerSecond >= 1 ? FloorToInt(static_cast<float>(updatesPerSecond) * elapsed) : _lastRandomTick + 1;
    // Both values are stored before the result is formed, so neither is left out of date when only
    // the other has changed.
    const bool isSameTick = std::exchange(_lastRandomTick, tick) == tick;
    const bool isSameCount = std::exchange(_lastRevealedCount, revealedCount) == revealedCount;
    return _lastOutput && isSameTick && isSameCount;
}

const std::string& TextScrambleFrameBuilder::RandomLetter() const {
    return _pool[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(_pool.size())))];
}

const std::string& TextScrambleFrameBuilder::BuildScrambleTail(float progress, float elapsed, int tailLength,
                                                               int updatesPerSecond) {
    const int revealed = RevealedCount(progress);
    if (TryReuseLastOutput(elapsed, updatesPerSecond, revealed)) return *_lastOutput;
    if (revealed == _count) return _lastOutput.emplace(_finalText);
    std::string& frame = _lastOutput.emplace();
    int place = 0;
    for (const MarkupPart& letter : _letters) {
        if (!letter.IsTag && place++ == revealed) break;
        frame += letter.Text;
    }
    // With a tail of 3, five letters at 0.4 give 2 right and 3 wrong ones, at 0.8 they give 4 and
    // 1: the frame never outgrows the text.
    for (int i = std::min(tailLength, _count - revealed); i > 0; --i) frame += RandomLetter();
    return frame;
}

const std::string& TextScrambleFrameBuilder::BuildDecode(float progress, float elapsed, int updatesPerSecond) {
    const int revealed = RevealedCount(progress);
    if (TryReuseLastOutput(elapsed, updatesPerSecond, revealed)) return *_lastOutput;
    std::string& frame = _lastOutput.emplace();
    int place = 0;
    for (const MarkupPart& letter : _letters) {
        // The order matters: a tag must not advance the place, but a blank must, since
        // RevealedCount counts blanks too.
        const bool isRight = letter.IsTag || place++ < revealed || letter.IsBlank;
        frame += isRight ? letter.Text : RandomLetter();
    }
    return frame;
}

}  // namespace game

/*
 * Plays the animations of the tutorial hints. Three of them hand a tween sequence to a shared
 * base, which builds it anew on each play and repeats it; the other two run a routine, one leading
 * a hand along a curve point by point, one revealing a label's text part by part. A place or text
 * that the animation itself overwrites is remembered once, before the first run, so that later
 * runs begin from the original and not from wherever the last one was cut off.
 */
#include "engine/interface/text/Markup.h"
#include "game/ui/kit/TutorialHints.h"

// The hints that there are. All end with the activity of their objects.

namespace game {
namespace {

/// Begins anew with each play.
class LoopingItem : public TutorialItem {
public:
    void Play() final {
        Stop();
        TutorialItem::Play();
        // Built on each play and not kept, since a subclass may also put its images into their
        // starting state while it builds.
        _loop = BuildLoop();
        _loop.SetLoops(-1).SetLink(*this);
    }
    // The rewind has to come before the kill: a killed sequence can no longer be rewound, and the
    // hand would stay wherever the loop was cut off.
    void OnDisable() final {
        _loop.Restart();  // the hand is as it was before
        _loop.Kill();
    }

private:
    // Gives one pass of the animation; Play() adds the endless repeat and the link. A pass should
    // end looking as it began, or hide the jump back.
    virtual Sequence BuildLoop() = 0;
    Sequence _loop;
    REFLECT_DERIVED(LoopingItem, TutorialItem)
};

// Pivot 0 is the left edge and 1 the right, so going from 0 to 1 spans one width of the hand. It
// starts from the pivot of that moment and holds the other axis at the middle.
Tween MovePivot(const Ref<RectTransform>& hand, float x, float seconds) {
    return Tween::Animate(
               hand, [](RectTransform& rect) { return rect.Pivot().X; },
               [](RectTransform& rect, float pivot) { rect.SetPivot({pivot, 0.5f}); }, x, seconds)
        .SetEase(Ease::InOutSine);
}

/// A hand draws the figure of eight.
class Tutorial_DragToMove final : public TutorialItem {
public:
    void OnEnable() override {
        if (_playOnAwake && !_isPlaying) Play();
    }
    void OnDisable() override { _isPlaying = false; }
    void Play() override {
        // Set before the base is called, so that an OnEnable() arriving during that call does not
        // start a second play.
        _isPlaying = true;
        TutorialItem::Play();
        // Two routines at once would pull the hand to different points.
        StopRoutines();
        StartRoutine(Draw());
    }
    void Stop() override {
        StopRoutines();
        TutorialItem::Stop();
    }

private:
    Routine Draw() {
        // Taken only once: after a stop in the middle of a figure the hand stands elsewhere, and
        // the figure would wander with each play.
        if (!_home) _home = _hand->LocalPosition().XY();
        // Half the way between the two centres: with these at -100 and 100 the reach is 100.
        const float reach = Distance(_leftInfinityCenter->LocalPosition(), _rightInfinityCenter->LocalPosition()) / 2;
        const std::vector<Vector2> points = BernoulliLemniscate::GeneratePoint(*_home, reach);
        // The whole figure takes _moveTime: 2 seconds over 100 points give 0.02 each.
        const float step = _moveTime / static_cast<float>(points.size());
        while (true) {
            for (const Vector2 point : points) {
                // Lasts as long as the wait after it, so the pieces join; an ease in and out would
                // slow the hand at each point.
                Tween::LocalMove(_hand, {point.X, point.Y, 0}, step).SetEase(Ease::Linear).SetLink(*this);
                co_await Seconds(step);
            }
            // Also gives way once a round if there are no points, where the loop would otherwise
            // never yield.
            co_await NextFrame();
        }
    }

    Ref<Transform> _hand;
    Ref<Transform> _leftInfinityCenter;
    Ref<Transform> _rightInfinityCenter;
    float _moveTime = 2;
    bool _playOnAwake = false;
    bool _isPlaying = false;
    std::optional<Vector2> _home;  // where it was before its first figure
    REFLECT_DERIVED(Tutorial_DragToMove, TutorialItem, _hand, _leftInfinityCenter, _rightInfinityCenter, _moveTime,
                    _playOnAwake)
};
REGISTER_TYPE(Tutorial_DragToMove);

/// Presses, goes to and fro, and lets go.
class Tutorial_HoldToMove final : public LoopingItem {
    // From the middle, half the width takes half the time, so the sideways speed is even. With the
    // defaults a pass lasts 0.2 + 0.5 + 1 + 0.5 + 0.2 + 0.5 = 2.9 seconds, and it ends at pivot
    // 0.5 and size 1 so that the next one joins on.
    Sequence BuildLoop() override {
        const auto scale = [this](float size) {
            return Tween::Scale(_hand, size, _pressTime).SetEase(Ease::InOutSine);
        };
        Sequence loop = NewSequence();
        loop.Append(scale(0.8f))
            .Append(MovePivot(_hand, 0, _moveTime / 2))
            .Append(MovePivot(_hand, 1, _moveTime))
            .Append(MovePivot(_hand, 0.5f, _moveTime / 2))
            .Append(scale(1))
            .AppendInterval(_interval);
        return loop;
    }

    Ref<RectTransform> _hand;
    float _moveTime = 1;
    float _pressTime = 0.2f;
    float _interval = 0.5f;
    REFLECT_DERIVED(Tutorial_HoldToMove, LoopingItem, _hand, _moveTime, _pressTime, _interval)
};
REGISTER_TYPE(Tutorial_HoldToMove);

class Tutorial_Swipe final : public LoopingItem {
    // The hand appears in the first half of the way and fades in the second. It is invisible at
    // both ends, which hides the leap from pivot 1 back to 0.
    Sequence BuildLoop() override {
        const Ref<RectTransform> rect(RectOf(*_hand));
        rect->SetPivot({0, 0.5f});
        _hand->SetAlpha(0);
        const auto fade = [this](float alpha) {
            return Tween::Fade(_hand, alpha, _moveTime / 2).SetEase(Ease::InOutSine);
        };
        Sequence loop = NewSequence();
        loop.Append(MovePivot(rect, 0.5f, _moveTime / 2))
            .Join(fade(1))
            .Append(MovePivot(rect, 1, _moveTime / 2))
            .Join(fade(0));
        return loop;
    }

    Ref<Image> _hand;
    float _moveTime = 1;
    REFLECT_DERIVED(Tutorial_Swipe, LoopingItem, _hand, _moveTime)
};
REGISTER_TYPE(Tutorial_Swipe);

class Tutorial_TapToPlay final : public LoopingItem {
    Sequence BuildLoop() override {
        // The circle is brightest when the hand is smallest. With the defaults a flash is 0.14
        // seconds: it fades in from 0.26 to 0.4, while the press ends, and out until 0.54.
        const float flash = 0.35f * _moveTime;
        _circle->SetColor(Color::White.WithAlpha(0));
        const auto scale = [this](float size) { return Tween::Scale(_hand, size, _moveTime).SetEase(Ease::InOutSine); };
        const auto fade = [&](float alpha) { return Tween::Fade(_circle, alpha, flash).SetEase(Ease::InOutSine); };
        Sequence loop = NewSequence();
        loop.Append(scale(0.9f)).Append(scale(1)).AppendInterval(_interval);
        loop.Insert(_moveTime - flash, fade(1)).Insert(_moveTime, fade(0));
        return loop;
    }

    Ref<RectTransform> _hand;
    Ref<Image> _circle;
    float _moveTime = 0.4f;
    float _interval = 0.5f;
    REFLECT_DERIVED(Tutorial_TapToPlay, LoopingItem, _hand, _circle, _moveTime, _interval)
};
REGISTER_TYPE(Tutorial_TapToPlay);

enum class TypeTime { TimeForEachChar = 0, FullTime = 1 };
REFLECT_ENUM(TypeTime, TimeForEachChar, FullTime)

class Tutorial_TypeText final : public TutorialItem {
public:
    void Play() override {
        TutorialItem::Play();
        StopRoutines();
        // Kept from the first play, since Type() empties the label; a replay halfway would
        // otherwise take the unfinished text for the whole.
        if (!_whole) _whole = _text->Text();
        StartRoutine(Type());
    }

private:
    Routine Type() {
        const std::vector<MarkupPart> letters = SplitMarkup(*_whole);
        _text->SetText("");
        // Tags take no time and are not counted: two other parts in a _time of 1 get 0.5 seconds
        // each. With none at all the quotient is not used, as only such parts wait.
        const auto count = std::ranges::count(letters, false, &MarkupPart::IsTag);
        const float each = _timeType == TypeTime::FullTime ? _time / static_cast<float>(count) : _time;
        std::string typed;
        for (const MarkupPart& letter : letters) {
            if (!letter.IsTag) co_await Seconds(each);
            _text->SetText(typed += letter.Text);
        }
    }

    Ref<Label> _text;
    float _time = 1;
    TypeTime _timeType = TypeTime::FullTime;
    std::optional<std::string> _whole;
    REFLECT_DERIVED(Tutorial_TypeText, TutorialItem, _text, _time, _timeType)
};
REGISTER_TYPE(Tutorial_TypeText);

}  // namespace
}  // namespace game

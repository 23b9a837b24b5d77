/*
 * Turns the settings of a preset into tweens. A single change of opacity, place, rotation or scale
 * gets its delay and ease from the preset and is handed back paused, with the caller's callback at
 * its end. Moves and rotations work from the rest that the caller passes in: it decides both ends
 * of the way, and the same Write puts the target to its start and back to its rest. A loop copies
 * its preset, takes the delay out of the copy, builds one round from it and repeats that round in
 * a sequence, which carries the delay instead.
 */
#include "game/ui/toolkit/animation/AnimationPresets.h"

#include "engine/interface/layout/LayoutElement.h"

namespace game {

DEFINE_REFLECTION(ScalePreset, TweenPreset, StartScale, TargetScale, LayoutElement)

namespace {

/// The changes of one value all run alike.
Tween& Apply(const TweenPreset& preset, Tween& tween) {
    return tween.SetEase(preset.AnimationCurve).SetDelay(preset.DelayTime).SetUnscaled(preset.SetUpdate);
}

Tween Paused(Tween tween, Callback onEnd) {
    tween.OnComplete(std::move(onEnd)).Pause();
    return tween;
}

/// Tells the caller, then goes back to the rest if the preset says so.
template <class Preset>
Callback EndOf(const Preset& preset, Transform& target, Vector3 rest, Callback onEnd) {
    // Nothing to write afterwards, so the caller's callback goes through as it is.
    if (!preset.IsResetValuesOnCompleted) return onEnd;
    // The lambda holds a copy of the preset, so later changes to the settings don't reach a tween
    // already built, and the target by reference, hence the binding to it.
    return Bind(&target, [=, &target] {
        // The caller still finds the target at the end of its way. From a rest of 0 with ToValue
        // and an offset of 50 it sees 50, and then the target goes back to 0. A place that the
        // callback itself writes is lost again.
        onEnd();
        preset.Write(target, rest);
    });
}

template <class Preset>
Callback StartOf(const Preset& preset, Transform& target, Vector3 rest) {
    // An empty callback means that whoever plays the tween has to write StartFrom(rest)
    // beforehand.
    if (preset.SetStartValues != SetStartValuesType::OnDelayEnd) return {};
    return Bind(&target, [=, &target] { preset.Write(target, preset.StartFrom(rest)); });
}

}  // namespace

Tween FadePreset::CreateTween(Graphic& target, Callback onEnd) const {
    Tween fade = Tween::Fade(target, TargetAlpha, AnimationTime);
    return Paused(Apply(*this, fade), std::move(onEnd));
}

Tween FadePreset::CreateFade(CanvasGroup& target) const {
    Tween fade = Tween::Fade(target, TargetAlpha, AnimationTime);
    return Paused(Apply(*this, fade), {});
}

// The delay is a step of the sequence here and not a setting of the fade, so that a callback can
// stand between the two and open the group for input just before it begins to fade.
Tween FadePreset::CreateTween(CanvasGroup& target, Callback onEnd) const {
    const auto setInput = [&target, isOffBefore = InteractiveDisabledOnStart](bool isOn) {
        return Bind(&target, [=, &target] {
            target.SetBlocksRaycasts(isOn);
            // Switching on sets both flags. Switching off leaves the interactable flag alone
            // unless InteractiveDisabledOnStart is set, so such a group merely lets hits through
            // while it waits.
            if (isOn || isOffBefore) target.SetInteractable(isOn);
        });
    };
    Sequence fade = NewSequence();
    fade.AppendInterval(DelayTime).AppendCallback(setInput(true));
    fade.Append(Tween::Fade(target, TargetAlpha, AnimationTime).SetEase(AnimationCurve));
    // Rewinding closes the group again, so that a repeated play has the same closed delay.
    // Unscaled time is set on the whole sequence, as the interval has to follow it too.
    fade.SetUnscaled(SetUpdate).OnRewind(setInput(false));
    return Paused(fade, std::move(onEnd));
}

Vector3 MovePreset::Read(const Transform& target) const {
    if (MoveType == ::game::MoveType::World) return target.Position();
    if (MoveType == ::game::MoveType::Local) return target.LocalPosition();
    const auto* rect = dynamic_cast<const RectTransform*>(&target);
    // Without a RectTransform there is no anchored position: this reads zero, Write does nothing
    // and CreateTween gives an empty tween.
    if (!rect) return Vector3::Zero;
    return {rect->AnchoredPosition().X, rect->AnchoredPosition().Y, 0};
}

// Must use the same space as Read, since a rest read in one space and written in another would
// displace the target.
void MovePreset::Write(Transform& target, Vector3 position) const {
    if (MoveType == ::game::MoveType::World) return target.SetPosition(position);
    if (MoveType == ::game::MoveType::Local) return target.SetLocalPosition(position);
    if (auto* rect = dynamic_cast<RectTransform*>(&target)) rect->SetAnchoredPosition(position.XY());
}

Tween MovePreset::CreateTween(Transform& target, Vector3 rest, Callback onEnd) const {
    const Vector3 end = EndFrom(rest);
    const bool isAnchored = MoveType == ::game::MoveType::Anchored;
    auto* rect = dynamic_cast<RectTransform*>(&target);
    // Leaves before rect is used below. The empty tween doesn't carry onEnd, so callers have to
    // check whether they got a live one.
    if (isAnchored && !rect) return {};
    Tween move = isAnchored                            ? Tween(Tween::AnchoredMove(rect, end.XY(), AnimationTime))
                 : MoveType == ::game::MoveType::World ? Tween::Move(target, end, AnimationTime)
                                                       : Tween::LocalMove(target, end, AnimationTime);
    Apply(*this, move);
    // With a rest of 100, an offset of -30, FromValue and a delay of 1, an anchored target stays
    // where it is for a second, then jumps to 70 and moves to 100. In the other spaces it stands
    // at 70 from the first moment and leaves after that second.
    if (const Callback start = StartOf(*this, target, rest); start && isAnchored) {
        move.OnStart(start);
    } else if (start) {  // these wait for the end of the delay at their start already
        // The move keeps its own delay inside the sequence. The sequence is what gets played from
        // here on, so it needs the choice of time again.
        move = NewSequence().AppendCallback(start).Append(move).SetUnscaled(SetUpdate);
    }
    return Paused(move, EndOf(*this, target, rest, std::move(onEnd)));
}

Vector3 RotatePreset::Read(const Transform& target) const {
    return RotateSpace == ::game::RotateSpace::World ? target.EulerAngles() : target.LocalEulerAngles();
}

void RotatePreset::Write(Transform& target, Vector3 rotation) const {
    if (RotateSpace == ::game::RotateSpace::World) return target.SetEulerAngles(rotation);
    target.SetLocalEulerAngles(rotation);
}

Tween RotatePreset::CreateTween(Transform& target, Vector3 rest, Callback onEnd) const {
    const Vector3 end = EndFrom(rest);
    Tween turn = RotateSpace == ::game::RotateSpace::World ? Tween::Rotate(target, end, AnimationTime)
                                                           : Tween::LocalRotate(target, end, AnimationTime);
    // The start callback is empty when the caller places the target.
    Apply(*this, turn).OnStart(StartOf(*this, target, rest));
    return Paused(turn, EndOf(*this, target, rest, std::move(onEnd)));
}

Tween ScalePreset::CreateTween(Transform& target, Callback onEnd) const {
    Tween scale = Tween::Scale(target, TargetScale, AnimationTime).From(StartScale);
    // Read once, at the build, as the width at scale 1. A tween built while the element is shrunk
    // would take the smaller width for the full one.
    const float width = LayoutElement ? LayoutElement->PreferredWidth() : 0;
    if (width > 0) {
        // Multiplies the remembered width and not the present one, or the factors would pile up
        // from update to update. A width of 200 at a scale of 0.5 gives 100.
        scale.OnUpdate(Bind(&target, [&target, width, element = LayoutElement] {
            if (element) element->SetPreferredWidth(target.LocalScale().X * width);
        }));
    }
    return Paused(Apply(*this, scale), std::move(onEnd));
}

namespace {

using Punch = Tween (*)(const Ref<Transform>&, Vector3, float, int, float);
using Shake = Tween (*)(const Ref<Transform>&, float, Vector3, int, float, bool);

// Both overloads take both functions and ignore the one that doesn't fit, so SwingPreset can be
// written once and the type of the settings decides.
Tween Swing(Transform& target, const PunchSettings& settings, Punch punch, Shake) {
    return punch(target, settings.Strength, settings.Duration, settings.Vibrato, settings.Elasticity);
}
Tween Swing(Transform& target, const ShakeSettings& settings, Punch, Shake shake) {
    constexpr float FullyRandom = 90;
    return shake(target, settings.Duration, settings.Strength, settings.Vibrato, FullyRandom, true);
}

}  // namespace

template <class Settings>
Tween SwingPreset<Settings>::CreateTween(Transform& target, Callback onEnd) const {
    Sequence swings = NewSequence();
    const auto join = [&](bool isEnabled, const Settings& settings, Punch punch, Shake shake) {
        if (!isEnabled) return;
        // Joined swings share one starting point and differ by their delays: 0.3 long without
        // delay beside 0.3 long after 0.2 makes a sequence of 0.5.
        swings.Join(Swing(target, settings, punch, shake).SetEase(settings.Curve).SetDelay(settings.Delay));
    };
    join(IsScaleEnabled, ScaleSettings, &Tween::PunchScale, &Tween::ShakeScale);
    join(IsRotationEnabled, RotationSettings, &Tween::PunchRotation, &Tween::ShakeRotation);
    join(IsPositionEnabled, PositionSettings, &Tween::PunchPosition, &Tween::ShakePosition);
    swings.SetUnscaled(SetUpdate).OnComplete(std::move(onEnd));
    return swings;
}
// The body of the template is in this source file, so a further kind of settings needs its own
// line here to link elsewhere.
template struct SwingPreset<PunchSettings>;
template struct SwingPreset<ShakeSettings>;

namespace {

float TakeDelay(TweenPreset& preset) { return std::exchange(preset.DelayTime, 0); }
/// The longest, also of what is switched off.
template <class Settings>
float TakeDelay(SwingPreset<Settings>& preset) {
    // Each range is drawn once, by the conversion to float, and the drawn numbers are compared.
    // Delays of 0.1, 0.4 and 0.2 give 0.4, and with all three set to 0 the swings of a round begin
    // together.
    return std::max({float(std::exchange(preset.ScaleSettings.Delay, 0)),
                     float(std::exchange(preset.RotationSettings.Delay, 0)),
                     float(std::exchange(preset.PositionSettings.Delay, 0))});
}

template <class Preset>
Tween Repeat(const LoopPreset<Preset>& preset, Tween round, float delay, Callback onEnd) {
    Sequence loop = NewSequence();
    // The pause belongs to the round, so it also follows the last one. A delay of 2, rounds of 1,
    // pauses of 0.5 and a LoopCount of 3 bring onEnd after 2 + 3 * 1.5 = 6.5.
    loop.Append(round).AppendInterval(preset.DelayBetweenLoop);
    loop.SetLoops(preset.LoopCount, preset.LoopType).SetDelay(delay).SetUnscaled(preset.SetUpdate);
    return Paused(loop, std::move(onEnd));
}

template <class Preset>
Tween Repeat(const LoopPreset<Preset>& preset, Transform& target, Callback onEnd) {
    // The copy is of the plain preset, without the loop around it, so its CreateTween builds a
    // single round and doesn't come back here. The delay is taken from the copy and the caller's
    // settings stay whole for the next build.
    Preset once = preset;
    const float delay = TakeDelay(once);
    return Repeat(preset, once.CreateTween(target), delay, std::move(onEnd));
}

template <class Preset>
Tween Repeat(const LoopPreset<Preset>& preset, Transform& target, Vector3 rest, Callback onEnd) {
    Preset once = preset;
    const float delay = TakeDelay(once);
    // A reset within the round would cut in between the repeats. EndOf gets the untouched preset
    // below and writes the rest once, when the whole loop has ended.
    once.IsResetValuesOnCompleted = false;
    return Repeat(preset, once.CreateTween(target, rest), delay, EndOf<Preset>(preset, target, rest, std::move(onEnd)));
}

template <class Target>
Tween FadeOutAndBack(const LoopFadePreset& preset, Target& target, Callback onRound) {
    FadePreset once = preset;
    const float delay = TakeDelay(once);
    // Draws the time anew, so with a range the way back may take longer or shorter than the way
    // out.
    Tween back = Tween::Fade(target, preset.StartAlpha, preset.AnimationTime);
    // Sits on the way back and not on the loop, so it comes before the pause: with a time of 0.3
    // and a pause of 0.2 the caller is told after 0.6 of a round of 0.8.
    back.SetEase(preset.AnimationCurve).OnComplete(std::move(onRound));
    Sequence round = NewSequence();
    round.Append(once.CreateTween(target)).Append(back);
    return Repeat(preset, round, delay, {});
}

}  // namespace

Tween LoopFadePreset::CreateTween(Graphic& target, Callback onRound) const {
    return FadeOutAndBack(*this, target, std::move(onRound));
}
Tween LoopFadePreset::CreateTween(CanvasGroup& target, Callback onRound) const {
    return FadeOutAndBack(*this, target, std::move(onRound));
}
Tween LoopMovePreset::CreateTween(Transform& target, Vector3 rest, Callback onEnd) const {
    return Repeat(*this, target, rest, std::move(onEnd));
}
Tween LoopRotatePreset::CreateTween(Transform& target, Vector3 rest, Callback onEnd) const {
    return Repeat(*this, target, rest, std::move(onEnd));
}
Tween LoopScalePreset::CreateTween(Transform& target, Callback onEnd) const {
    return Repeat(*this, target, std::move(onEnd));
}
Tween LoopPunchPreset::CreateTween(Transform& target, Callback onEnd) const {
    return Repeat(*this, target, std::move(onEnd));
}
Tween LoopShakePreset::CreateTween(Transform& target, Callback onEnd) const {
    return Repeat(*this, target, std::move(onEnd));
}

}  // namespace game

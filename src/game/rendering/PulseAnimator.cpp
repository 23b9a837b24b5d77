/*
 * Brings each kind of pulse into the form of a Swing and plays it on a list of transforms. Calls
 * with a preset meet in one overload and calls with an AnimationSet in another; both hand their
 * Swing to Play. Play keeps the running sequence in _sequence, which is how a new pulse finds the
 * old one and ends it.
 */
#include "game/rendering/PulseAnimator.h"

#include "engine/animation/AnimationSet.h"

namespace game {

DEFINE_REFLECTION(PulseAnimPreset, NoBase, Transforms, IsVectorScale, PulseMinMax, PulseMin, PulseMax, PulseDuration,
                  JoinDelay)
DEFINE_REFLECTION(PulserMonoObject, NoBase, AS(_preset, "PulseAnimPreset"))
REGISTER_TYPE(PulserMonoObject);
CALLABLE(PulserMonoObject, Pulse);

struct PulseAnimator::Swing {
    Vector3 From;
    Vector3 To;
    float Duration;
    EaseFunction Ease;
    float JoinDelay;
};

// The transforms are copied before the preset is moved away. This relies on _pulseObjects being
// declared before _defaultPreset; in the other order the copy would be taken from a preset already
// emptied.
PulseAnimator::PulseAnimator(PulseAnimPreset preset)
    : _pulseObjects(preset.Transforms), _defaultPreset(std::move(preset)) {}
PulseAnimator::PulseAnimator(Ref<Transform> pulseObject, PulseAnimPreset preset)
    : PulseAnimator(Transforms{std::move(pulseObject)}, std::move(preset)) {}
PulseAnimator::PulseAnimator(Transforms pulseObjects, PulseAnimPreset preset)
    : _pulseObjects(std::move(pulseObjects)), _defaultPreset(std::move(preset)) {}

void PulseAnimator::Pulse(Callback onComplete) { Pulse(_pulseObjects, _defaultPreset, std::move(onComplete)); }
// Scales the transforms of the given preset, not those from the constructor.
void PulseAnimator::Pulse(const PulseAnimPreset& preset, Callback onComplete) {
    Pulse(preset.Transforms, preset, std::move(onComplete));
}
void PulseAnimator::Pulse(const Ref<Transform>& pulseObject) { Pulse(pulseObject, _defaultPreset); }
void PulseAnimator::Pulse(const Ref<Transform>& pulseObject, const PulseAnimPreset& preset) {
    Pulse(Transforms{pulseObject}, preset);
}
void PulseAnimator::Pulse(const Ref<Transform>& pulseObject, Vector2 pulseMinMax, const AnimationSet& set,
                          float joinDelay) {
    Pulse(Transforms{pulseObject}, pulseMinMax, set, joinDelay);
}

void PulseAnimator::Pulse(const Transforms& pulseObjects, const PulseAnimPreset& preset, Callback onComplete) {
    // The usual PulseMinMax of 0.95 and 1 becomes a swing from (0.95, 0.95, 0.95) to (1, 1, 1).
    const auto [from, to] = preset.IsVectorScale
                                ? std::pair(preset.PulseMin, preset.PulseMax)
                                : std::pair(Vector3::One * preset.PulseMinMax.X, Vector3::One * preset.PulseMinMax.Y);
    Play(pulseObjects, {from, to, preset.PulseDuration, Ease::OutElastic, preset.JoinDelay}, std::move(onComplete));
}

void PulseAnimator::Pulse(const Transforms& pulseObjects, Vector2 pulseMinMax, const AnimationSet& set,
                          float joinDelay) {
    Play(pulseObjects,
         {Vector3::One * pulseMinMax.X, Vector3::One * pulseMinMax.Y, set.Duration, set.GetCurve(), joinDelay}, {});
}

void PulseAnimator::Play(const Transforms& pulseObjects, const Swing& swing, Callback onComplete) {
    // Stands before the kill, so a call with an empty list leaves a running pulse alone.
    if (pulseObjects.empty()) return;
    _sequence.Kill();
    Sequence sequence = NewSequence();
    for (size_t i = 0; i < pulseObjects.size(); ++i) {
        // A null entry is passed over but still counts for the delay: with 0.02 s the third
        // transform starts after 0.04 s, whether or not the second one exists.
        if (!pulseObjects[i]) continue;
        sequence.Join(Tween::Scale(pulseObjects[i], swing.To, swing.Duration)
                          .From(swing.From)
                          .SetEase(swing.Ease)
                          .SetDelay(swing.JoinDelay * static_cast<float>(i)));
    }
    _sequence = sequence.SetUnscaled().OnComplete(std::move(onComplete));
}

}  // namespace game

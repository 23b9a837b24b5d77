#pragma once

namespace game {

/// What a pulse scales, and how. As it comes, it is the usual pulse of counters, buttons and cards.
struct PulseAnimPreset {
    std::vector<Ref<Transform>> Transforms;
    bool IsVectorScale = false;  // each axis from PulseMin to PulseMax, instead of all of them by PulseMinMax
    Vector2 PulseMinMax{0.95f, 1};
    Vector3 PulseMin{0.95f, 0.95f, 0.95f};
    Vector3 PulseMax{0.95f, 0.95f, 0.95f};
    float PulseDuration = 1;  // of each transform
    float JoinDelay = 0.02f;  // from the start of one to the start of the next
    DECLARE_REFLECTION(PulseAnimPreset)
};

/// Plays one scale pulse at a time, in real time: all transforms jump to the first scale at once, then they swing to
/// the second one after another. A new pulse takes the place of a running one, whose callback never comes. Without
/// transforms nothing happens, not even the callback.
class PulseAnimator {
public:
    using Transforms = std::vector<Ref<Transform>>;

    explicit PulseAnimator(PulseAnimPreset preset = {});
    explicit PulseAnimator(Ref<Transform> pulseObject, PulseAnimPreset preset = {});
    explicit PulseAnimator(Transforms pulseObjects, PulseAnimPreset preset = {});

    void Pulse(Callback onComplete = {});
    void Pulse(const PulseAnimPreset& preset, Callback onComplete = {});
    void Pulse(const Ref<Transform>& pulseObject);
    void Pulse(const Ref<Transform>& pulseObject, const PulseAnimPreset& preset);
    void Pulse(const Transforms& pulseObjects, const PulseAnimPreset& preset, Callback onComplete = {});
    /// With length and ease of the set; its delay and clock don't count.
    void Pulse(const Ref<Transform>& pulseObject, Vector2 pulseMinMax, const AnimationSet& set, float joinDelay);
    void Pulse(const Transforms& pulseObjects, Vector2 pulseMinMax, const AnimationSet& set, float joinDelay);
    /// Leaves the transforms as they are.
    void Kill() { _sequence.Kill(); }

private:
    struct Swing;
    void Play(const Transforms& pulseObjects, const Swing& swing, Callback onComplete);

    Transforms _pulseObjects;
    PulseAnimPreset _defaultPreset;
    Tween _sequence;
};

/// A pulse that designers set up on an object, for buttons and events to call.
class PulserMonoObject final : public Component {
public:
    void Pulse() { _animator.Pulse(_preset); }

private:
    PulseAnimPreset _preset;
    PulseAnimator _animator;
    DECLARE_REFLECTION(PulserMonoObject)
};

}  // namespace game

#pragma once

#include "engine/animation/Ease.h"
#include "engine/events/Delegate.h"
#include "engine/tasks/Wait.h"

namespace engine {

class CanvasGroup;
class Graphic;
class Image;
class Label;
class LayoutElement;
class RectTransform;
class RigidBody;
class SpriteRenderer;
class Transform;
struct Color;
struct Quaternion;
struct Vector2;
struct Vector3;

template <class T>
class TweenOf;

using Callback = Delegate<void()>;

/// When a tween steps: with the frame's other tweens, after the cameras, with the fixed steps, or only when
/// AdvanceManualTweens says so.
enum class TweenPhase { Normal, Late, Step, Manual };
/// What follows a pass: the same from the start value, the way back, or the same again from where it ended.
enum class LoopType { Restart = 0, Yoyo = 1, Incremental = 2 };
REFLECT_ENUM(LoopType, Restart, Yoyo, Incremental);
/// How Euler angles are reached: each axis the shortest way, as written, or added about the world's or the own axes.
enum class RotateMode { Fast = 0, Beyond360 = 1, AddWorld = 2, AddLocal = 3 };
REFLECT_ENUM(RotateMode, Fast, Beyond360, AddWorld, AddLocal);

/// What stands for the characters that aren't typed yet: the old text, or random characters of a kind.
enum class Scramble { None, All, Upper, Lower, Digits, Custom };

struct TypeOptions {
    bool RichText = true;  // tags count as nothing
    engine::Scramble Scramble = engine::Scramble::None;
    std::string ScrambleCharacters = {};  // for Custom
};

namespace detail {

struct TweenRecord;
class TweenWait;

/// Getters are members of the target, functions of it, or need nothing.
template <class T, class Getter>
auto ReadProperty(T& target, const Getter& getter) {
    if constexpr (std::is_invocable_v<Getter, T&>) {
        return std::invoke(getter, target);
    } else {
        return getter();
    }
}
template <class Target, class Getter>
using TypeReadBy = decltype(ReadProperty(*Ref(std::declval<Target>()), std::declval<Getter>()));

/// Defined for int, float, Vector2, Vector3 and Color.
template <class T>
TweenOf<T> AnimateProperty(Object& target, Delegate<T()> get, Delegate<void(T)> set, T end, float seconds);

}  // namespace detail

/// Moves one value over time. The engine owns tweens; this is a handle, and an empty or outlived one is safe: its
/// setters and operations do nothing.
///
///     _fade.Kill();
///     _fade = Tween::Fade(_icon, 0, 0.3f).SetEase(Ease::OutBack).OnComplete(Bind<&Panel::Close>(this));
///
/// - It plays by itself, with its first step in the next update, and goes on while its target is inactive. When its
///   target, its link or its only receiver is destroyed, it is killed.
/// - The start value is read after the delay and OnStart. Later tweens win over earlier ones on the same property.
/// - At the end: OnUpdate, OnComplete, OnKill, then whoever awaits it. Killed: only OnKill.
/// - Callbacks may kill, complete or restart any tween. What they throw is logged, and the tween ends.
/// - Inside a sequence it keeps its ease, callbacks and values; all else is the outermost sequence's matter.
class Tween {
public:
    Tween() = default;
    explicit Tween(detail::TweenRecord& record);

    // To be set before the first step; loops, clock, phase and time scale at any time.
    Tween& SetDelay(float seconds);
    Tween& SetEase(EaseFunction ease);
    /// -1 and 2147483647 are endless. 1 on a running loop ends it with the present pass.
    Tween& SetLoops(int count, LoopType type = LoopType::Restart);
    Tween& SetUnscaled(bool on = true);
    Tween& SetPhase(TweenPhase phase);
    Tween& SetTimeScale(float factor);
    float TimeScale() const;
    /// What KillTarget finds it by, instead of what it animates. It ends with this one too.
    Tween& SetTarget(Object& target);
    Tween& SetLink(Object& owner);
    /// Stays alive at its end, paused, and can be restarted.
    Tween& SetPersistent();

    // These replace the earlier one of their kind.
    Tween& OnStart(Callback callback);
    Tween& OnUpdate(Callback callback);
    Tween& OnComplete(Callback callback);
    Tween& OnKill(Callback callback);
    Tween& OnRewind(Callback callback);
    // These can't be displaced by anybody.
    Tween& AddOnComplete(Callback callback);
    Tween& AddOnKill(Callback callback);

    void Play() const;
    void Pause() const;
    /// The target gets its start value back at once.
    void Restart(bool includeDelay = true) const;
    /// Jumps to the end, with all callbacks of the present pass, inside the call. An endless tween is killed.
    void Complete() const;
    /// Stops where it is, or completes first.
    void Kill(bool complete = false) const;
    bool IsAlive() const { return Find() != nullptr; }
    /// Neither paused nor at its end; a delay counts as playing.
    bool IsPlaying() const;
    /// From 0 to 1 of its first pass; 1 also when it has gone.
    float Progress() const;

    /// `co_await tween`: Canceled if it is killed. Cancelling the wait kills the tween.
    detail::TweenWait operator co_await() const;
    detail::TweenWait With(CancelToken token) const;
    /// False if it was killed, instead of the exception.
    QuietWait<detail::TweenWait> Quiet() const;
    /// A wait whose cancellation leaves the tween playing.
    detail::TweenWait Watch() const;

    friend bool operator==(const Tween& a, const Tween& b) { return a._id == b._id; }
    friend auto operator<=>(const Tween& a, const Tween& b) { return a._id <=> b._id; }

    // Kinds. They take target, end value and seconds; the target is a reference, a pointer, a Ref or a Ptr, and a
    // missing one throws.

    /// Any property: `Tween::Animate(_light, &Light::Intensity, &Light::SetIntensity, 0, 0.5f)`. Getter and setter may
    /// also be lambdas, with the target as first argument or without it.
    template <class Target, class Getter, class Setter>
    static auto Animate(Target&& target, Getter getter, Setter setter, detail::TypeReadBy<Target, Getter> end,
                        float seconds);
    /// Hands each value to a receiver: `Tween::Value(0, 100, 1, Bind<&Counter::Show>(this))`.
    static TweenOf<int> Value(int from, int to, float seconds, Delegate<void(int)> onValue);
    static TweenOf<float> Value(float from, float to, float seconds, Delegate<void(float)> onValue);
    static TweenOf<Vector2> Value(Vector2 from, Vector2 to, float seconds, Delegate<void(Vector2)> onValue);
    static TweenOf<Vector3> Value(Vector3 from, Vector3 to, float seconds, Delegate<void(Vector3)> onValue);
    static TweenOf<Color> Value(Color from, Color to, float seconds, Delegate<void(Color)> onValue);

    static TweenOf<Vector3> Move(const Ref<Transform>& target, Vector3 end, float seconds);
    static TweenOf<float> MoveX(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<float> MoveY(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<float> MoveZ(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<Vector3> LocalMove(const Ref<Transform>& target, Vector3 end, float seconds);
    static TweenOf<float> LocalMoveX(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<float> LocalMoveY(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<float> LocalMoveZ(const Ref<Transform>& target, float end, float seconds);
    /// A smooth way from the start through the points, at even speed.
    static TweenOf<Vector3> Path(const Ref<Transform>& target, std::vector<Vector3> points, float seconds);
    static TweenOf<Vector3> LocalPath(const Ref<Transform>& target, std::vector<Vector3> points, float seconds);
    /// The straight way with so many hops on y.
    static TweenOf<Vector3> Jump(const Ref<Transform>& target, Vector3 end, float seconds, float height, int count = 1);
    static TweenOf<Vector3> LocalJump(const Ref<Transform>& target, Vector3 end, float seconds, float height,
                                      int count = 1);

    /// The shortest way.
    static TweenOf<Quaternion> Rotate(const Ref<Transform>& target, Quaternion end, float seconds);
    static TweenOf<Vector3> Rotate(const Ref<Transform>& target, Vector3 euler, float seconds,
                                   RotateMode mode = RotateMode::Fast);
    static TweenOf<Vector3> LocalRotate(const Ref<Transform>& target, Vector3 euler, float seconds,
                                        RotateMode mode = RotateMode::Fast);
    /// About the own axes. Adds only its own change, so several may run at once.
    static TweenOf<Vector3> RotateBy(const Ref<Transform>& target, Vector3 euler, float seconds);
    /// Towards a point, as seen from where the target stands at the start.
    static TweenOf<Quaternion> LookAt(const Ref<Transform>& target, Vector3 point, float seconds);

    static TweenOf<Vector3> Scale(const Ref<Transform>& target, Vector3 end, float seconds);
    static TweenOf<Vector3> Scale(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<float> ScaleX(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<float> ScaleY(const Ref<Transform>& target, float end, float seconds);
    static TweenOf<float> ScaleZ(const Ref<Transform>& target, float end, float seconds);

    // Swings around the local value of their start, where they also end. Elasticity: how far they swing to the other
    // side. Randomness: 0 back and forth on one line, 90 any direction.
    static Tween PunchPosition(const Ref<Transform>& target, Vector3 strength, float seconds, int vibrato = 10,
                               float elasticity = 1);
    static Tween PunchRotation(const Ref<Transform>& target, Vector3 strength, float seconds, int vibrato = 10,
                               float elasticity = 1);
    static Tween PunchScale(const Ref<Transform>& target, Vector3 strength, float seconds, int vibrato = 10,
                            float elasticity = 1);
    static Tween ShakePosition(const Ref<Transform>& target, float seconds, Vector3 strength, int vibrato = 10,
                               float randomness = 90, bool fadeOut = true);
    static Tween ShakeRotation(const Ref<Transform>& target, float seconds, Vector3 strength, int vibrato = 10,
                               float randomness = 90, bool fadeOut = true);
    static Tween ShakeScale(const Ref<Transform>& target, float seconds, Vector3 strength, int vibrato = 10,
                            float randomness = 90, bool fadeOut = true);

    /// With the fixed steps and through the physics, so that triggers on the way are met; it ends once they were told.
    static TweenOf<Vector3> MoveBody(const Ref<RigidBody>& target, Vector3 end, float seconds);

    static TweenOf<Vector2> AnchoredMove(const Ref<RectTransform>& target, Vector2 end, float seconds);
    static TweenOf<float> AnchoredMoveX(const Ref<RectTransform>& target, float end, float seconds);
    static TweenOf<float> AnchoredMoveY(const Ref<RectTransform>& target, float end, float seconds);
    /// Evenly. ChangeEnd aims it anew from where it is, at the same speed.
    static TweenOf<Vector2> AnchoredMoveAtSpeed(const Ref<RectTransform>& target, Vector2 end, float unitsPerSecond);
    static TweenOf<Vector2> SizeDelta(const Ref<RectTransform>& target, Vector2 end, float seconds);
    static TweenOf<Vector2> OffsetMax(const Ref<RectTransform>& target, Vector2 end, float seconds);
    static TweenOf<Vector2> PreferredSize(const Ref<LayoutElement>& target, Vector2 end, float seconds);

    /// Opacity alone; the colour is left to whoever changes it.
    static TweenOf<float> Fade(const Ref<Graphic>& target, float alpha, float seconds);
    static TweenOf<float> Fade(const Ref<CanvasGroup>& target, float alpha, float seconds);
    static TweenOf<float> Fade(const Ref<SpriteRenderer>& target, float alpha, float seconds);
    static TweenOf<Color> Tint(const Ref<Graphic>& target, Color color, float seconds);
    static TweenOf<Color> Tint(const Ref<SpriteRenderer>& target, Color color, float seconds);
    static TweenOf<float> Fill(const Ref<Image>& target, float amount, float seconds);

    /// Types a text over the one that stands there. Neither a tag nor a character is ever cut.
    static Tween TypeText(const Ref<Label>& target, std::string text, float seconds, TypeOptions options = {});

protected:
    detail::TweenRecord* Find() const;

private:
    friend struct std::hash<Tween>;
    friend class Sequence;
    friend class detail::TweenWait;
    detail::TweenRecord* _record = nullptr;
    uint64_t _id = 0;  // of one tween; the record serves many
};

template <class T>
class TweenOf : public Tween {
public:
    using Tween::Tween;
    /// Sets the start value. At once means now, even if the tween is paused or sits late in a sequence.
    TweenOf& From(T value, bool immediately = true);
    /// The start stays as it is, so that a tween can follow a moving end.
    TweenOf& ChangeEnd(T value);
};

/// One callback later: like After(), but it ends with the other tweens and fits into sequences. Completing it by hand
/// calls it off; only those who listen to its handle hear of that.
Tween DelayedCall(float seconds, Callback callback);

namespace detail {

class TweenWait final : public Wait, public Link {
public:
    TweenWait(const Tween& tween, bool isWatching, CancelToken token = {}) : _tween(tween), _isWatching(isWatching) {
        SetToken(std::move(token));
    }
    /// An empty or outlived handle counts as completed.
    bool await_ready() const;
    using Wait::Cancel;
    using Wait::Finish;

private:
    void Start() override;
    void OnStopped() override;

    Tween _tween;
    bool _isWatching;
};

}  // namespace detail

template <class Target, class Getter, class Setter>
auto Tween::Animate(Target&& target, Getter getter, Setter setter, detail::TypeReadBy<Target, Getter> end,
                    float seconds) {
    using T = detail::TypeReadBy<Target, Getter>;
    auto* object = &*Ref(target);
    const auto read = [object, getter] { return detail::ReadProperty(*object, getter); };
    const auto write = [object, setter](T value) {
        if constexpr (std::is_invocable_v<Setter, decltype(*object), T>) {
            std::invoke(setter, *object, value);
        } else {
            setter(value);
        }
    };
    return detail::AnimateProperty<T>(*object, Bind(object, read), Bind(object, write), end, seconds);
}

}  // namespace engine

template <>
struct std::hash<engine::Tween> {
    size_t operator()(const engine::Tween& tween) const noexcept { return std::hash<uint64_t>()(tween._id); }
};

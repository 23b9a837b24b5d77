#pragma once

#include "engine/animation/Tween.h"

namespace engine {

/// A tween made of tweens, pauses and callbacks:
///
///     NewSequence().Append(Tween::Scale(_icon, 1.2f, 0.1f)).Join(Tween::Fade(_glow, 1, 0.1f)).AppendInterval(0.5f)
///
/// It is built before its first step, out of tweens that haven't stepped yet; from then on it decides when they play.
/// What starts at the same time starts in the order of building. One update may pass several parts: each starts, gets
/// its last value and its callbacks, in the order of time. In a loop callbacks run again in each pass, on the way back
/// of a yoyo only those of the sequence itself.
class Sequence : public Tween {
public:
    using Tween::Tween;

    /// At the present end. The tween's own delay moves the whole group: what is joined starts when it starts.
    Sequence& Append(Tween tween);
    /// Starts with what was appended last, be it tween, interval or callback; its own delay counts from there.
    Sequence& Join(Tween tween);
    /// From the sequence's start.
    Sequence& Insert(float at, Tween tween);
    Sequence& AppendInterval(float seconds);
    /// Everything comes later by this, in each pass.
    Sequence& PrependInterval(float seconds);
    Sequence& AppendCallback(Callback callback);
    Sequence& InsertCallback(float at, Callback callback);
    /// Of one pass, without the start delay.
    float Duration() const;

private:
    /// None once it has stepped: it is too late to build.
    detail::TweenRecord* FindUnbuilt() const;
    Sequence& TakeIn(double groupStart, bool appends, Tween tween);
};

/// Empty and paused it serves as a signal: Complete calls those who listen.
Sequence NewSequence();

}  // namespace engine

#pragma once

#include "engine/tasks/FramePoints.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/Wait.h"

namespace engine {

namespace detail {

class FrameWait final : public Wait, private FrameEntry {
public:
    /// `frames` 0: the next time the loop comes to the point.
    FrameWait(int frames, FramePoint point) : _frames(frames), _point(point) {}

private:
    void Start() override {
        _frames > 0 ? FramePoints::AddNextFrame(_point, *this) : FramePoints::AddAt(_point, *this);
    }
    void OnPoint() override {
        if (--_frames > 0) return FramePoints::AddNextFrame(_point, *this);
        Unlink();
        Finish();
    }
    void OnStopped() override { Unlink(); }

    int _frames;
    FramePoint _point;
};

class TimeWait final : public Wait, private TimedEntry {
public:
    TimeWait(double seconds, ClockKind clock) : _seconds(seconds), _clock(clock) {}

private:
    void Start() override { FramePoints::AddTimed(_clock, _seconds, *this); }
    void OnDue() override { Finish(); }
    void OnStopped() override { Dequeue(); }

    double _seconds;
    ClockKind _clock;
};

template <class Condition>
class ConditionWait final : public Wait, private FrameEntry {
public:
    explicit ConditionWait(Condition condition) : _condition(std::move(condition)) {}
    void await_resume() const {
        ThrowIfStopped();
        if (_failure) std::rethrow_exception(_failure);
    }

private:
    void Start() override { FramePoints::AddNextFrame(FramePoint::Update, *this); }
    void OnPoint() override {
        try {
            if (!_condition()) return;
        } catch (...) {
            _failure = std::current_exception();
        }
        Unlink();
        Finish();
    }
    void OnStopped() override { Unlink(); }

    Condition _condition;
    std::exception_ptr _failure;
};

/// Ends with the last of the tasks, or at once with the first exception.
Task<> WhenAllOf(std::vector<Task<>> tasks);

template <class Awaitable>
Task<> AsTask(Awaitable awaitable) {
    co_await awaitable;
}
inline Task<> AsTask(Task<> task) { return task; }

}  // namespace detail

// These four never end in the frame in which they began, not even with 0 seconds or a condition that already holds.

inline detail::FrameWait NextFrame(FramePoint point = FramePoint::Update) { return {1, point}; }
inline detail::FrameWait Frames(int count) { return {std::max(count, 1), FramePoint::Update}; }
inline detail::TimeWait Seconds(double seconds, ClockKind clock = ClockKind::Game) { return {seconds, clock}; }
/// Tested once a frame.
template <class Condition>
detail::ConditionWait<Condition> Until(Condition condition) {
    return detail::ConditionWait<Condition>(std::move(condition));
}

/// The next time the loop comes to that point: this frame if it is still ahead.
inline detail::FrameWait At(FramePoint point) { return {0, point}; }

/// Ends with the last one, or at once with the first exception; the others go on, and what they throw is logged.
template <class... Awaitables>
Task<> WhenAll(Awaitables... awaitables) {
    return detail::WhenAllOf({detail::AsTask(std::move(awaitables))...});
}
inline Task<> WhenAll(std::vector<Task<>> tasks) { return detail::WhenAllOf(std::move(tasks)); }

}  // namespace engine

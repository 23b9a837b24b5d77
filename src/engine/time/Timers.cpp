/*
 * Calls delegates after a time or a number of frames. Each timer queues itself with FramePoints
 * while it is constructed, and Begin then makes it its own owner, so it lives on without a handle.
 * When its turn comes it checks that the call may still be made, settles whether it goes on, and
 * calls last. End takes it out of the queue and drops the self-reference, whether the timer
 * itself, Cancel or a dropped entry asks for it.
 */
#include "engine/time/Timers.h"

#include "engine/events/Event.h"
#include "engine/tasks/FramePoints.h"

namespace engine {
namespace detail {

/// Owns itself while it is pending.
class Timer : public Object {
public:
    Timer(Delegate<void()> call, Ref<Object> life) : _call(std::move(call)), _life(std::move(life)) {}

    Ref<Timer> Begin() {
        _self = Ptr<Timer>(*this);
        return Ref<Timer>(this);
    }
    void End() {
        Leave();
        _self = nullptr;  // usually the last owner
    }
    bool IsPending() const { return static_cast<bool>(_self); }

protected:
    virtual void Leave() = 0;
    // A life object that was not given doesn't matter; one that was given must still exist.
    bool CanCall() const { return _call.IsAlive() && (!_life.IsSet() || _life); }
    void Call() const { CallGuarded(_call); }

private:
    Delegate<void()> _call;
    Ref<Object> _life;
    Ptr<Timer> _self;
};

}  // namespace detail

namespace {

class SecondsTimer final : public detail::Timer, private detail::TimedEntry {
public:
    SecondsTimer(double seconds, bool repeats, ClockKind clock, Delegate<void()> call, Ref<Object> life)
        : Timer(std::move(call), std::move(life)), _seconds(seconds), _repeats(repeats), _clock(clock) {
        detail::FramePoints::AddTimed(_clock, _seconds, *this);
    }

private:
    void OnDue() override {
        // End may drop the last owner, so this keeps the object alive until Call has returned.
        const Ptr<Timer> keep(*this);
        if (!CanCall()) return End();
        if (_repeats) {
            // Queued again before the call, so that Cancel inside the callback finds the entry and
            // takes it out.
            detail::FramePoints::AddTimed(_clock, _seconds, *this);
        } else {
            End();
        }
        Call();
    }
    void OnDropped() override { End(); }
    void Leave() override { Dequeue(); }

    double _seconds;
    bool _repeats;
    ClockKind _clock;
};

class FramesTimer final : public detail::Timer, private detail::FrameEntry {
public:
    FramesTimer(int frames, int count, Delegate<void()> call)
        : Timer(std::move(call), {}), _frames(std::max(frames, 1)), _left(_frames), _count(count) {
        detail::FramePoints::AddNextFrame(FramePoint::Update, *this);
    }

private:
    void OnPoint() override {
        // With 3 frames _left goes to 2, 1 and 0, so the call comes at the third point.
        if (--_left > 0) return;
        const Ptr<Timer> keep(*this);
        if (!CanCall()) return End();
        _left = _frames;
        if (--_count <= 0) End();
        Call();
    }
    void OnDropped() override { End(); }
    void Leave() override { Unlink(); }

    int _frames;
    int _left;
    int _count;
};

}  // namespace

void TimerHandle::Cancel() {
    if (detail::Timer* timer = _timer.Get()) timer->End();
}

bool TimerHandle::IsPending() const { return _timer && _timer->IsPending(); }

TimerHandle After(double seconds, Delegate<void()> call, ClockKind clock, Ref<Object> life) {
    return TimerHandle(New<SecondsTimer>(seconds, false, clock, std::move(call), std::move(life))->Begin());
}

TimerHandle Every(double seconds, Delegate<void()> call, ClockKind clock) {
    return TimerHandle(New<SecondsTimer>(seconds, true, clock, std::move(call), Ref<Object>())->Begin());
}

TimerHandle AfterFrames(int frames, Delegate<void()> call) {
    return TimerHandle(New<FramesTimer>(frames, 1, std::move(call))->Begin());
}

TimerHandle EveryFrames(int frames, int count, Delegate<void()> call) {
    if (count <= 0) return {};
    CallGuarded(call);
    if (count == 1) return {};
    // The call above counts as one: with 2 frames and a count of 3, the timer makes the other two
    // at its second and fourth point.
    return TimerHandle(New<FramesTimer>(frames, count - 1, std::move(call))->Begin());
}

}  // namespace engine

/*
 * The handle by which tweens are set up and steered. It keeps a pointer to a record and the id the
 * record had; methods ask Find first, so a handle whose tween is over does nothing or gives a
 * default. Settings go straight into the record and callbacks through Listen, while loops, phase,
 * time scale and playing go through OnlyRoot and so leave elements of a sequence alone. Waiting
 * hangs a TweenWait on the record, which kills the tween when the wait is stopped, unless it only
 * watches.
 */
#include "engine/animation/Tween.h"

#include "engine/animation/TweenRecord.h"

namespace engine {

using detail::TweenNotice;
using detail::TweenRecord;

namespace {

// Each notice has one listener that can be replaced and any number of added ones. Two calls of
// OnComplete leave the second callback, two of AddOnComplete leave both.
void Listen(TweenRecord* tween, TweenNotice notice, Callback callback, bool isAdded = false) {
    if (!tween) return;
    if (!isAdded) {
        for (detail::TweenListener& listener : tween->Listeners) {
            if (listener.Notice != notice || listener.IsAdded) continue;
            std::swap(listener.Call, callback);  // what the old one held goes when this function is left
            return;
        }
    }
    tween->Listeners.push_back({notice, isAdded, std::move(callback)});
}

/// None for elements: the outermost sequence decides for them.
TweenRecord* OnlyRoot(TweenRecord* tween) { return tween && !tween->Parent ? tween : nullptr; }

}  // namespace

Tween::Tween(TweenRecord& record) : _record(&record), _id(record.Id) {}

// Reads the record even when the tween is long over, so the record's memory has to outlive its
// handles.
TweenRecord* Tween::Find() const { return _record && _record->Id == _id ? _record : nullptr; }

Tween& Tween::SetDelay(float seconds) {
    if (TweenRecord* tween = Find()) tween->Delay = std::max(seconds, 0.f);
    return *this;
}

Tween& Tween::SetEase(EaseFunction ease) {
    if (TweenRecord* tween = Find()) tween->Ease = std::move(ease);
    return *this;
}

Tween& Tween::SetLoops(int count, LoopType type) {
    if (TweenRecord* tween = OnlyRoot(Find())) {
        tween->Loops = count;
        tween->Loop = type;
        tween->Passes = detail::PassesOf(count);
        if (!tween->IsWaiting && !tween->IsFinished) {
            // Never fewer than have begun: a running loop ends with the present pass.
            tween->Passes = std::max(tween->Passes, tween->PassesBegun());
        }
    }
    return *this;
}

Tween& Tween::SetUnscaled(bool on) {
    if (TweenRecord* tween = Find()) tween->IsUnscaled = on;
    return *this;
}

Tween& Tween::SetPhase(TweenPhase phase) {
    TweenRecord* tween = OnlyRoot(Find());
    // An unchanged phase must not enlist the tween again.
    if (tween && tween->Phase != phase) {
        tween->Phase = phase;
        Enlist(*tween);
    }
    return *this;
}

Tween& Tween::SetTimeScale(float factor) {
    TweenRecord* tween = OnlyRoot(Find());
    // NaN fails the first comparison. Zero is accepted, so whoever divides by the scale has to
    // expect it.
    if (tween && factor >= 0 && std::isfinite(factor)) tween->TimeScale = factor;
    return *this;
}

float Tween::TimeScale() const {
    const TweenRecord* tween = Find();
    return tween ? tween->TimeScale : 1;
}

Tween& Tween::SetTarget(Object& target) {
    if (TweenRecord* tween = Find()) tween->Target = target;
    return *this;
}

Tween& Tween::SetLink(Object& owner) {
    if (TweenRecord* tween = Find()) tween->Link = owner;
    return *this;
}

Tween& Tween::SetPersistent() {
    if (TweenRecord* tween = Find()) tween->IsPersistent = true;
    return *this;
}

Tween& Tween::OnStart(Callback callback) {
    Listen(Find(), TweenNotice::Start, std::move(callback));
    return *this;
}
Tween& Tween::OnUpdate(Callback callback) {
    Listen(Find(), TweenNotice::Update, std::move(callback));
    return *this;
}
Tween& Tween::OnComplete(Callback callback) {
    Listen(Find(), TweenNotice::Complete, std::move(callback));
    return *this;
}
Tween& Tween::OnKill(Callback callback) {
    Listen(Find(), TweenNotice::Kill, std::move(callback));
    return *this;
}
Tween& Tween::OnRewind(Callback callback) {
    Listen(Find(), TweenNotice::Rewind, std::move(callback));
    return *this;
}
Tween& Tween::AddOnComplete(Callback callback) {
    Listen(Find(), TweenNotice::Complete, std::move(callback), true);
    return *this;
}
Tween& Tween::AddOnKill(Callback callback) {
    Listen(Find(), TweenNotice::Kill, std::move(callback), true);
    return *this;
}

void Tween::Play() const {
    TweenRecord* tween = OnlyRoot(Find());
    // One that isn't paused is left alone, or it would be enlisted a second time.
    if (!tween || !tween->IsPaused) return;
    tween->IsPaused = false;
    Enlist(*tween);
}

void Tween::Pause() const {
    // Just a flag; Play takes it back and enlists the tween again.
    if (TweenRecord* tween = OnlyRoot(Find())) tween->IsPaused = true;
}

void Tween::Restart(bool includeDelay) const {
    if (TweenRecord* tween = OnlyRoot(Find())) detail::Restart(*tween, includeDelay);
}

void Tween::Complete() const {
    if (TweenRecord* tween = OnlyRoot(Find())) detail::Complete(*tween);
}

void Tween::Kill(bool complete) const {
    if (complete) Complete();
    // Looked up again, since callbacks of Complete may already have ended the tween.
    if (TweenRecord* tween = OnlyRoot(Find())) End(*tween);
}

bool Tween::IsPlaying() const {
    TweenRecord* tween = Find();
    // An element can be through while its sequence still runs, so its own mark is asked before the
    // root's state.
    if (!tween || tween->HasToldComplete) return false;
    const TweenRecord& root = tween->Root();
    return !root.IsPaused && !root.IsFinished;
}

float Tween::Progress() const {
    const TweenRecord* tween = Find();
    // The comparison also guards the division: with a length of 0 it fails and the answer is 1, as
    // for a tween that is gone.
    return tween && tween->Elapsed < tween->Length ? static_cast<float>(tween->Elapsed / tween->Length) : 1;
}

// The false means not just watching: giving up this wait kills the tween. Watch passes true and
// lets it run on.
detail::TweenWait Tween::operator co_await() const { return {*this, false}; }
detail::TweenWait Tween::With(CancelToken token) const { return {*this, false, std::move(token)}; }
QuietWait<detail::TweenWait> Tween::Quiet() const { return QuietWait<detail::TweenWait>(*this, false); }
detail::TweenWait Tween::Watch() const { return {*this, true}; }

Tween DelayedCall(float seconds, Callback callback) {
    TweenRecord& tween = detail::NewTween(seconds);
    // Has a notice of its own, so a later OnComplete on the returned handle doesn't replace it.
    tween.Listeners.push_back({TweenNotice::Call, true, std::move(callback)});
    return Tween(tween);
}

namespace detail {

bool TweenWait::await_ready() const {
    const TweenRecord* tween = _tween.Find();
    return !tween || tween->IsFinished;
}

// Find isn't tested here: await_ready has already sent away tweens that are gone, so Start must
// not be called without it.
void TweenWait::Start() { _tween.Find()->Waits.Append(*this); }

void TweenWait::OnStopped() {
    // Leaves the list before Kill, so that ending the tween doesn't come upon this wait again.
    Unlink();
    if (!_isWatching) _tween.Kill();
}

}  // namespace detail
}  // namespace engine

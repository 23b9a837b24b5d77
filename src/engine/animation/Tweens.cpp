/*
 * Owns the records of the tweens and steps them phase by phase. NewTween takes a record from the
 * pool and Enlist puts it into the list of its phase; Advance and the kill functions then walk
 * these lists through ForEachRoot. Records are reused, so a list entry counts only while its start
 * number matches the record's. An ended record goes back to the pool once nothing holds it.
 */
#include "engine/animation/Tweens.h"

#include "engine/animation/TweenRecord.h"
#include "engine/time/Clock.h"

namespace engine {

using detail::TweenRecord;

namespace {

// If a record listed with number 7 is enlisted again with 12, the entry with 7 is out of date and
// gets skipped. The pointer stays valid, as blocks are not freed.
struct Entry {
    TweenRecord* Tween;
    uint64_t StartNumber;
    bool IsCurrent() const { return Tween->StartNumber == StartNumber; }
};

struct State {
    std::array<std::vector<Entry>, 4> Phases;  // in the order of starting; some entries are out of date
    int Walks = 0;                             // while one runs, lists only grow
    std::vector<std::unique_ptr<TweenRecord[]>> Blocks;
    std::vector<TweenRecord*> Free;
    uint64_t LastId = 0;
    uint64_t LastStart = 0;
    float GlobalScale = 1;
};

State& All() {
    static State& state = *new State;  // tweens may be dropped after all static objects have gone
    return state;
}

std::vector<Entry>& EntriesOf(TweenPhase phase) { return All().Phases[static_cast<size_t>(phase)]; }

/// Calls for each root that is there now.
template <class Visitor>
void ForEachRoot(std::vector<Entry>& entries, const Visitor& visit) {
    // Erasing moves entries, which would upset the index of a walk further up the call stack, so
    // it waits until none runs.
    if (All().Walks == 0) std::erase_if(entries, [](const Entry& entry) { return !entry.IsCurrent(); });
    ++All().Walks;
    // Tweens enlisted during the walk lie beyond this count and wait for the next one.
    const size_t count = entries.size();
    for (size_t i = 0; i < count; ++i) {
        // A copy, because visit may enlist a tween and make the vector move its contents.
        const Entry entry = entries[i];
        if (entry.IsCurrent()) visit(*entry.Tween);
    }
    --All().Walks;
}

void StepAll(TweenPhase phase, double gameDelta, double unscaledDelta) {
    ForEachRoot(EntriesOf(phase),
                [=](TweenRecord& tween) { detail::Step(tween, tween.IsUnscaled ? unscaledDelta : gameDelta); });
}

/// Frees what was held only by a tween: this may run any destructor, and those may use the pool.
void Recycle(TweenRecord& tween) {
    tween.Id = 0;
    if (const auto line = std::move(tween.Line)) {
        for (const detail::TweenElement& element : line->Elements) {
            if (element.Tween) Recycle(*element.Tween);
        }
    }
    std::destroy_at(&tween);
    std::construct_at(&tween);
    // Comes last: a destructor run above may ask for a new tween and must not be given this record
    // half cleared.
    All().Free.push_back(&tween);
}

struct Share {
    int Own = 0;
    int Others = 0;
};

// A tween's own target decides, and its parts are looked at only if it has none. For a sequence
// with parts on A, A and B, asking for A gives Own 2 and Others 1.
void CountTargets(const TweenRecord& tween, const Ref<Object>& target, Share& share) {
    if (tween.Id == 0) return;
    if (tween.Target.IsSet()) {
        ++(tween.Target == target ? share.Own : share.Others);
    } else if (tween.Line) {
        for (const detail::TweenElement& element : tween.Line->Elements) {
            if (element.Tween) CountTargets(*element.Tween, target, share);
        }
    }
}

void KillTargetIn(TweenRecord& tween, const Ref<Object>& target, bool complete) {
    Share share;
    CountTargets(tween, target, share);
    if (share.Own == 0) return;
    // Keeps the record out of the pool while it is completed, ended or searched.
    const detail::TweenHold hold(tween);
    if (share.Others == 0) {
        if (complete && !tween.HasToldComplete) detail::Complete(tween);
        return detail::End(tween);
    }
    // Own and Others can both be above 0 only when counted from parts, so Line is set here.
    const std::vector<detail::TweenElement>& elements = tween.Line->Elements;
    for (size_t i = 0; i < elements.size(); ++i) {
        if (TweenRecord* part = elements[i].Tween) KillTargetIn(*part, target, complete);
    }
}

}  // namespace

TweenRecord& detail::NewTween(double seconds) {
    State& state = All();
    if (state.Free.empty()) {
        constexpr size_t BlockSize = 128;
        state.Blocks.push_back(std::make_unique<TweenRecord[]>(BlockSize));
        // Filled backwards, so that the record at index 0 is handed out first.
        for (size_t i = BlockSize; i-- > 0;) state.Free.push_back(&state.Blocks.back()[i]);
    }
    TweenRecord& tween = *state.Free.back();
    state.Free.pop_back();
    tween.Id = ++state.LastId;
    // NaN fails the comparison as well and becomes 0.
    tween.Length = seconds > 0 ? seconds : 0;
    Enlist(tween);
    return tween;
}

// Phase has to be set before. For a tween already listed, the new number puts its former entry out
// of date.
void detail::Enlist(TweenRecord& tween) {
    tween.StartNumber = ++All().LastStart;
    EntriesOf(tween.Phase).push_back({&tween, tween.StartNumber});
}

// The last hold to go recycles the record, and only if its Id has become 0 meanwhile.
detail::TweenHold::~TweenHold() {
    if (--_root.Holds == 0 && _root.Id == 0) Recycle(_root);
}

void Tweens::Advance(TweenPhase phase) {
    // Applies to the game clock alone: in the phase Step, with a delta of 0.02 and a scale of 0.5,
    // a tween gets 0.01, but 0.02 if IsUnscaled.
    const double scale = All().GlobalScale;
    if (phase == TweenPhase::Step) return StepAll(phase, Clock::Delta() * scale, Clock::Delta());
    if (phase == TweenPhase::Normal) {
        // No time passes for these now, but they notice whose target has gone.
        StepAll(TweenPhase::Step, 0, 0);
        StepAll(TweenPhase::Manual, 0, 0);
    }
    StepAll(phase, Clock::Delta() * scale, Clock::UnscaledDelta());
}

void Tweens::Reset() {
    State& state = All();
    for (std::vector<Entry>& entries : state.Phases) {
        // The list is emptied first, so a tween started by a destructor goes into a fresh one and
        // not into the one being walked.
        for (const Entry& entry : std::exchange(entries, {})) {
            if (entry.IsCurrent()) Recycle(*entry.Tween);
        }
    }
    state.GlobalScale = 1;
}

// Both deltas are the same, so neither IsUnscaled nor the global scale matters here.
void AdvanceManualTweens(float delta) { StepAll(TweenPhase::Manual, delta, delta); }

void KillTarget(const Object& target, bool complete) {
    const Ref<Object> reference(const_cast<Object&>(target));
    for (std::vector<Entry>& entries : All().Phases) {
        ForEachRoot(entries, [&](TweenRecord& tween) { KillTargetIn(tween, reference, complete); });
    }
}

// Harsher than KillTarget: one part with this target ends the whole root, parts of other targets
// included, and nothing is completed.
void detail::KillHolders(const Object& target) {
    const Ref<Object> reference(const_cast<Object&>(target));
    for (std::vector<Entry>& entries : All().Phases) {
        ForEachRoot(entries, [&](TweenRecord& tween) {
            Share share;
            CountTargets(tween, reference, share);
            if (share.Own > 0) End(tween);
        });
    }
}

void KillAll() {
    for (std::vector<Entry>& entries : All().Phases) ForEachRoot(entries, &detail::End);
}

void SetGlobalTweenTimeScale(float factor) {
    // A negative, infinite or NaN factor is ignored and the former one stays.
    if (factor >= 0 && std::isfinite(factor)) All().GlobalScale = factor;
}

}  // namespace engine

/*
 * Advances tweens and tells listeners and waiters what became of them. Step uses up the delay,
 * lets Begin tell the start and prepare the motion, has PlaceAt turn elapsed time into a pass and
 * a fraction, and shows that through MoveTo, until Finish tells completion and End retires the
 * record. Sequences go through MoveLine, which comes back to Begin, MoveTo and FinishElement for
 * their elements. Callbacks may kill or restart their own tween, so Begin, MoveTo and CallBack
 * answer false when the caller must stop.
 */
#include "engine/animation/TweenRecord.h"
#include "engine/events/Event.h"

namespace engine::detail {

double TweenRecord::Total() const {
    if (Length > 0) return Length * Passes;
    // Asked for apart, because no length times endless passes would not be a number.
    return std::isinf(Passes) ? Endless : 0;
}

// With endless passes and a Length of 0.5, a time of 1.2 gives pass 2, 0.2 into it and a fraction
// of 0.4.
TweenPlace TweenRecord::PlaceAt(double time) const {
    if (Reaches(time, Total())) return LastPlace();
    if (Length <= 0) return {0, 0, 1};  // endless, and over in no time: each step shows its end
    time = std::max(time, 0.0);
    double pass = std::floor(time / Length);
    double inPass = pass > 0 ? time - pass * Length : time;
    if (Reaches(inPass, Length)) {
        ++pass;
        inPass = 0;
    }
    inPass = std::max(inPass, 0.0);
    return {pass, inPass, static_cast<float>(inPass / Length)};
}

namespace {

/// What it throws is logged, and the tween ends with it.
template <class Function>
bool Guarded(TweenRecord& tween, const Callback* source, const Function& function) {
    const TweenRun run(tween);
    try {
        function();
    } catch (...) {
        LogCurrentException(source ? source->Owner() : tween.Target);
        if (!run.IsDead()) End(tween);
        return false;
    }
    return !run.IsOver();
}

/// For the notices that only one can listen to.
bool Tell(TweenRecord& tween, TweenNotice notice) {
    for (const TweenListener& listener : tween.Listeners) {
        if (listener.Notice != notice) continue;
        // Called from a copy, since the callback may replace its own entry in Listeners.
        const Callback call = listener.Call;
        return CallBack(tween, call);
    }
    return true;
}

/// Tells the end to those who still have to know: one of them may have killed or restarted the tween meanwhile, and
/// the others hear of it all the same, before anything else happens to it.
void TellRest(TweenRecord& tween) {
    // The cursor lives in the record and moves on before each call. If the first of three
    // listeners kills the tween, End comes back here and tells the other two, and the outer loop
    // finds nothing left. Listeners added meanwhile lie beyond LastToTell.
    while (tween.NextToTell < tween.LastToTell) {
        const TweenListener listener = tween.Listeners[tween.NextToTell++];
        if (listener.Notice != TweenNotice::Complete && listener.Notice != TweenNotice::Call) continue;
        // A delayed call that is completed by hand was called off; those who listen to its handle still hear of it.
        if (listener.Notice == TweenNotice::Call && tween.IsForced) continue;
        try {
            listener.Call();
        } catch (...) {
            LogCurrentException(listener.Call.Owner());
            // Only noted here, so that the remaining listeners are told before Finish or
            // FinishElement ends the tween.
            tween.HasFailed = true;
        }
    }
    if (!tween.Line) return;
    for (const TweenElement& element : tween.Line->Elements) {
        if (element.Tween) TellRest(*element.Tween);
    }
}

void TellComplete(TweenRecord& tween) {
    tween.NextToTell = 0;
    tween.LastToTell = tween.Listeners.size();
    TellRest(tween);
}

void Wake(TweenRecord& tween, bool isCompleted) {
    LinkList waits;
    // Taken out first, so that a wait added by a resumed one is left for a later end.
    waits.Take(tween.Waits);
    while (Link* first = waits.First()) {
        first->Unlink();
        TweenWait& wait = static_cast<TweenWait&>(*first);
        isCompleted ? wait.Finish() : wait.Cancel();
    }
}

/// Ends all handles of a tween and links what went with it, elements before their sequence.
void Retire(TweenRecord& tween, TweenRecord**& end) {
    // Id 0 marks a record as over, so an element that ended earlier isn't linked again. A sequence
    // of A and B gives the chain A, B, sequence.
    if (tween.Id == 0) return;
    tween.Id = 0;
    tween.StartNumber = 0;
    if (tween.Line) {
        for (const TweenElement& element : tween.Line->Elements) {
            if (element.Tween) Retire(*element.Tween, end);
        }
    }
    tween.Next = nullptr;
    *end = &tween;
    end = &tween.Next;
}

void Finish(TweenRecord& tween) {
    // Set before the callbacks: a kill from one of them still counts as completed for those who
    // wait.
    tween.IsFinished = true;
    const TweenRun run(tween);
    TellComplete(tween);
    if (run.IsOver()) return;
    if (tween.IsPersistent && !tween.HasFailed) {
        Wake(tween, true);
    } else {
        End(tween);
    }
}

bool IsDead(const Ref<Object>& reference) { return reference.IsSet() && !reference; }

/// For what moves nothing itself: somebody listens or waits, or nobody ever did.
bool HasReceiver(const TweenRecord& tween) {
    if (!tween.Waits.IsEmpty()) return true;
    bool hadAny = false;
    for (const TweenListener& listener : tween.Listeners) {
        if (listener.Call.IsAlive()) return true;
        hadAny |= static_cast<bool>(listener.Call);
    }
    if (tween.Line) {
        for (const TweenElement& element : tween.Line->Elements) {
            if (element.Call.IsAlive()) return true;
            hadAny |= static_cast<bool>(element.Call);
        }
    }
    return !hadAny;
}

}  // namespace

bool CallBack(TweenRecord& tween, const Callback& call) {
    return Guarded(tween, &call, [&] { call(); });
}

bool HasPurpose(TweenRecord& tween) {
    if (IsDead(tween.Target) || IsDead(tween.Link)) return false;
    if (tween.Motion) return tween.Motion->IsAlive();
    if (!tween.Line) return HasReceiver(tween);

    const TweenRun run(tween);
    bool hadTweens = false;
    bool hasTweens = false;
    const std::vector<TweenElement>& elements = tween.Line->Elements;
    for (size_t i = 0; i < elements.size(); ++i) {  // those who hear of an end may still build on the sequence
        TweenRecord* part = elements[i].Tween;
        if (!part) continue;
        // Noted before the check for ended parts, so a sequence whose tweens are all over loses
        // its purpose even if somebody listens.
        hadTweens = true;
        if (part->Id == 0) continue;
        if (HasPurpose(*part)) {
            hasTweens = true;
        } else {
            End(*part);
            if (run.IsOver()) return true;  // somebody else has decided
        }
    }
    return hadTweens ? hasTweens : HasReceiver(tween);
}

bool Begin(TweenRecord& tween, TweenCourse course) {
    if (course.Tells == TweenCourse::All && !tween.HasToldStart) {
        tween.HasToldStart = true;
        if (!Tell(tween, TweenNotice::Start)) return false;
    }
    if (!tween.Motion) return true;
    return Guarded(tween, nullptr, [&] {
        tween.Motion->Begin(course.IsCarried);
        // Inside a sequence the length stays, because the time line holds an End for the element.
        if (!tween.Parent) tween.Length = tween.Motion->Length().value_or(tween.Length);
    });
}

bool MoveTo(TweenRecord& tween, const TweenPlace& place, TweenCourse course) {
    if (tween.Line) {
        if (!MoveLine(tween, place, course)) return false;
    } else if (tween.Motion) {
        // Mirrored before the ease, so the way back retraces the same curve: 0.4 of a backward
        // pass is eased as 0.6.
        const float fraction = tween.IsBackward(place.Pass) ? 1 - place.Fraction : place.Fraction;
        // Incremental passes add to the eased way: from 0 to 10, pass 2 at an eased 0.5 makes 2.5
        // and shows 25.
        const TweenPoint point{.Fraction = fraction,
                               .Eased = tween.Ease(fraction),
                               .Passes = tween.Loop == LoopType::Incremental ? place.Pass : 0,
                               .IsCarried = course.IsCarried};
        if (!Guarded(tween, nullptr, [&] { tween.Motion->Show(point); })) return false;
    }
    return course.Tells == TweenCourse::Nothing || Tell(tween, TweenNotice::Update);
}

void FinishElement(TweenRecord& element, TweenCourse course) {
    if (!MoveTo(element, element.LastPlace(), course)) return;
    if (course.Tells != TweenCourse::All || element.HasToldComplete) return;
    element.HasToldComplete = true;
    const TweenRun run(element);
    TellComplete(element);
    if (run.IsOver()) return;
    element.HasFailed ? End(element) : Wake(element, true);
}

void Settle(TweenRecord& tween, bool atEnd, bool writes, TweenCourse course) {
    if (tween.Id == 0) return;
    tween.HasToldStart = tween.HasToldComplete = false;
    if (tween.Line) {
        const double pass = atEnd ? tween.Passes - 1 : 0;
        // The last pass of a two-pass yoyo runs backward, so the end of such a sequence is the
        // beginning of its time line.
        SettleLine(tween, pass, atEnd != tween.IsBackward(pass), writes, course);
    } else if (writes && tween.Motion && tween.Motion->HasShown()) {
        course.Tells = TweenCourse::Nothing;
        MoveTo(tween, atEnd ? tween.LastPlace() : tween.FirstPlace(), course);
    }
}

void Step(TweenRecord& tween, double delta) {
    if (tween.Holds > 0) return;  // one of its own callbacks advances the tweens
    const TweenHold hold(tween);
    // Asked before the pause, so that a paused tween also goes with its target.
    if (!HasPurpose(tween)) return End(tween);
    delta *= tween.TimeScale;
    if (tween.IsPaused || tween.IsFinished || !(delta > 0)) return;

    tween.HasStepped = true;
    if (tween.IsWaiting) {
        tween.Waited += delta;
        if (!Reaches(tween.Waited, tween.Delay)) return;
        // What exceeds the delay counts as playing time: a delay of 0.5 with 0.52 waited leaves
        // 0.02.
        delta = std::max(tween.Waited - tween.Delay, 0.0);
        tween.IsWaiting = false;
    }
    tween.Elapsed += delta;
    if (!tween.HasToldStart && !Begin(tween, {})) return;
    if (!MoveTo(tween, tween.PlaceAt(tween.Elapsed), {}) || !Reaches(tween.Elapsed, tween.Total())) return;
    // The exchange answers false on the first arrival, which puts Finish off, and true on the
    // next.
    if (!tween.EndsAfterStep || std::exchange(tween.HasArrived, true)) Finish(tween);
}

void Complete(TweenRecord& tween) {
    if (tween.IsFinished) return;
    if (std::isinf(tween.Total())) return End(tween);
    const TweenHold hold(tween);
    ++tween.Turn;
    tween.HasStepped = true;
    tween.IsForced = true;
    tween.IsWaiting = false;
    tween.Elapsed = tween.Total();
    // A tween completed during its delay still needs its start value read.
    if (!Begin(tween, {})) return;
    const bool isThere =
        tween.Line ? CompleteLine(tween) && Tell(tween, TweenNotice::Update) : MoveTo(tween, tween.LastPlace(), {});
    if (isThere) Finish(tween);
}

void Restart(TweenRecord& tween, bool includeDelay) {
    const TweenHold hold(tween);
    // Completion notices still pending go out before the state is cleared, and one of them may
    // kill the tween.
    TellRest(tween);
    if (tween.Id == 0) return;
    ++tween.Turn;
    const TweenRun run(tween);
    Settle(tween, false, true, {});
    if (run.IsOver()) return;
    tween.Passes = PassesOf(tween.Loops);
    tween.Waited = tween.Elapsed = 0;
    tween.IsWaiting = includeDelay;
    tween.IsPaused = tween.IsFinished = tween.IsForced = tween.HasArrived = tween.HasFailed = false;
    Enlist(tween);
    Tell(tween, TweenNotice::Rewind);
}

void End(TweenRecord& tween) {
    const TweenHold hold(tween);
    TellRest(tween);
    if (tween.Id == 0) return;
    // Read after the remaining notices; it decides for the elements as well whether their waits
    // finish or are cancelled.
    const bool isCompleted = tween.IsFinished;
    ++tween.Turn;
    TweenRecord* first = nullptr;
    TweenRecord** end = &first;
    Retire(tween, end);
    // With an endless element gone, the parent may now have a finite end.
    if (tween.Parent) FindEnd(*tween.Parent);

    // The whole chain has lost its Ids by now, so a kill callback finds each of these tweens over.
    // Waiters resume only after the last callback.
    for (const TweenRecord* ended = first; ended; ended = ended->Next) {
        // Nobody can change the listeners of a tween that is over.
        for (const TweenListener& listener : ended->Listeners) {
            if (listener.Notice == TweenNotice::Kill) CallGuarded(listener.Call);
        }
    }
    for (TweenRecord* ended = first; ended; ended = ended->Next) Wake(*ended, isCompleted);
}

}  // namespace engine::detail

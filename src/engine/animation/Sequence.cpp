/*
 * Builds a sequence by laying tweens, pauses and callbacks on one line of time. Append, Join and
 * Insert hand a group start to TakeIn, which makes the tween a child, turns its delay and length
 * into seconds of the line and gives it to Place; callbacks go there as elements without a tween.
 * The line's state is shared by all of them: Length is where the next Append begins, GroupStart
 * where a Join begins, FiniteEnd the latest end that isn't infinite. Building goes through
 * FindUnbuilt, so a lost, stepped or nested sequence stays as it is.
 */
#include "engine/animation/Sequence.h"

#include "engine/animation/TweenRecord.h"
#include "engine/log/Log.h"

namespace engine {

using detail::TweenElement;
using detail::TweenLine;
using detail::TweenRecord;

namespace {

void Place(TweenRecord& sequence, TweenElement element) {
    TweenLine& line = *sequence.Line;
    sequence.Length = std::max(sequence.Length, element.End);
    if (std::isfinite(element.End)) line.FiniteEnd = std::max(line.FiniteEnd, element.End);
    // The place behind all equal starts: with elements at 0, 1, 1 a new one at 1 goes fourth, so
    // equal starts keep the order of building.
    const auto behind = std::ranges::upper_bound(line.Elements, element.At, {}, &TweenElement::At);
    line.Elements.insert(behind, std::move(element));
}

void PlaceCallback(TweenRecord& sequence, double at, Callback callback) {
    Place(sequence, {.At = at, .End = at, .Tween = nullptr, .Call = std::move(callback)});
}

}  // namespace

Sequence NewSequence() {
    TweenRecord& sequence = detail::NewTween(0);
    sequence.Line = std::make_unique<TweenLine>();
    return Sequence(sequence);
}

TweenRecord* Sequence::FindUnbuilt() const {
    TweenRecord* sequence = Find();
    if (!sequence || (!sequence->HasStepped && !sequence->Parent)) return sequence;
    Log::Error("A sequence can't be changed once it plays or is part of another", sequence->Target);
    return nullptr;
}

Sequence& Sequence::TakeIn(double groupStart, bool appends, Tween tween) {
    TweenRecord* sequence = FindUnbuilt();
    TweenRecord* taken = tween.Find();
    if (!sequence || !taken) return *this;
    // The last test refuses the sequence itself, which would become its own parent.
    if (taken->HasStepped || taken->Parent || taken == &sequence->Root()) {
        Log::Error("Only a tween that hasn't stepped yet can be taken into a sequence", taken->Target);
        return *this;
    }
    taken->Parent = sequence;
    taken->StartNumber = 0;
    taken->IsPaused = false;
    // A motion that knows its length replaces the stored one now, because End is worked out from
    // it just once.
    if (taken->Motion) taken->Length = taken->Motion->Length().value_or(taken->Length);

    const double scale = taken->TimeScale;
    // With a scale of 2, 3 seconds of the tween take 1.5 on the line. Zero seconds skip the
    // division: SetTimeScale admits a scale of 0, and 0 / 0 would be no number. Any longer time
    // then becomes infinite.
    const auto onLine = [scale](double seconds) { return seconds > 0 ? seconds / scale : 0; };
    const double start = groupStart + onLine(taken->Delay);
    // Appended at 2 with a delay of 0.5, the group starts at 2.5. Join and Insert leave this mark
    // alone.
    if (appends) sequence->Line->GroupStart = start;
    Place(*sequence, {.At = start, .End = start + onLine(taken->Total()), .Tween = taken});
    return *this;
}

Sequence& Sequence::Append(Tween tween) {
    const TweenRecord* sequence = Find();
    return TakeIn(sequence ? sequence->Length : 0, true, tween);
}

Sequence& Sequence::Join(Tween tween) {
    const TweenRecord* sequence = Find();
    return TakeIn(sequence ? sequence->Line->GroupStart : 0, false, tween);
}

Sequence& Sequence::Insert(float at, Tween tween) { return TakeIn(std::max(at, 0.f), false, tween); }

Sequence& Sequence::AppendInterval(float seconds) {
    if (TweenRecord* sequence = FindUnbuilt()) {
        // The group starts with the pause, not after it: with a length of 2 and a pause of 1, a
        // Join begins at 2 and the next Append at 3.
        sequence->Line->GroupStart = sequence->Length;
        sequence->Length += std::max(seconds, 0.f);
        if (std::isfinite(sequence->Length)) sequence->Line->FiniteEnd = sequence->Length;
    }
    return *this;
}

Sequence& Sequence::PrependInterval(float seconds) {
    TweenRecord* sequence = FindUnbuilt();
    // Written as a negation so that NaN is turned away too.
    if (!sequence || !(seconds > 0)) return *this;
    // All move by the same amount, so the order by At holds without sorting.
    for (TweenElement& element : sequence->Line->Elements) {
        element.At += seconds;
        element.End += seconds;
    }
    sequence->Line->GroupStart += seconds;
    sequence->Line->FiniteEnd += seconds;
    sequence->Length += seconds;
    return *this;
}

Sequence& Sequence::AppendCallback(Callback callback) {
    if (TweenRecord* sequence = FindUnbuilt()) {
        sequence->Line->GroupStart = sequence->Length;
        PlaceCallback(*sequence, sequence->Length, std::move(callback));
    }
    return *this;
}

Sequence& Sequence::InsertCallback(float at, Callback callback) {
    // GroupStart stays, so a later Join still goes with what was appended last.
    if (TweenRecord* sequence = FindUnbuilt()) PlaceCallback(*sequence, std::max(at, 0.f), std::move(callback));
    return *this;
}

// Infinite when a part has no end.
float Sequence::Duration() const {
    const TweenRecord* sequence = Find();
    return sequence ? static_cast<float>(sequence->Length) : 0;
}

}  // namespace engine

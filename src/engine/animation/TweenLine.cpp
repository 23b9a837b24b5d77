#include "engine/animation/TweenRecord.h"

namespace engine::detail {

namespace {

/// The earliest start or end that is due, none when all have been passed.
TweenElement* NextEvent(TweenLine& line, double to) {
    TweenElement* next = nullptr;
    double earliest = Endless;
    for (TweenElement& element : line.Elements) {
        if (element.IsOver || element.IsGone()) continue;
        const double time = element.IsBegun ? element.End : element.At;
        // On a tie the one that began earlier: ends come before the starts at the same time.
        if (Reaches(to, time) && time < earliest) {
            next = &element;
            earliest = time;
        }
        if (!element.IsBegun) break;  // they stand in the order of their starts
    }
    return next;
}

/// Shows the elements that are under way at this time.
bool MoveRunning(TweenRecord& sequence, double time, TweenCourse course, bool onlySequences = false) {
    const TweenRun run(sequence);
    for (TweenElement& element : sequence.Line->Elements) {
        if (!element.Tween || element.IsGone() || !element.IsBegun || Reaches(time, element.End)) continue;
        if (onlySequences && !element.Tween->Line) continue;
        element.IsOver = false;
        TweenRecord& tween = *element.Tween;
        MoveTo(tween, tween.PlaceAt((time - element.At) * tween.TimeScale), course);
        if (run.IsOver()) return false;
    }
    return true;
}

/// Sequences inside this one first come to the same time, so that their callbacks keep their place among the others.
bool CatchUp(TweenRecord& sequence, double time, TweenCourse course) {
    return MoveRunning(sequence, time, course, true);
}

bool CallElement(TweenRecord& sequence, TweenElement& element, TweenCourse course) {
    if (course.Tells == TweenCourse::Nothing || element.HasCalled) return true;
    element.HasCalled = true;
    return CallBack(sequence, element.Call);
}

bool PassForward(TweenRecord& sequence, double to, TweenCourse course) {
    const TweenRun run(sequence);
    while (TweenElement* next = NextEvent(*sequence.Line, to)) {
        const bool begins = !next->IsBegun;
        if (!CatchUp(sequence, begins ? next->At : next->End, course)) return false;
        if (next->IsGone()) continue;
        next->IsBegun = true;
        next->IsOver = !begins || next->End <= next->At;
        if (!next->Tween) {
            if (!CallElement(sequence, *next, course)) return false;
            continue;
        }
        if (begins) Begin(*next->Tween, course);
        if (run.IsOver()) return false;
        if (next->IsOver && !next->IsGone()) FinishElement(*next->Tween, course);
        if (run.IsOver()) return false;
    }
    return true;
}

bool PassBack(TweenRecord& sequence, double to, TweenCourse course) {
    const TweenRun run(sequence);
    std::vector<TweenElement>& elements = sequence.Line->Elements;
    for (size_t i = elements.size(); i-- > 0;) {
        TweenElement& element = elements[i];
        if (!element.IsBegun || element.IsGone() || !Reaches(-to, -element.At)) continue;
        if (!CatchUp(sequence, element.At, course)) return false;
        element.IsBegun = element.IsOver = false;
        if (!element.Tween) {
            if (!CallElement(sequence, element, course)) return false;
            continue;
        }
        MoveTo(*element.Tween, element.Tween->FirstPlace(), course);
        if (run.IsOver()) return false;
    }
    return true;
}

/// Goes to a time of the present pass.
bool Seek(TweenRecord& sequence, double to, TweenCourse course) {
    TweenLine& line = *sequence.Line;
    const bool isBackward = sequence.IsBackward(line.Pass);
    if (isBackward) course.Tells = std::min(course.Tells, TweenCourse::Calls);
    if (sequence.Loop == LoopType::Incremental && line.Pass > 0) course.IsCarried = true;
    // An ease may turn round in the middle of a pass, so the way is told by the time itself.
    course.IsBack = to < line.Position || (to == line.Position && course.IsBack != isBackward);
    if (!(course.IsBack ? PassBack(sequence, to, course) : PassForward(sequence, to, course))) return false;
    line.Position = to;
    return MoveRunning(sequence, to, course);
}

/// Whether a pass leaves the time line at its end, or at its beginning.
bool LeavesAtEnd(const TweenRecord& sequence, double pass, bool isBack) { return isBack == sequence.IsBackward(pass); }

/// Goes over to another pass. The present one runs out first; whole passes in between are skipped without callbacks.
bool TurnTo(TweenRecord& sequence, double pass, TweenCourse course) {
    TweenLine& line = *sequence.Line;
    const TweenRun run(sequence);
    const bool isBack = pass < line.Pass;
    const bool isAtEnd = LeavesAtEnd(sequence, line.Pass, isBack);
    course.IsBack = isBack;
    if (!Seek(sequence, isAtEnd ? sequence.Length : 0, course)) return false;

    const bool isIncremental = sequence.Loop == LoopType::Incremental;
    if (isIncremental && !isBack) {
        // Each of them carries the targets further, so none can be left out.
        constexpr double MostSkipped = 1000;
        TweenCourse silent = course;
        silent.Tells = TweenCourse::Nothing;
        for (double skipped = std::max(line.Pass + 1, pass - MostSkipped); skipped < pass; ++skipped) {
            SettleLine(sequence, skipped, false, false, silent);
            if (!Seek(sequence, sequence.Length, silent)) return false;
        }
    }
    const bool entersAtEnd = !LeavesAtEnd(sequence, pass, isBack);
    SettleLine(sequence, pass, entersAtEnd, !isIncremental && entersAtEnd != isAtEnd, course);
    return !run.IsOver();
}

double TimeInLine(const TweenRecord& sequence, const TweenPlace& place) {
    const bool isBackward = sequence.IsBackward(place.Pass);
    if (std::isinf(sequence.Length)) return place.Time;
    if (sequence.Ease.IsUnset()) return isBackward ? sequence.Length - place.Time : place.Time;
    const float eased = sequence.Ease(isBackward ? 1 - place.Fraction : place.Fraction);
    return std::clamp(sequence.Length * eased, 0.0, sequence.Length);
}

}  // namespace

bool MoveLine(TweenRecord& sequence, const TweenPlace& place, TweenCourse course) {
    if (place.Pass != sequence.Line->Pass && !TurnTo(sequence, place.Pass, course)) return false;
    return Seek(sequence, TimeInLine(sequence, place), course);
}

bool CompleteLine(TweenRecord& sequence) {
    TweenCourse course;
    const TweenPlace last = sequence.LastPlace();
    if (last.Pass != sequence.Line->Pass) {
        if (!TurnTo(sequence, last.Pass, course)) return false;
        course.Tells = TweenCourse::Nothing;
    }
    return Seek(sequence, TimeInLine(sequence, last), course);
}

void SettleLine(TweenRecord& sequence, double pass, bool atEnd, bool writes, TweenCourse course) {
    TweenLine& line = *sequence.Line;
    if (sequence.Loop == LoopType::Incremental && pass > 0) course.IsCarried = true;
    line.Pass = pass;
    line.Position = atEnd ? sequence.Length : 0;
    const size_t count = line.Elements.size();
    for (size_t i = 0; i < count; ++i) {
        // Start values come back last one first, so that the earliest has the last word.
        TweenElement& element = line.Elements[atEnd ? i : count - 1 - i];
        element.IsBegun = element.IsOver = atEnd;
        element.HasCalled = false;
        if (element.Tween) Settle(*element.Tween, atEnd, writes, course);
    }
}

void FindEnd(TweenRecord& sequence) {
    if (!std::isinf(sequence.Length)) return;
    for (const TweenElement& element : sequence.Line->Elements) {
        // What stands behind an endless element is never reached and holds nothing up.
        if (!element.IsGone() && std::isinf(element.End) && !std::isinf(element.At)) return;
    }
    sequence.Length = sequence.Line->FiniteEnd;
    if (!sequence.Parent || std::isinf(sequence.Total())) return;
    TweenLine& outer = *sequence.Parent->Line;
    for (TweenElement& element : outer.Elements) {
        if (element.Tween != &sequence) continue;
        element.End = element.At + sequence.Total() / sequence.TimeScale;
        outer.FiniteEnd = std::max(outer.FiniteEnd, element.End);
    }
    FindEnd(*sequence.Parent);
}

}  // namespace engine::detail

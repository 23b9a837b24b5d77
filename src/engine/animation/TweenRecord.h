#pragma once

#include "engine/animation/Tween.h"

// The inside of the tween engine; only the files of this folder include it.

namespace engine::detail {

/// What a motion is shown at.
struct TweenPoint {
    float Fraction = 0;  // of the way from start to end
    float Eased = 0;
    double Passes = 0;       // that an incremental loop has behind it
    bool IsCarried = false;  // by an incremental sequence, which goes on from where the target was
};

/// What a tween moves. Kept inside its record.
class TweenMotion {
public:
    virtual ~TweenMotion() = default;
    /// False once nobody is left to move.
    virtual bool IsAlive() const = 0;
    /// Reads the start value, unless it is known.
    virtual void Begin(bool isCarried) = 0;
    virtual void Show(const TweenPoint& point) = 0;
    /// The target has had the start value: there is something to rewind.
    virtual bool HasShown() const = 0;
    /// Seconds for the whole way, for motions that go by speed.
    virtual std::optional<double> Length() { return std::nullopt; }
};

enum class TweenNotice : uint8_t { Start, Update, Rewind, Call, Complete, Kill };

struct TweenListener {
    TweenNotice Notice;
    bool IsAdded;  // can't be displaced
    Callback Call;
};

/// Where in its passes a tween is.
struct TweenPlace {
    double Pass = 0;
    double Time = 0;
    float Fraction = 0;
};

/// A part of a sequence: a tween or a callback.
struct TweenElement {
    double At;
    double End;
    TweenRecord* Tween;  // null for a callback
    Callback Call;
    bool IsBegun = false;
    bool IsOver = false;
    bool HasCalled = false;  // in the present pass

    /// The tween has fallen out, or its sequence is over.
    bool IsGone() const;
};

/// The time line of a sequence, and how far its present pass has come.
struct TweenLine {
    std::vector<TweenElement> Elements;  // by time, then in the order of building
    double GroupStart = 0;               // what Join refers to
    double FiniteEnd = 0;                // of all that ends
    double Pass = 0;
    double Position = 0;
};

/// All about one tween. Records are pooled; Id tells one life from the next.
struct TweenRecord {
    static constexpr size_t MotionSize = 160;

    uint64_t Id = 0;           // 0: over
    uint64_t StartNumber = 0;  // its place among the others of its phase; 0 for elements of a sequence
    uint32_t Turn = 0;         // of a root: changes whenever it is restarted, completed or killed
    uint32_t Holds = 0;        // of a root: calls that run on it
    TweenPhase Phase = TweenPhase::Normal;
    LoopType Loop = LoopType::Restart;
    bool IsUnscaled = false;
    bool IsPersistent = false;
    bool IsPaused = false;
    bool IsFinished = false;
    bool IsWaiting = true;  // for the end of its delay
    bool HasStepped = false;
    bool HasToldStart = false;
    bool HasToldComplete = false;  // of an element, in the present pass of its sequence
    bool IsForced = false;         // ended by Complete
    bool EndsAfterStep = false;    // physics still has to make the last stretch
    bool HasArrived = false;       // and makes it now
    bool HasFailed = false;        // one of those who were told of its end has thrown
    float TimeScale = 1;
    int Loops = 1;

    // Times are its own, before the time scale.
    double Delay = 0;
    double Length = 0;  // of one pass
    double Passes = 1;  // of the present run; infinite when endless
    double Waited = 0;
    double Elapsed = 0;  // after the delay

    EaseFunction Ease;
    TweenMotion* Motion = nullptr;
    std::unique_ptr<TweenLine> Line;  // of a sequence
    TweenRecord* Parent = nullptr;    // the sequence that took it in
    TweenRecord* Next = nullptr;      // while it is being ended
    Ref<Object> Target;
    Ref<Object> Link;
    std::vector<TweenListener> Listeners;
    size_t NextToTell = 0;  // of the completion that is being told
    size_t LastToTell = 0;
    LinkList Waits;
    alignas(std::max_align_t) std::byte MotionStorage[MotionSize];

    TweenRecord() = default;
    ~TweenRecord() { DropMotion(); }
    TweenRecord(const TweenRecord&) = delete;
    TweenRecord& operator=(const TweenRecord&) = delete;

    template <class M, class... Args>
    M& Emplace(Args&&... args) {
        static_assert(sizeof(M) <= MotionSize, "Keep what is large on the heap");
        M* motion = new (MotionStorage) M(std::forward<Args>(args)...);
        Motion = motion;
        return *motion;
    }
    void DropMotion() {
        if (TweenMotion* motion = std::exchange(Motion, nullptr)) motion->~TweenMotion();
    }

    TweenRecord& Root() {
        TweenRecord* root = this;
        while (root->Parent) root = root->Parent;
        return *root;
    }
    bool IsBackward(double pass) const { return Loop == LoopType::Yoyo && std::fmod(pass, 2) == 1; }
    /// All passes; infinite when it never ends.
    double Total() const;
    double PassesBegun() const { return Length > 0 ? std::floor(Elapsed / Length) + 1 : 1; }
    TweenPlace FirstPlace() const { return {}; }
    TweenPlace LastPlace() const { return {Passes - 1, Length, 1}; }
    TweenPlace PlaceAt(double time) const;
};

inline bool TweenElement::IsGone() const { return Tween && Tween->Id == 0; }

/// How a tween is being moved.
struct TweenCourse {
    enum Telling : uint8_t { Nothing, Calls, All };  // Calls: the way back calls only what stands in the time line
    Telling Tells = All;
    bool IsBack = false;
    bool IsCarried = false;
};

constexpr double Endless = std::numeric_limits<double>::infinity();

inline double PassesOf(int loops) {
    return loops < 0 || loops == std::numeric_limits<int>::max() ? Endless : std::max(loops, 1);
}

/// Frames and lengths are rounded floats: three frames of 0.1 s end a tween of 0.3 s.
inline bool Reaches(double time, double point) { return time >= point - 1e-6 * std::max(1.0, point); }

/// Whether what runs is still what it was, after a callback that may have ended or restarted any tween.
class TweenRun {
public:
    explicit TweenRun(TweenRecord& tween) : _tween(tween), _root(tween.Root()), _id(tween.Id), _turn(_root.Turn) {}
    bool IsOver() const { return _tween.Id != _id || _root.Turn != _turn; }
    bool IsDead() const { return _tween.Id != _id; }

private:
    const TweenRecord& _tween;
    const TweenRecord& _root;
    uint64_t _id;
    uint32_t _turn;
};

/// Keeps the memory of a tween, with all its elements, while a call runs on it.
class TweenHold {
public:
    explicit TweenHold(TweenRecord& tween) : _root(tween.Root()) { ++_root.Holds; }
    ~TweenHold();
    TweenHold(const TweenHold&) = delete;
    TweenHold& operator=(const TweenHold&) = delete;

private:
    TweenRecord& _root;
};

// Tweens.cpp

/// A fresh tween that plays in the normal phase.
TweenRecord& NewTween(double seconds);
/// Puts it behind all others of its phase.
void Enlist(TweenRecord& tween);
/// Kills all tweens of a target, and whole sequences that hold one.
void KillHolders(const Object& target);

// TweenPlayer.cpp. Those that answer say false when a callback changed the course of things: the caller stops there.

void Step(TweenRecord& tween, double delta);
void Complete(TweenRecord& tween);
void Restart(TweenRecord& tween, bool includeDelay);
/// Kills a tween, or takes an element out of its sequence.
void End(TweenRecord& tween);
bool Begin(TweenRecord& tween, TweenCourse course);
bool MoveTo(TweenRecord& tween, const TweenPlace& place, TweenCourse course);
/// The end of an element inside its sequence.
void FinishElement(TweenRecord& element, TweenCourse course);
/// Silently puts a tween to its beginning or its end. Without `writes` only its state goes there.
void Settle(TweenRecord& tween, bool atEnd, bool writes, TweenCourse course);
bool CallBack(TweenRecord& tween, const Callback& call);
/// False when nobody is left for whom it plays. Elements that lost their target fall out on the way.
bool HasPurpose(TweenRecord& tween);

// TweenLine.cpp

bool MoveLine(TweenRecord& sequence, const TweenPlace& place, TweenCourse course);
/// Runs the present pass to its end, and jumps to that of the last one.
bool CompleteLine(TweenRecord& sequence);
void SettleLine(TweenRecord& sequence, double pass, bool atEnd, bool writes, TweenCourse course);
/// After an endless element fell out, its sequence may have an end.
void FindEnd(TweenRecord& sequence);

}  // namespace engine::detail

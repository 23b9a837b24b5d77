#pragma once

#include "engine/objects/Links.h"
#include "engine/time/Clock.h"

namespace engine {

/// Where in a frame waits go on.
enum class FramePoint { Step, Update, AfterLate, BeforeDrawing, End };

namespace detail {

constexpr int FramePointCount = 5;

/// Something that is looked at each time the frame loop comes to its point, until it leaves the list.
struct FrameEntry : Link {
    virtual void OnPoint() = 0;
    /// The application ends, or a test: nothing will come any more.
    virtual void OnDropped() {}

protected:
    ~FrameEntry() = default;
};

/// Something that is due at a time. The earliest comes first, equal ones in the order in which they were added.
class TimedEntry : public Link {
public:
    virtual void OnDue() = 0;
    virtual void OnDropped() {}
    bool IsQueued() const { return _place >= 0 || IsLinked(); }
    void Dequeue();

protected:
    ~TimedEntry() { Dequeue(); }

private:
    friend class TimeQueue;
    class TimeQueue* _queue = nullptr;
    int _place = -1;
    int _addedInFrame = 0;
    double _due = 0;
    uint64_t _number = 0;
};

/// Keeps all that waits for the frame loop, which calls BeginFrame once and RunPoint wherever it comes to one.
class FramePoints {
public:
    /// From the next time the loop comes to the point on: this frame if that is still ahead.
    static void AddAt(FramePoint point, FrameEntry& entry);
    /// From the next frame on.
    static void AddNextFrame(FramePoint point, FrameEntry& entry);
    /// At the Update point, never in the frame in which it was added.
    static void AddTimed(ClockKind clock, double seconds, TimedEntry& entry);

    static void BeginFrame();
    static void RunPoint(FramePoint point);
    static void Reset();
};

}  // namespace detail
}  // namespace engine

/*
 * Holds whatever waits for a point in the frame or for a time, and calls it when the loop gets
 * there. Frame entries stand in one list per point, with a second list for the next frame that
 * BeginFrame moves over, so it has to run before the points of that frame. Timed entries stand in
 * one heap per clock, and both heaps are run at the end of the Update point.
 */
#include "engine/tasks/FramePoints.h"

namespace engine::detail {

/// A heap whose entries know their places, so that one can leave from the middle.
class TimeQueue {
public:
    void Add(TimedEntry& entry, double due) {
        entry._due = due;
        entry._number = ++_lastNumber;
        entry._addedInFrame = Clock::FrameCount();
        Push(entry);
    }

    // The last entry fills the gap. It may come from another branch, so it can belong higher as
    // well as lower. With due times 1, 10, 2, 11, 12, 3, 4, removing place 3 puts the 4 there; it
    // rises past the 10 to place 1, and Sink then finds nothing to do.
    void Remove(int place) {
        TimedEntry* removed = _heap[place];
        TimedEntry* last = _heap.back();
        _heap.pop_back();
        removed->_place = -1;
        if (last == removed) return;
        Put(place, last);
        Rise(place);
        Sink(last->_place);
    }

    void Run(double now) {
        // Everything due is taken out before the first call, so what OnDue queues waits for a
        // later Run. An entry that is dequeued by an earlier call leaves this list and isn't
        // called.
        LinkList due;
        std::vector<TimedEntry*> tooNew;
        while (!_heap.empty() && _heap.front()->_due <= now) {
            TimedEntry* first = _heap.front();
            Remove(0);
            // A wait of 0 seconds added in frame 7 is due at once but runs in frame 8 at the
            // earliest. It is set aside, as it would otherwise stay at the front and the loop
            // would never end.
            if (first->_addedInFrame == Clock::FrameCount()) {
                tooNew.push_back(first);
            } else {
                due.Append(*first);
            }
        }
        // Push and not Add, so that they keep their number and with it their turn among equal
        // times.
        for (TimedEntry* entry : tooNew) Push(*entry);
        while (Link* first = due.First()) {
            first->Unlink();
            static_cast<TimedEntry*>(first)->OnDue();
        }
    }

    void Clear() {
        while (!_heap.empty()) {
            TimedEntry* last = _heap.back();
            Remove(static_cast<int>(_heap.size()) - 1);
            last->OnDropped();
        }
    }

private:
    static bool IsEarlier(const TimedEntry* a, const TimedEntry* b) {
        return a->_due != b->_due ? a->_due < b->_due : a->_number < b->_number;
    }
    void Push(TimedEntry& entry) {
        entry._queue = this;
        _heap.push_back(&entry);
        Put(static_cast<int>(_heap.size()) - 1, &entry);
        Rise(entry._place);
    }
    void Put(int place, TimedEntry* entry) {
        _heap[place] = entry;
        entry->_place = place;
    }
    void Swap(int a, int b) {
        TimedEntry* first = _heap[a];
        Put(a, _heap[b]);
        Put(b, first);
    }
    void Rise(int place) {
        while (place > 0 && IsEarlier(_heap[place], _heap[(place - 1) / 2])) {
            Swap(place, (place - 1) / 2);
            place = (place - 1) / 2;
        }
    }
    void Sink(int place) {
        const int size = static_cast<int>(_heap.size());
        for (int child = 2 * place + 1; child < size; child = 2 * place + 1) {
            if (child + 1 < size && IsEarlier(_heap[child + 1], _heap[child])) ++child;
            if (!IsEarlier(_heap[child], _heap[place])) return;
            Swap(place, child);
            place = child;
        }
    }

    std::vector<TimedEntry*> _heap;
    uint64_t _lastNumber = 0;
};

namespace {

struct Lists {
    std::array<LinkList, FramePointCount> Due;
    std::array<LinkList, FramePointCount> NextFrame;
    TimeQueue Game;
    TimeQueue Unscaled;
};

Lists& All() {
    static Lists& lists = *new Lists;  // entries may leave their lists after all static objects have gone
    return lists;
}

}  // namespace

// A timed entry is in the heap or, between falling due and its call, in the list inside Run; this
// covers both.
void TimedEntry::Dequeue() {
    Unlink();
    if (_place >= 0) _queue->Remove(_place);
}

void FramePoints::AddAt(FramePoint point, FrameEntry& entry) { All().Due[static_cast<int>(point)].Append(entry); }

void FramePoints::AddNextFrame(FramePoint point, FrameEntry& entry) {
    All().NextFrame[static_cast<int>(point)].Append(entry);
}

void FramePoints::AddTimed(ClockKind clock, double seconds, TimedEntry& entry) {
    // An entry that is still queued must leave first, because its old place is needed to take it
    // out of its heap.
    entry.Dequeue();
    TimeQueue& queue = clock == ClockKind::Game ? All().Game : All().Unscaled;
    queue.Add(entry, Clock::Now(clock) + std::max(seconds, 0.0));
}

void FramePoints::BeginFrame() {
    for (int i = 0; i < FramePointCount; ++i) All().Due[i].Take(All().NextFrame[i]);
}

void FramePoints::RunPoint(FramePoint point) {
    LinkList& due = All().Due[static_cast<int>(point)];
    LinkList turn;
    LinkList looked;
    // Working from a list of its own lets entries added to this point during the calls wait until
    // the loop comes here again.
    turn.Take(due);
    while (Link* first = turn.First()) {
        looked.Append(*first);  // stays there unless it leaves by itself
        static_cast<FrameEntry*>(first)->OnPoint();
    }
    looked.Take(due);  // those that were added meanwhile come after the older ones
    due.Take(looked);
    if (point == FramePoint::Update) {
        All().Game.Run(Clock::Now(ClockKind::Game));
        All().Unscaled.Run(Clock::Now(ClockKind::Unscaled));
    }
}

void FramePoints::Reset() {
    for (int i = 0; i < FramePointCount; ++i) {
        LinkList dropped;
        dropped.Take(All().Due[i]);
        dropped.Take(All().NextFrame[i]);
        while (Link* first = dropped.First()) {
            first->Unlink();
            static_cast<FrameEntry*>(first)->OnDropped();
        }
    }
    All().Game.Clear();
    All().Unscaled.Clear();
}

}  // namespace engine::detail

/*
 * Plays clips, switches and markers along one time. Timelines::Advance steps the enabled
 * timelines: each moves its time on, has Evaluate show the state there, then sends the clip events
 * and markers it has passed. Callbacks may stop or restart it, so _run counts beginnings and ends,
 * and a step that finds another number breaks off. The playbacks lie parallel to the clips by
 * index, so whatever reorders the clips must clear them.
 */
#include "engine/animation/Timeline.h"

#include "engine/animation/ClipEventQueue.h"
#include "engine/animation/Pose.h"
#include "engine/data/TypeRegistry.h"
#include "engine/objects/PassList.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(Timeline, NoBase, _clips, _switches, _markers, _unscaled)
REGISTER_TYPE(Timeline);

namespace {

PassList& AtWork() {
    // Never destroyed, so timelines that go late at exit still find the list.
    static PassList& timelines = *new PassList;
    return timelines;
}

// A missing target fails both casts, and nothing happens.
void Switch(const Ref<Object>& target, bool on) {
    if (auto* object = dynamic_cast<SceneObject*>(target.Get())) {
        object->SetActive(on);
    } else if (auto* component = dynamic_cast<Component*>(target.Get())) {
        component->SetEnabled(on);
    }
}

// A clip of 3 seconds at speed 1.5 that starts at 2 ends at 4.
double EndOf(const TimelineClip& part) { return part.At + static_cast<double>(part.Clip->Length()) / part.Speed; }

/// In passes of the clip.
double PlaceIn(const TimelineClip& part, double time) {
    // Holds the end of a single clip: 2 seconds long and started at 1, it would otherwise give 1.5
    // at time 4.
    if (!part.Clip->Loop() && time >= EndOf(part)) return 1;
    // A time before the part gives 0; SendClipEvents asks for such times when a step crosses the
    // start.
    return std::max(0.0, (time - part.At) * part.Speed / part.Clip->Length());
}

}  // namespace

struct Timeline::Playback {
    // Slots is filled from Layout, so Layout has to stay declared before it.
    explicit Playback(const TimelineClip& part) : Slots(Layout.Add(*part.Clip)) {
        Targets.Find(*part.Target, Layout, nullptr);
    }

    PoseLayout Layout;
    std::vector<uint16_t> Slots;
    PoseTargets Targets;
    ClipEventQueue Events;
};

Timeline::Timeline() = default;
Timeline::~Timeline() = default;

void Timeline::Add(TimelineClip part) {
    _clips.push_back(std::move(part));
    OnLoaded();
}
// Needs no sorting, as Evaluate tests each switch by itself.
void Timeline::Add(TimelineSwitch part) { _switches.push_back(std::move(part)); }
void Timeline::Add(TimelineMarker part) {
    _markers.push_back(std::move(part));
    OnLoaded();
}

void Timeline::OnLoaded() {
    // Evaluate writes in this order, so where two clips move the same node the later start wins;
    // equal starts keep the order they were added in.
    std::ranges::stable_sort(_clips, {}, &TimelineClip::At);
    std::ranges::stable_sort(_markers, {}, &TimelineMarker::At);
    _playbacks.clear();
}

double Timeline::Duration() const {
    double end = 0;
    for (const TimelineClip& part : _clips) {
        // A looping clip counts with one pass, though it runs on while other parts last.
        if (part.Clip && part.Speed > 0) end = std::max(end, EndOf(part));
    }
    for (const TimelineSwitch& part : _switches) end = std::max<double>(end, part.To);
    for (const TimelineMarker& marker : _markers) end = std::max<double>(end, marker.At);
    return end;
}

void Timeline::SetTime(double seconds) {
    _time = std::clamp(seconds, 0.0, Duration());
    _isFresh = true;
}

void Timeline::Play() {
    if (!IsActiveAndEnabled()) return;
    if (_time >= Duration()) SetTime(0);
    if (!_isPlaying) ++_run;
    _isPlaying = true;
}

void Timeline::Stop() {
    if (!_isPlaying) return;
    _isPlaying = false;
    // All state is settled before the event, so a handler may call Play again at once.
    ++_run;
    const detail::Hold hold(LifeOf(*this));
    OnStopped();
}

// Parts are copied out of their lists where they run callbacks, which may do anything.

void Timeline::Evaluate() {
    const double end = Duration();
    for (size_t i = 0; i < _switches.size(); ++i) {
        const TimelineSwitch part = _switches[i];
        // On from From up to, but not at, To: 1 to 3 is off at 3, unless the timeline itself ends
        // there.
        Switch(part.Target, _time >= part.From && (_time < part.To || part.To >= end));
    }
    for (size_t i = 0; i < _clips.size(); ++i) {
        const TimelineClip part = _clips[i];
        if (!part.Clip || !part.Target || _time < part.At) continue;
        // Done in each turn, because OnLoaded or OnDisable may have cleared the list in between.
        _playbacks.resize(_clips.size());
        if (!_playbacks[i]) _playbacks[i] = std::make_shared<Playback>(part);
        const std::shared_ptr<Playback> playback = _playbacks[i];
        const float seconds = part.Clip->SecondsAt(PlaceIn(part, _time));
        for (size_t track = 0; track < playback->Slots.size(); ++track) {
            playback->Targets.Write(playback->Slots[track], part.Clip->Sample(track, seconds));
        }
    }
}

void Timeline::SendClipEvents(double from, bool withFirst) {
    for (size_t i = 0; i < _playbacks.size(); ++i) {
        const std::shared_ptr<Playback> playback = _playbacks[i];
        if (!playback) continue;
        const TimelineClip part = _clips[i];
        if (_time >= part.At) {
            // True just in the step that reaches the start: for a part at 1.05, the one from 1 to
            // 1.1.
            const bool begins = part.At > from || (withFirst && part.At == from);
            playback->Events.Add(part.Clip, PlaceIn(part, from), PlaceIn(part, _time), begins);
        }
        playback->Events.Send(*this, part.Target);
    }
}

void Timeline::SendMarkers(double from, bool withFirst) {
    const int run = _run;
    for (size_t i = 0; i < _markers.size() && run == _run; ++i) {
        const TimelineMarker marker = _markers[i];
        // The step's end counts and its beginning doesn't, so a marker at 2 comes in the step from
        // 1.9 to 2 and not again from 2 to 2.1. The first step after SetTime takes its beginning
        // in as well; without that a marker at 0 would be lost.
        const bool isPassed = marker.At > from ? marker.At <= _time : withFirst && marker.At == from;
        if (isPassed) Invoke(marker.Do);
    }
}

void Timeline::Advance(float delta) {
    if (!_isPlaying) return;
    const detail::Hold hold(LifeOf(*this));
    const int run = _run;
    const double from = _time;
    // Cleared before any callback runs, so that a handler's SetTime can set it again for the next
    // step.
    const bool withFirst = std::exchange(_isFresh, false);
    _time = std::min(_time + delta, Duration());
    Evaluate();
    if (run == _run) SendClipEvents(from, withFirst);
    if (run == _run) SendMarkers(from, withFirst);
    // Last, so that events and markers at the very end still come before OnStopped.
    if (run == _run && _time >= Duration()) Stop();
}

void Timeline::OnEnable() { AtWork().Add(*this, _place); }
void Timeline::OnDisable() {
    AtWork().Remove(_place);
    _isPlaying = false;
    ++_run;
    // The targets are looked up anew after the next start.
    _playbacks.clear();
}

void Timelines::Advance() {
    AtWork().ForEach([](Component& component) {
        auto& timeline = static_cast<Timeline&>(component);
        const float delta = timeline.Unscaled() ? Clock::UnscaledDelta() : Clock::Delta();
        if (delta > 0) timeline.Advance(delta);
    });
}

}  // namespace engine

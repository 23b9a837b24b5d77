#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/data/EventList.h"
#include "engine/events/Event.h"
#include "engine/objects/Component.h"

namespace engine {

class SceneObject;

/// Plays a clip on the nodes of an object, over whatever its animator does. A single clip holds its last pose until the
/// timeline is over, so that one that was skipped ends like one that was watched.
struct TimelineClip {
    float At = 0;
    Ref<SceneObject> Target;
    Ptr<AnimationClip> Clip;
    float Speed = 1;
    REFLECT(TimelineClip, At, Target, Clip, Speed)
};

/// Has an object or a component switched on for a while, and off before and after. Cameras, sounds and effects are
/// shown so. What lasts to the timeline's end stays on.
struct TimelineSwitch {
    float From = 0;
    float To = 0;
    Ref<Object> Target;
    REFLECT(TimelineSwitch, From, To, Target)
};

struct TimelineMarker {
    float At = 0;
    EventList Do;
    REFLECT(TimelineMarker, At, Do)
};

/// A directed sequence: cutscenes, reveals. Parts whose target is missing are left out.
class Timeline : public Component {
public:
    Timeline();
    ~Timeline() override;

    /// From the present time, or from the beginning when that is the end. Does nothing while it is switched off.
    void Play();
    /// The last pose stays.
    void Stop();
    /// Shows the present time, without markers.
    void Evaluate();

    double Time() const { return _time; }
    /// Between 0 and the end; changes nothing visible.
    void SetTime(double seconds);
    /// To the end of its last part.
    double Duration() const;
    bool IsPlaying() const { return _isPlaying; }

    bool Unscaled() const { return _unscaled; }
    void SetUnscaled(bool unscaled) { _unscaled = unscaled; }

    /// A playing timeline came to its end or was stopped by code; not when it went with its object, for nobody has seen
    /// the rest then.
    Event<> OnStopped;

    void Add(TimelineClip part);
    void Add(TimelineSwitch part);
    void Add(TimelineMarker part);

    void OnLoaded() override;

    DECLARE_REFLECTION(Timeline)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend struct Timelines;
    struct Playback;
    void Advance(float delta);
    void SendClipEvents(double from, bool withFirst);
    void SendMarkers(double from, bool withFirst);

    std::vector<TimelineClip> _clips;
    std::vector<TimelineSwitch> _switches;
    std::vector<TimelineMarker> _markers;
    bool _unscaled = false;

    std::vector<std::shared_ptr<Playback>> _playbacks;  // of the clips, made on first use
    double _time = 0;
    bool _isPlaying = false;
    bool _isFresh = true;  // markers at this very time are still to come
    int _run = 0;          // tells a handler's new beginning from the old run
    int _place = -1;       // among all timelines
};

/// All timelines at work.
struct Timelines {
    /// The frame loop's call.
    static void Advance();
};

}  // namespace engine

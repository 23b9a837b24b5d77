#pragma once

#include "engine/animation/AnimatorId.h"
#include "engine/animation/Ease.h"
#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"
#include "engine/math/Vector4.h"

namespace engine {

/// One property of one node over time.
struct ClipTrack {
    /// Empty: the animated object itself.
    std::string Node;
    /// LocalPosition, LocalRotation, LocalScale, Active, or a component's with a setter, such as CanvasGroup.Alpha.
    std::string Property;
    ::engine::Ease Ease = ::engine::Ease::InOutSine;
    /// Time in seconds, then the value; rotations as Euler degrees, switches as 0 and 1.
    std::vector<std::vector<float>> Keys;
    REFLECT(ClipTrack, Node, Property, Ease, Keys)
};

/// Calls an operation without arguments, by name, on the components of the animated object.
struct ClipEvent {
    float At = 0;  // seconds
    std::string Call;
    /// Waits until physics has seen what the event before it did. For what closes a hit window: a long frame would open
    /// and close it unnoticed.
    bool AfterStep = false;
    REFLECT(ClipEvent, At, Call, AfterStep)
};

/// How values on their way between two keys, or between two clips, are mixed.
enum class TrackKind : uint8_t { Number, Rotation, Switch };

/// Poses of nodes over time, with events. Overrides and clip players know a clip by its name.
///
/// Places in a clip are counted in passes: 0.5 is its middle, in a loop 1.5 the middle of the second pass.
class AnimationClip final : public Asset {
public:
    /// Throws on tracks that can't be read, like a file.
    static Ptr<AnimationClip> Make(std::string name, float length, bool loop, std::vector<ClipTrack> tracks,
                                   std::vector<ClipEvent> events = {});

    float Length() const { return _length; }
    bool Loop() const { return _loop; }
    const std::vector<ClipTrack>& Tracks() const { return _tracks; }
    const std::vector<ClipEvent>& Events() const { return _events; }
    TrackKind KindOf(size_t track) const { return _motions[track].Kind; }

    float SecondsAt(double place) const;
    /// Rotations as a quaternion.
    Vector4 Sample(size_t track, float seconds) const;
    /// Adds the numbers of the events that are passed on the way, in the order met, those at its end included, those at
    /// its beginning only on demand.
    void FindEvents(double from, double to, bool withFirst, std::vector<int>& found) const;
    /// True once for each event: its call found nobody.
    bool IsFirstMiss(int event) const;

    void OnLoaded() override;

    DECLARE_REFLECTION(AnimationClip)

private:
    struct Key {
        float Time;
        Vector4 Value;
        Vector4 Turn;  // of rotations: axis of the way to the next key, and half its angle in radians
    };
    struct Motion {
        TrackKind Kind;
        ::engine::Ease Ease;
        std::vector<Key> Keys;
    };
    Motion Prepare(const ClipTrack& track) const;

    float _length = 1;
    bool _loop = false;
    std::vector<ClipTrack> _tracks;
    std::vector<ClipEvent> _events;
    std::vector<Motion> _motions;
    mutable std::vector<bool> _missed;
};

}  // namespace engine

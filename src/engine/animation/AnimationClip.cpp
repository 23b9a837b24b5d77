/*
 * Checks the tracks and events of a clip once and then answers what holds at a given time.
 * OnLoaded turns each track into a Motion with ready keys, sorts the events, and must have run
 * before anything is sampled. Players count in passes: SecondsAt turns a place into seconds for
 * Sample, while FindEvents works on the places themselves, so that it can tell one pass of a loop
 * from the next.
 */
#include "engine/animation/AnimationClip.h"

#include "engine/data/TypeRegistry.h"
#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"

namespace engine {

DEFINE_REFLECTION(AnimationClip, NoBase, _length, _loop, _tracks, _events)
REGISTER_TYPE(AnimationClip);

namespace {

struct Shape {
    TrackKind Kind;
    size_t Numbers;
};

[[noreturn]] void Refuse(const ClipTrack& track, const std::string& problem) {
    throw std::invalid_argument("The track of " + track.Node + "." + track.Property + " " + problem);
}

/// What stands in the keys of a track.
Shape ShapeOf(const ClipTrack& track) {
    // The node's own properties come first; any other name is read as "Component.Property".
    // Without a dot no property is looked up, and the track is refused.
    if (track.Property == "LocalRotation") return {TrackKind::Rotation, 3};
    if (track.Property == "LocalPosition" || track.Property == "LocalScale") return {TrackKind::Number, 3};
    if (track.Property == "Active") return {TrackKind::Switch, 1};

    const size_t dot = track.Property.find('.');
    const RegisteredType* type = TypeRegistry::Find(std::string_view(track.Property).substr(0, dot));
    const Property* property = nullptr;
    if (type && dot != std::string::npos) property = TypeRegistry::FindProperty(*type, track.Property.substr(dot + 1));
    if (!property || !property->Set) Refuse(track, "names no property with a setter");
    const ValueType& value = *property->Type;
    if (value.Kind == ValueKind::Bool) return {TrackKind::Switch, 1};
    // The size keeps doubles out, since keys hold floats. It also gives the count of numbers
    // below: a Vector2 has 8 bytes, so 2.
    const bool isRowOfFloats =
        (value.Kind == ValueKind::Float && value.Size == sizeof(float)) ||
        value.Custom == &CustomValue<Vector2>::Operations || value.Custom == &CustomValue<Vector3>::Operations ||
        value.Custom == &CustomValue<Vector4>::Operations || value.Custom == &CustomValue<Color>::Operations;
    if (!isRowOfFloats) Refuse(track, "names a property that can't be animated");
    return {TrackKind::Number, value.Size / sizeof(float)};
}

Vector4 ToQuaternion(const Vector4& degrees) {
    const Quaternion q = Euler(degrees.XYZ());
    return {q.X, q.Y, q.Z, q.W};
}

/// The way from one rotation to another, the shorter one, as an axis and half an angle.
Vector4 TurnBetween(const Vector4& from, const Vector4& to) {
    Quaternion way = Quaternion{from.X, from.Y, from.Z, from.W}.Inverse() * Quaternion{to.X, to.Y, to.Z, to.W};
    // A quaternion and its negative are the same rotation, but the one with positive W takes the
    // shorter way. From 0 to 270 degrees about one axis, W is cos 135°, about -0.71; negated, the
    // way is 90 degrees backwards.
    if (way.W < 0) way = {-way.X, -way.Y, -way.Z, -way.W};
    const Vector3 axis{way.X, way.Y, way.Z};
    const float sine = axis.Length();
    // Nearly the same rotation has no usable axis, and dividing by its length would blow up. The
    // zero turn makes Turned multiply by the identity.
    if (sine < 1e-7f) return {};
    const Vector3 unit = axis / sine;
    return {unit.X, unit.Y, unit.Z, std::atan2(sine, way.W)};
}

// Goes `share` of the way that TurnBetween found, at an even speed. For a turn of 90 degrees, W
// holds 45 in radians; a share of 0.5 gives 22.5, which as half an angle is a turn of 45 degrees.
Vector4 Turned(const Vector4& rotation, const Vector4& turn, float share) {
    const float angle = turn.W * share;
    const float sine = std::sin(angle);
    const Quaternion q = Quaternion{rotation.X, rotation.Y, rotation.Z, rotation.W} *
                         Quaternion{turn.X * sine, turn.Y * sine, turn.Z * sine, std::cos(angle)};
    return {q.X, q.Y, q.Z, q.W};
}

}  // namespace

Ptr<AnimationClip> AnimationClip::Make(std::string name, float length, bool loop, std::vector<ClipTrack> tracks,
                                       std::vector<ClipEvent> events) {
    auto clip = New<AnimationClip>();
    clip->SetName(std::move(name));
    clip->_length = length;
    clip->_loop = loop;
    clip->_tracks = std::move(tracks);
    clip->_events = std::move(events);
    // A clip made in code passes the same checks as one that was loaded.
    clip->OnLoaded();
    return clip;
}

void AnimationClip::OnLoaded() {
    // Written as a negation so that NaN is refused too. FindEvents divides by the length.
    if (!(_length > 0)) throw std::invalid_argument("A clip needs a length");
    _motions.clear();
    for (const ClipTrack& track : _tracks) _motions.push_back(Prepare(track));

    for (const ClipEvent& event : _events) {
        if (event.At < 0 || event.At > _length) {
            throw std::invalid_argument("The event " + event.Call + " lies outside the clip");
        }
    }
    // FindEvents relies on this order. Events at the same time keep the order in which they were
    // listed. The numbers it hands out, and those in _missed, count in the sorted list.
    std::ranges::stable_sort(_events, {}, &ClipEvent::At);
    _missed.assign(_events.size(), false);
}

AnimationClip::Motion AnimationClip::Prepare(const ClipTrack& track) const {
    const Shape shape = ShapeOf(track);
    Motion motion{.Kind = shape.Kind, .Ease = track.Ease, .Keys = {}};
    for (const std::vector<float>& numbers : track.Keys) {
        if (numbers.size() != shape.Numbers + 1) {
            Refuse(track, "needs a time and " + std::to_string(shape.Numbers) + " numbers in each key");
        }
        // Times must rise strictly, because Sample divides by the distance between two keys.
        if (!motion.Keys.empty() && numbers[0] <= motion.Keys.back().Time) Refuse(track, "has keys that don't follow");
        Key key{.Time = numbers[0], .Value = {}, .Turn = {}};
        float* const value[] = {&key.Value.X, &key.Value.Y, &key.Value.Z, &key.Value.W};
        for (size_t i = 0; i < shape.Numbers; ++i) *value[i] = numbers[i + 1];
        if (shape.Kind == TrackKind::Rotation) {
            key.Value = ToQuaternion(key.Value);
            // The way to the next key is known only now, so it's stored in the key before. The
            // last key keeps a zero turn, which Sample doesn't use.
            if (!motion.Keys.empty()) motion.Keys.back().Turn = TurnBetween(motion.Keys.back().Value, key.Value);
        }
        motion.Keys.push_back(key);
    }
    if (motion.Keys.empty()) Refuse(track, "has no keys");
    return motion;
}

float AnimationClip::SecondsAt(double place) const {
    // In a clip of 2 seconds, place 1.5 is second 1 in a loop, but second 2, the end, otherwise. A
    // loop at exactly 1 is back at second 0. Places below 0 work as well: -0.25 becomes 0.75 in a
    // loop.
    const double share = _loop ? place - std::floor(place) : std::clamp(place, 0.0, 1.0);
    return static_cast<float>(share * _length);
}

Vector4 AnimationClip::Sample(size_t track, float seconds) const {
    const Motion& motion = _motions[track];
    const Key* key = motion.Keys.data();
    const Key* const last = key + motion.Keys.size() - 1;
    while (key != last && key[1].Time <= seconds) ++key;
    // Before the first key and after the last, the nearest key's value holds. Switches don't mix:
    // they keep their value until the next key's time has come.
    if (key == last || seconds <= key->Time || motion.Kind == TrackKind::Switch) return key->Value;

    const float share = Evaluate(motion.Ease, (seconds - key->Time) / (key[1].Time - key->Time));
    if (motion.Kind == TrackKind::Rotation) return Turned(key->Value, key->Turn, share);
    return key->Value + (key[1].Value - key->Value) * share;
}

void AnimationClip::FindEvents(double from, double to, bool withFirst, std::vector<int>& found) const {
    if (_events.empty()) return;
    const bool isForwards = to >= from;
    const auto visit = [&](double pass, int event) {
        const double place = pass + static_cast<double>(_events[event].At) / _length;
        // The end counts and the beginning doesn't, so that steps which follow on each other
        // report an event once. In a loop of 2 seconds, an event at 0.5 has the places 0.25, 1.25
        // and so on; going from 0.9 to 1.3 passes only the second.
        const bool isPassed = isForwards ? place > from && place <= to : place < from && place >= to;
        if (isPassed || (withFirst && place == from)) found.push_back(event);
    };
    const int count = static_cast<int>(_events.size());
    if (isForwards) {
        const double last = _loop ? std::floor(to) : 0;
        for (double pass = _loop ? std::floor(from) : 0; pass <= last; ++pass) {
            for (int event = 0; event < count; ++event) visit(pass, event);
        }
    } else {
        // One pass lower than forwards at whole numbers: going back from 2 begins in pass 1. An
        // event at the very end of pass 0 has place 1 and is still met when `to` is 1.
        const double last = _loop ? std::ceil(to) - 1 : 0;
        for (double pass = _loop ? std::ceil(from) - 1 : 0; pass >= last; --pass) {
            for (int event = count - 1; event >= 0; --event) visit(pass, event);
        }
    }
}

// The record belongs to the clip, so all who play it share the one report.
bool AnimationClip::IsFirstMiss(int event) const {
    const bool isFirst = !_missed[event];
    _missed[event] = true;
    return isFirst;
}

}  // namespace engine

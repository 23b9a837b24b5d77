/*
 * Brings clip tracks to scene objects in stages that share slot numbers. PoseLayout gives each
 * pair of node and property a slot, Pose mixes weighted samples per slot, and PoseTargets finds
 * what a slot leads to and reads or writes it. Whatever its type, a value travels as a Vector4.
 * After the layout has grown, Find must run before Write is used with the new slots, because
 * targets are indexed by slot.
 */
#include "engine/animation/Pose.h"

#include "engine/animation/Avatar.h"
#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

REGISTER_TYPE(Avatar);

namespace {

Vector4 Pack(Vector3 v) { return {v.X, v.Y, v.Z, 0}; }
Vector4 Pack(const Quaternion& q) { return {q.X, q.Y, q.Z, q.W}; }
Quaternion Unpack(const Vector4& v) { return {v.X, v.Y, v.Z, v.W}; }
// Switches are mixed like numbers, so one is on from half the weight upwards.
bool IsOn(const Vector4& value) { return value.X >= 0.5f; }

bool IsSame(Vector3 a, Vector3 b) { return a.X == b.X && a.Y == b.Y && a.Z == b.Z; }
bool IsSame(const Quaternion& a, const Quaternion& b) { return a.X == b.X && a.Y == b.Y && a.Z == b.Z && a.W == b.W; }

/// Members are bools or rows of floats; clips with others aren't loaded.
Vector4 ReadMember(Object& owner, const Property& member) {
    if (member.Type->Kind == ValueKind::Bool) {
        bool isOn = false;
        member.Get(owner, &isOn);
        return {isOn ? 1.0f : 0.0f, 0, 0, 0};
    }
    Vector4 value;
    member.Get(owner, &value);
    return value;
}

void WriteMember(Object& owner, const Property& member, const Vector4& value) {
    const bool isOn = IsOn(value);
    // Set reads through an untyped pointer, so a bool member must get the address of a real bool
    // and not of the vector.
    member.Set(owner, member.Type->Kind == ValueKind::Bool ? static_cast<const void*>(&isOn) : &value);
}

}  // namespace

// The result has one entry per track, in track order. In a layout of 9 slots, a clip whose first
// track is known as slot 4 and whose second is new gets 4 and 9.
std::vector<uint16_t> PoseLayout::Add(const AnimationClip& clip) {
    std::vector<uint16_t> slots;
    for (size_t i = 0; i < clip.Tracks().size(); ++i) {
        const ClipTrack& track = clip.Tracks()[i];
        const AnimatorId node(track.Node);
        auto slot = std::ranges::find_if(
            _slots, [&](const Slot& known) { return known.Node == node && known.Property == track.Property; });
        // The iterator is taken from insert because growing the vector makes the old one invalid.
        // Existing slots never move, so numbers given to earlier clips stay right.
        if (slot == _slots.end()) slot = _slots.insert(slot, {node, track.Property, clip.KindOf(i)});
        slots.push_back(static_cast<uint16_t>(slot - _slots.begin()));
    }
    return slots;
}

Vector4 Pose::Mix(TrackKind kind, const Vector4& from, const Vector4& to, float share) {
    if (kind != TrackKind::Rotation) return from + (to - from) * share;
    const float likeness = from.X * to.X + from.Y * to.Y + from.Z * to.Z + from.W * to.W;
    // A quaternion and its negative are the same rotation. With a negative dot product the second
    // is flipped, which takes the shorter way: halfway from W = 1 to W = -1 gives W = 1 instead of
    // a sum of zero.
    const Vector4 mixed = from * (1 - share) + to * (likeness < 0 ? -share : share);
    const float length = std::sqrt(mixed.X * mixed.X + mixed.Y * mixed.Y + mixed.Z * mixed.Z + mixed.W * mixed.W);
    // The weighted sum is shorter than 1 between different rotations, so it is brought back to
    // unit length; a zero sum can't be and yields the start.
    return length > 0 ? mixed * (1 / length) : from;
}

void Pose::Clear(size_t slots) {
    _values.resize(slots);
    // Only the weights are reset. Old values stay in place, so a value means nothing until
    // something was added to its slot.
    _weights.assign(slots, 0);
}

void Pose::Add(size_t slot, TrackKind kind, const Vector4& value, float weight) {
    float& known = _weights[slot];
    // A running mean: 10 and 20 with weight 1 each give 15, then 30 with weight 2 has the share 2
    // / 4 and gives 22.5, the same as (10 + 20 + 60) / 4. The first value replaces whatever an
    // earlier pose left.
    _values[slot] = known > 0 ? Mix(kind, _values[slot], value, weight / (known + weight)) : value;
    known += weight;
}

// The slots must be those that the layout returned for this very clip, since they are matched to
// its tracks by index.
void Pose::Add(const AnimationClip& clip, std::span<const uint16_t> slots, float seconds, float weight) {
    for (size_t track = 0; track < slots.size(); ++track) {
        Add(slots[track], clip.KindOf(track), clip.Sample(track, seconds), weight);
    }
}

void PoseTargets::Find(SceneObject& root, const PoseLayout& layout, const Avatar* avatar) {
    Ref<SceneObject> node;
    AnimatorId nameOfNode;
    // The number of targets is the next slot to look up, so a call without new slots costs
    // nothing. Slots already done aren't searched again, even if the node was missing or another
    // avatar is given; that takes a Clear first.
    while (_targets.size() < layout.Slots().size()) {
        const PoseLayout::Slot& slot = layout.Slots()[_targets.size()];
        // An empty node name means the root itself.
        if (slot.Node.IsEmpty()) {
            node = Ref<SceneObject>(root);
        } else if (!node || slot.Node != nameOfNode) {
            const std::string_view name = avatar ? avatar->NodeFor(slot.Node.Name()) : slot.Node.Name();
            // Inactive nodes count as well, since a clip may be what switches them on.
            node = root.FindBelow(name, Inactive::Include);
        }
        nameOfNode = slot.Node;
        // A missing node still gets an empty target, otherwise all later slots would lead to the
        // wrong place.
        _targets.push_back(node ? FindTarget(*node, slot) : Target());
    }
}

PoseTargets::Target PoseTargets::FindTarget(SceneObject& node, const PoseLayout::Slot& slot) {
    Target target{.Leads = Kind::None, .Node = Ref<SceneObject>(node), .Owner = {}, .Member = nullptr, .Default = {}};
    if (slot.Property == "LocalRotation") {
        target.Leads = Kind::Rotation;
    } else if (slot.Property == "LocalPosition") {
        target.Leads = Kind::Position;
    } else if (slot.Property == "LocalScale") {
        target.Leads = Kind::Scale;
    } else if (slot.Property == "Active") {
        target.Leads = Kind::Active;
    } else {
        // A member is written as type and property: "Light.Range" would look for a component of
        // type Light and its property Range.
        const size_t dot = slot.Property.find('.');
        const RegisteredType* type = TypeRegistry::Find(std::string_view(slot.Property).substr(0, dot));
        for (const Ptr<Component>& component : node.Components()) {
            const Component& candidate = *component;
            // A component of a derived type will do, and the first that fits is taken. If none
            // does, the target leads nowhere and Write skips it.
            if (candidate.IsDoomed() || !TypeRegistry::IsDerived(typeid(candidate), *type->Type)) continue;
            target.Leads = Kind::Member;
            target.Owner = Ref<Component>(component);
            target.Member = TypeRegistry::FindProperty(*component, slot.Property.substr(dot + 1));
            break;
        }
    }
    // Read before this lookup lets anything be written to the slot, so Restore can bring it back.
    target.Default = Read(target);
    return target;
}

// Needs a node, and for a member its owner, that are there: FindTarget calls it right after
// finding them.
Vector4 PoseTargets::Read(const Target& target) {
    switch (target.Leads) {
        case Kind::Position:
            return Pack(target.Node->Transform().LocalPosition());
        case Kind::Rotation:
            return Pack(target.Node->Transform().LocalRotation());
        case Kind::Scale:
            return Pack(target.Node->Transform().LocalScale());
        case Kind::Active:
            return {target.Node->IsActiveSelf() ? 1.0f : 0.0f, 0, 0, 0};
        case Kind::Member:
            return ReadMember(*target.Owner, *target.Member);
        case Kind::None:
            break;
    }
    return {};
}

/// Writes only what differs: physics and drawing look again at everything that was moved. The present value counts and
/// not the one written last, since others may have changed it.
void PoseTargets::Write(size_t slot, const Vector4& value) {
    const Target& target = _targets[slot];
    const SceneObject* node = target.Node.Get();
    // The node was never found or has been destroyed since.
    if (!node) return;
    Transform& place = node->Transform();
    switch (target.Leads) {
        case Kind::Position:
            if (!IsSame(place.LocalPosition(), value.XYZ())) place.SetLocalPosition(value.XYZ());
            break;
        case Kind::Rotation:
            if (!IsSame(place.LocalRotation(), Unpack(value))) place.SetLocalRotation(Unpack(value));
            break;
        case Kind::Scale:
            if (!IsSame(place.LocalScale(), value.XYZ())) place.SetLocalScale(value.XYZ());
            break;
        case Kind::Active:
            Ref<SceneObject>(target.Node)->SetActive(IsOn(value));  // a copy: callbacks may look for nodes anew
            break;
        case Kind::Member:
            // The component can be gone while its node still stands, so it is checked on its own.
            if (const Ref<Component> owner = target.Owner; owner && ReadMember(*owner, *target.Member) != value) {
                WriteMember(*owner, *target.Member, value);
            }
            break;
        case Kind::None:
            break;
    }
}

void PoseTargets::Restore() {
    // Goes through Write, so what already has its remembered value isn't touched and lost nodes
    // are passed over. The targets stay usable.
    for (size_t slot = 0; slot < _targets.size(); ++slot) Write(slot, Default(slot));
}

bool PoseTargets::IsBelow(size_t slot, const SceneObject& node) const {
    const SceneObject* own = _targets[slot].Node.Get();
    // False for a slot without a living node.
    return own && own->IsBelow(node);
}

}  // namespace engine

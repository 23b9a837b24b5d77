#pragma once

#include "engine/animation/AnimationClip.h"

namespace engine {

class Avatar;
class Component;
class SceneObject;
struct Property;

/// Everything that a group of clips animates: each property of each node once, with a slot of its own. Only grows.
class PoseLayout {
public:
    struct Slot {
        AnimatorId Node;
        std::string Property;
        TrackKind Kind;
    };

    /// The slots of the clip's tracks.
    std::vector<uint16_t> Add(const AnimationClip& clip);
    const std::vector<Slot>& Slots() const { return _slots; }

private:
    std::vector<Slot> _slots;
};

/// Values for the slots of a layout, each the mean of what was added. A slot's weight tells how much of it was.
class Pose {
public:
    void Clear(size_t slots);
    void Add(const AnimationClip& clip, std::span<const uint16_t> slots, float seconds, float weight);
    void Add(size_t slot, TrackKind kind, const Vector4& value, float weight);

    size_t Size() const { return _values.size(); }
    const Vector4& Value(size_t slot) const { return _values[slot]; }
    float Weight(size_t slot) const { return _weights[slot]; }

    static Vector4 Mix(TrackKind kind, const Vector4& from, const Vector4& to, float share);

private:
    std::vector<Vector4> _values;
    std::vector<float> _weights;
};

/// Where the slots of a layout lead below one object. Nodes are found by name, depth first; what isn't there, or is
/// being destroyed, is left out.
class PoseTargets {
public:
    /// Looks up the slots that were added to the layout since the last call, and remembers their present values.
    void Find(SceneObject& root, const PoseLayout& layout, const Avatar* avatar);
    /// Gives everything its remembered value back.
    void Restore();
    void Clear() { _targets.clear(); }

    size_t Count() const { return _targets.size(); }
    const Vector4& Default(size_t slot) const { return _targets[slot].Default; }
    void Write(size_t slot, const Vector4& value);
    /// Whether the slot's node is the one named, or stands below it.
    bool IsBelow(size_t slot, const SceneObject& node) const;

private:
    enum class Kind : uint8_t { None, Position, Rotation, Scale, Active, Member };
    struct Target {
        Kind Leads = Kind::None;
        Ref<SceneObject> Node;
        Ref<Component> Owner;  // of a member
        const Property* Member = nullptr;
        Vector4 Default;
    };
    static Target FindTarget(SceneObject& node, const PoseLayout::Slot& slot);
    static Vector4 Read(const Target& target);

    std::vector<Target> _targets;
};

}  // namespace engine

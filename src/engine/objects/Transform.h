#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace engine {

enum class Space { Self, World };

struct WorldPose {
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale = Vector3::One;
};

/// Somebody who must take over a new pose before looking at the world again: colliders.
class PoseWatch {
public:
    /// Called by whatever moves the object, at least once between two readings of its pose. Only takes a note.
    virtual void OnMoved() = 0;

protected:
    ~PoseWatch() = default;

private:
    friend class Transform;
    PoseWatch* _next = nullptr;
};

/// Where an object is, in the world and in its parent. World values are right at once after any write to the object or
/// an ancestor. Euler angles: roll about z, then pitch about x, then yaw about y. Values that aren't finite are refused
/// with an error line and change nothing.
class Transform : public Component {
public:
    Vector3 Position() const { return LocalToWorld().Point(Vector3::Zero); }
    void SetPosition(Vector3 position);
    Vector3 LocalPosition() const { return CurrentLocalPosition(); }
    void SetLocalPosition(Vector3 position);

    Quaternion Rotation() const;
    void SetRotation(Quaternion rotation);
    Quaternion LocalRotation() const { return _localRotation; }
    void SetLocalRotation(Quaternion rotation);
    /// Each angle in [0, 360).
    Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
    void SetEulerAngles(Vector3 degrees) { SetRotation(Euler(degrees)); }
    Vector3 LocalEulerAngles() const { return _localRotation.EulerAngles(); }
    void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Euler(degrees)); }

    Vector3 LocalScale() const { return _localScale; }
    void SetLocalScale(Vector3 scale);
    Vector3 WorldScale() const;

    Vector3 Forward() const { return Rotation() * Vector3::Forward; }
    Vector3 Right() const { return Rotation() * Vector3::Right; }
    Vector3 Up() const { return Rotation() * Vector3::Up; }

    const Matrix4& LocalToWorld() const;
    /// Leads to the parent's coordinates.
    Matrix4 LocalMatrix() const { return Matrix4::From(CurrentLocalPosition(), _localRotation, _localScale); }
    Matrix4 WorldToLocal() const { return LocalToWorld().Inverse(); }
    Vector3 ToWorldPoint(Vector3 local) const { return LocalToWorld().Point(local); }
    Vector3 ToLocalPoint(Vector3 world) const { return WorldToLocal().Point(world); }
    Vector3 ToWorldDirection(Vector3 local) const { return Rotation() * local; }
    Vector3 ToLocalDirection(Vector3 world) const { return Rotation().Inverse() * world; }

    void Rotate(Vector3 degrees, Space space = Space::Self);
    /// A point at the own position keeps the rotation.
    void LookAt(Vector3 point, Vector3 up = Vector3::Up);

    /// Grows whenever the pose in the world may have changed: physics, drawing and the like compare it with what they
    /// saw.
    uint32_t Version() const { return _version; }
    void AddWatch(PoseWatch& watch);
    void RemoveWatch(PoseWatch& watch);

    /// Pose before the object gets another parent, and the way back to it.
    WorldPose KeepPose() const;
    void RestorePose(const WorldPose& pose);

    /// The object has another parent; children were put into another order.
    virtual void ParentChanged();
    virtual void ChildOrderChanged() {}
    /// A component was added to the object, taken off it, or switched on or off; also while the object is inactive.
    virtual void ComponentChanged(Component& component) {}
    /// Takes the place of the object's former transform, with its pose.
    void Replace(const Transform& former);
    /// Grows whenever an object anywhere gets another parent, so that what was found above an object can be kept.
    static uint32_t HierarchyVersion() { return _hierarchyVersion; }
    static void MarkHierarchyChanged() { ++_hierarchyVersion; }

    DECLARE_REFLECTION(Transform)

protected:
    /// Interface elements work theirs out from anchors and their parent's rectangle.
    virtual Vector3 CurrentLocalPosition() const { return _localPosition; }
    virtual void WriteLocalPosition(Vector3 position) { _localPosition = position; }
    /// World values of this object and all below it are out of date.
    void MarkMoved();
    /// The pose of this very object was written, and not only that of an ancestor.
    virtual void OnMoved() {}
    Transform* ParentTransform() const;

    Vector3 _localPosition;
    Quaternion _localRotation;
    Vector3 _localScale = Vector3::One;

private:
    void OnLoaded() override { MarkMoved(); }
    void MarkStale();

    inline static uint32_t _hierarchyVersion = 1;
    mutable Matrix4 _localToWorld;
    mutable bool _isStale = true;
    uint32_t _version = 0;
    PoseWatch* _firstWatch = nullptr;
};

}  // namespace engine

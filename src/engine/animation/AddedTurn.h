/*
 * Turns a target by angles counted from zero. Read keeps the rotation at the start, and Write adds
 * the current angles to that one, not to the last written: {0, 30, 0} and then {0, 45, 0} leave it
 * 45 degrees from the start, not 75.
 */
#pragma once

#include "engine/animation/TweenMotion.h"
#include "engine/objects/Transform.h"

namespace engine::detail {

enum class TurnAxes { World, Own };

/// Adds angles to the rotation that the target has at the start.
class AddedTurn : public ValueMotion<Vector3> {
public:
    AddedTurn(Transform& target, Vector3 angles, TurnAxes axes) : ValueMotion(angles), _target(target), _axes(axes) {}
    bool IsAlive() const override { return static_cast<bool>(_target); }

protected:
    Vector3 Read() override {
        _base = Rotation();
        return {};
    }
    void Write(const Vector3& angles) override {
        if (!_base) _base = Rotation();
        if (_axes == TurnAxes::World) {
            // Multiplied from the left, the turn goes about the world's axes; from the right,
            // below, about the target's own.
            _target->SetRotation(Euler(angles) * *_base);
        } else {
            _target->SetLocalRotation(*_base * Euler(angles));
        }
    }

private:
    Quaternion Rotation() const { return _axes == TurnAxes::World ? _target->Rotation() : _target->LocalRotation(); }

    Ref<Transform> _target;
    TurnAxes _axes;
    std::optional<Quaternion> _base;
};

}  // namespace engine::detail

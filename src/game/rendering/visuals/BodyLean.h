#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace game {

/// On the figure of whoever walks: gives it weight. It leans into each start and turn, and back as it stops.
class BodyLean final : public Component {
public:
    void OnEnable() override;
    void OnLateUpdate() override;

private:
    float _lean = 2.2f;   // degrees for each m/s of change
    float _maxLean = 13;  // degrees
    float _follow = 7;    // how soon it is used to a new speed, in shares a second

    Vector3 _lastPosition;
    Vector3 _usedTo;  // the velocity that needs no lean any more
    Vector3 _tilt;

public:
    REFLECT(BodyLean, AS(_lean, "Lean"), AS(_maxLean, "MaxLean"), AS(_follow, "Follow"))
};

}  // namespace game

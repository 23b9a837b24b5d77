#pragma once

#include "game/rendering/cameras/CameraContainer.h"

namespace game {

/// Keeps its object turned as the camera is: labels and icons in the world.
class CameraFocuser final : public Component {
public:
    void Construct(CameraContainer cameraContainer) { _cameraContainer = std::move(cameraContainer); }

    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override { _tracking.Stop(); }

private:
    Routine Track();

    bool _isReversed = true;       // what stands on it looks backwards
    bool _usePhysicsMode = false;  // for brains that move their camera late in the frame
    CameraContainer _cameraContainer;
    RoutineHandle _tracking;

public:
    REFLECT(CameraFocuser, _isReversed, _usePhysicsMode)
};

}  // namespace game

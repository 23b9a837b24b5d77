#pragma once

namespace game {

class CameraController;

/// The cameras of a scene: the one that the player looks through, with its brain, and the rigs that it flies between.
struct CameraContainer {
    Ref<::engine::CameraBrain> CameraBrain;
    Ref<CameraController> FollowingCamera;
    Ref<CameraController> AttackCamera;
    Ref<CameraController> TutorialObserveCamera;
    Ref<CameraController> TurretChoiceCamera;
    DECLARE_REFLECTION(CameraContainer)
};

class CameraInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(CameraInstaller)

private:
    CameraContainer _cameraContainer;
};

}  // namespace game

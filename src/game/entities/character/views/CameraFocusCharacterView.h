#pragma once

#include "engine/cameras/VirtualCamera.h"
#include "game/entities/character/CharacterEvents.h"
#include "game/entities/character/model/CharacterView.h"
#include "game/rendering/cameras/CameraContainer.h"

namespace game {

class CameraFocusPoint;
class IEnemyRegistry;

/// Leads the camera: the point that it follows keeps close to the hero, a little ahead of her. In a fight it leans
/// towards the enemies, in a focus zone towards what is to be seen there, and while she pushes against something it
/// stretches that way. It moves as one would expect of a calm operator: at an even pace whatever the frame rate,
/// without a jerk when she turns or enters a zone, and at once only when she is placed somewhere else.
///
/// It also tells what the joystick's directions mean on the ground as the camera sees it.
class CameraFocusCharacterView final : public CharacterView {
public:
    /// In a scene without cameras of its own nothing follows her.
    void Construct(Optional<CameraContainer> cameraContainer, Optional<IEnemyRegistry> enemies);

    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void OnLateUpdate() override;
    void FillUnset() override;
    DECLARE_REFLECTION(CameraFocusCharacterView)

private:
    void OnMove();
    void OnStand();
    void OnRotateTo(Vector3 direction, float pressForce);
    void OnPlayerInputOver() { _push = Vector3::Zero; }
    void OnPlaced() { _isPlaced = false; }
    void HandleRestore();
    void OnEnteredZone(const CharacterEvents::OnEnteredInCameraFocusZone& event) { _zones.push_back(event.Zone); }
    void OnExitZone(const CharacterEvents::OnExitCameraFocusZone& event);

    /// From the hero to where the camera should look.
    Vector3 WantedOffset();
    Ref<Transform> ZoneTarget();
    /// None without a fight.
    std::optional<Vector3> TowardsEnemies() const;
    void CutTo(Vector3 target);

    Ref<RigidBody> _characterRb;
    float _leadDistance = 1.2f;
    float _obstacleStretchDistance = 1.5f;
    float _offsetPace = 3;  // 1/s
    float _stuckVelocityThreshold = 0.5f;

    CameraContainer _cameraContainer;
    Ref<IEnemyRegistry> _enemies;
    Ref<CameraFocusPoint> _cameraFocusPoint;
    std::vector<Ref<CameraFocusTrigger>> _zones;  // in the order of entering: the last one counts
    Vector3 _push;                                // of the joystick: direction times strength
    Vector3 _offset;
    Vector3 _lastTarget;
    float _speed = 0;         // towards which
    float _presentSpeed = 0;  // glides, so that a stop doesn't jerk the picture
    bool _isFollowing = false;
    bool _isPlaced = false;
};

}  // namespace game

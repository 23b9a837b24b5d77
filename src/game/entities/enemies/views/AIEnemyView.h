#pragma once

#include "game/core/Ticks.h"
#include "game/entities/enemies/model/GeneralEnemyView.h"
#include "game/entities/enemies/views/CrowdDetour.h"

namespace game {

/// Finds the way to where states send the enemy, and walks it. Each one is a little faster or slower than the others of
/// its kind. Hits and slows brake it.
class AIEnemyView final : public GeneralEnemyView {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    REFLECT(AIEnemyView)

private:
    void OnInit();
    void OnDead();
    void OnMoveTo(Vector3 place);
    void OnStartDynamicMove();
    void OnAwaitPositionSet();
    void OnSetAt(Vector3 place, Vector3 direction);
    void HandleTick(const TickData& tick);

    void Walk(bool followsTarget);
    void Stand();
    void ChooseSpeed();
    void SetDamageCoef(float coef);
    void SetSlowCoef(float coef);
    void ChangeMaxSpeed();
    float MaxSpeed() const { return _baseMaxSpeed * _damageSpeedCoef * _slowSpeedCoef; }

    bool IsTargetReached();
    bool IsWaypointReached();
    bool IsPathfindingActive();
    Vector3 Velocity() { return _actualVelocity; }

    Ref<PathAgent> _pathAI;
    Ref<AvoidanceAgent> _avoidance;
    IMessagingService* _messagingService = nullptr;
    Tween _maxSpeedTweenChange;
    bool _isDynamicMoveActive = false;
    Vector3 _lastDynamicDestination;
    CrowdDetour _detour;
    Vector3 _lastPosition;
    Vector3 _actualVelocity;
    float _baseMaxSpeed = 0;
    float _damageSpeedCoef = 1;
    float _slowSpeedCoef = 1;
};

}  // namespace game

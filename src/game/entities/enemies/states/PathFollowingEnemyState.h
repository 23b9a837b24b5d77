#pragma once

#include "game/entities/enemies/spawning/PathController.h"
#include "game/entities/enemies/states/BaseEnemyState.h"

namespace game {

/// Walks the scene's paths, one after the other, and looks around for somebody or something to attack. At their end, or
/// where there are none, it goes for the hero.
class PathFollowingEnemyState final : public BaseEnemyState {
public:
    PathFollowingEnemyState(BaseEnemyModel& model, IStateSwitcher<EnemyState>& switcher,
                            Ref<PathController> pathController, Ref<PlayerCharacterController> player)
        : BaseEnemyState(model, switcher), _pathController(std::move(pathController)), _player(std::move(player)) {}

    void Enter() override;
    void LogicUpdate() override;
    void LateUpdate() override;

private:
    /// To the path's next point for this walker. False, with an error line, for a broken path.
    bool Start(const SharedPath& path, std::string_view problem);
    void ContinuePath();
    void CompletePath();
    void ChaseAtOnce();
    void IdleFallback();
    void Chase();
    Vector3 Position() const;
    std::string Name() const;

    Ref<PathController> _pathController;
    Ref<PlayerCharacterController> _player;
    SharedPath _currentPath;
    std::vector<SharedPath> _finished;  // in this stay
    int _pointIndex = 0;
    bool _stuckCheckReady = false;
    bool _isPathComplete = false;
    bool _isChasingPlayer = false;
    float _completeTime = 0;
    Vector3 _lastChaseDestination;
};

}  // namespace game

#pragma once

#include "game/entities/enemies/model/GeneralEnemyView.h"

namespace game {

class CharacterColliderResolver;
class IEntityCombatConfig;
class ObstacleColliderResolver;

/// Looks for characters and obstacles when states ask for it, and watches whoever the enemy hunts. It sees as far as
/// characters do, and not through walls.
class OverlapEnemyView final : public GeneralEnemyView {
public:
    void Construct(CharacterColliderResolver& characterColliderResolver, IEntityCombatConfig& entityCombatConfig,
                   Optional<ObstacleColliderResolver> obstacleColliderResolver);

    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(OverlapEnemyView)

private:
    void OnCharacterOverlap();
    void OnCharacterWaveOverlap();
    void OnObstacleOverlap();
    void OnNearFenceOverlap();

    std::span<const Ref<Collider>> Search(Vector3 center, float radius, LayerMask layers);
    /// All rules about whom it is after: the nearest one that isn't hunted by too many, unless its kind wants another.
    Ref<IDamageableCharacter> FindWanted(bool mustBeSeen);
    bool IsPathToCharacterFree(Vector3 place) const;
    bool IsInSight(Vector3 place) const;
    Vector3 Position() const;

    bool _isCheckDelay = true;
    float _enemyCheckDelay = 0.2f;
    std::array<Ref<Collider>, 32> _found;  // by the last search
    Throttle _characterChecks;
    Throttle _obstacleChecks;
    CharacterColliderResolver* _characterColliderResolver = nullptr;
    IEntityCombatConfig* _entityCombatConfig = nullptr;
    Ref<ObstacleColliderResolver> _obstacleColliderResolver;
};

/// Says where shooters aim.
class AimTargetEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    REFLECT(AimTargetEnemyView)
};

}  // namespace game

#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

class EnemyOverlapHandler;
class IEntityCombatConfig;
class LootableColliderResolver;
class PlayerLootOverlapHandler;
class SquadLootOverlapHandler;

/// Finds whom to fight and what to break. It looks when a state of the character asks, but no more often than its
/// delays allow.
class OverlapCharacterView : public CharacterView {
public:
    OverlapCharacterView();
    ~OverlapCharacterView() override;
    void Construct(Ref<PlayerCharacterController> player, IEntityCombatConfig& entityCombatConfig,
                   Optional<LootableColliderResolver> lootables, Optional<EnemyColliderResolver> enemies);

    void SetOverlapActive(bool isActive) { _isOverlapActive = isActive; }
    bool IsCanOverlap() const { return _isOverlapActive; }
    /// Without waiting for the next regular look.
    void ForceEnemyCheck();

    /// Squad units call it; the hero's stays 0.
    void CalculatePlayerDistance();
    float DistanceToPlayer = 0;

    // For the handlers
    const Ref<PlayerCharacterController>& Hero() const { return _player; }
    float AttackRadius() const;
    Vector3 OverlapPosition() const;
    float LootCheckDelay() const { return _lootCheckDelay; }
    float EnemyCheckDelay() const { return _enemyCheckDelay; }

    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

    DECLARE_REFLECTION(OverlapCharacterView)

private:
    void FindThingsToBreak();

    float _lootCheckDelay = 0.2f;
    float _enemyCheckDelay = 0.2f;

    Ref<PlayerCharacterController> _player;
    IEntityCombatConfig* _entityCombatConfig = nullptr;
    Ref<LootableColliderResolver> _lootables;
    Ref<EnemyColliderResolver> _enemies;
    Ptr<PlayerLootOverlapHandler> _lootHandler;
    Ptr<SquadLootOverlapHandler> _squadLootHandler;
    Ptr<EnemyOverlapHandler> _enemyHandler;
    double _lastPlayerCheck = -1;
    bool _isOverlapActive = true;
};

}  // namespace game

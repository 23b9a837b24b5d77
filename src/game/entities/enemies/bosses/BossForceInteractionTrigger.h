#pragma once

#include "game/core/InputEvents.h"

namespace game {

class DefaultEnemyController;
class EnemyGroupSpawner;
enum class PlayerMonologType;

/// Before a boss that she can't fight yet: he strikes the ground, and she is thrown back.
class BossForceInteractionTrigger final : public Component {
public:
    void Construct(Ref<PlayerCharacterController> player) { _player = std::move(player); }

    void SetBoss(Ref<DefaultEnemyController> boss) { _boss = std::move(boss); }
    /// For one who stood there before it was switched on.
    void TryEnter();
    void DisableMonologInteraction() { _isWithMonologue = false; }
    void Complete();

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void FillUnset() override;
    DECLARE_REFLECTION(BossForceInteractionTrigger)

private:
    void ThrowBack();

    Ref<EnemyGroupSpawner> _spawner;
    Ref<PlayerInteractionTrigger> _interactionTrigger;
    bool _isWithMonologue = false;
    PlayerMonologType _playMonologueType{};  // that she needs more power
    Ref<PlayerCharacterController> _player;
    Ref<DefaultEnemyController> _boss;
    HeroControl _control{"a boss"};
    TimerHandle _end;
    Subscriptions _visits;
};

}  // namespace game

#pragma once

#include "game/core/StateMachine.h"
#include "game/entities/enemies/BossZonesSaveData.h"

namespace game {

class BossForceInteractionTrigger;
class CutsceneOnTrigger;
class EnemyGroupSpawner;
class InformTriggerObjectController;

/// What the states of a boss's place work with.
struct BossZoneParts {
    Ref<CutsceneOnTrigger> CutsceneTrigger;  // none: the place needs no discovery
    Ref<InformTriggerObjectController> NotReadyInfoTrigger;
    Ref<InformTriggerObjectController> StartFightInfoTrigger;
    Ref<BossForceInteractionTrigger> ForceInteractionTrigger;
    Ref<EnemyGroupSpawner> Group;
    Ref<Transform> Place;
    int TargetPower = 0;
    Ref<PlayerCharacterController> Hero;
    Ref<SquadService> Squad;
    Ref<SoundHandler> Sounds;
    Ref<ITotalPowerProvider> TotalPower;  // without it the power is 0
};

/// Leads the player to a boss: she finds him, is too weak, comes back strong enough, fights, and he is gone for good.
class BossZoneStateMachine final : public Object {
public:
    explicit BossZoneStateMachine(BossZoneParts parts);

    /// Before the old state is left.
    Event<BossZoneState> OnStateStart;

    void SetState(BossZoneState state);
    BossZoneState State() const { return _stateMachine.CurrentType(); }
    void Stop() { _stateMachine.Stop(); }

    const BossZoneParts Parts;

private:
    StateMachine<BaseState, BossZoneState> _stateMachine;
};

}  // namespace game

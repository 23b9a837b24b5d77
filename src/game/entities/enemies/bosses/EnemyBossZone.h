#pragma once

#include "game/entities/enemies/bosses/BossZoneStates.h"

namespace game {

class EnemyGroupSpawner;
class IBossZoneSaveHandler;

/// The place of a boss. The fight goes on where it was in later visits; a beaten boss never returns.
class EnemyBossZone final : public Component {
public:
    struct Services : Dependencies {
        Ref<PlayerCharacterController> Hero;
        Ref<SquadService> Squad;
        Optional<SoundHandler> Sounds;
        Optional<ITotalPowerProvider> TotalPower;
        IBossZoneSaveHandler& Saves;
    };
    void Construct(Services services);

    /// With the zone's number, once it is stored.
    Event<int, BossZoneState> OnStateChanged;

    int ID() const { return _id; }
    /// None for one that is done.
    const Ptr<BossZoneStateMachine>& StateMachine() const { return _stateMachine; }

    void OnWake() override;
    /// The scene has its own music by then, and a fight that goes on can change it.
    void OnStart() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(EnemyBossZone)

private:
    /// Both show the same boss, and the first one how much power he asks for.
    void WritePlates();
    void PrepareSpawner();

    int _id = 0;  // stands in saves, also in the name of its group
    Ref<EnemyGroupSpawner> _spawner;
    bool _cutsceneOnUndiscover = true;
    int _targetPower = 250;
    BossZoneParts _parts;
    IBossZoneSaveHandler* _saves = nullptr;
    Ptr<BossZoneStateMachine> _stateMachine;
};

}  // namespace game

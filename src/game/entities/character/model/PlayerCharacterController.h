#pragma once

#include "game/entities/character/CharacterEvents.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/squad/units/SquadUnitPointManager.h"

namespace game {

class IToolX2BoostService;

/// The hero.
class PlayerCharacterController final : public BaseCharacterController {
public:
    void Construct(ArmorDamageResolver& armorDamageResolver, IMessagingService& messagingService,
                   Optional<PerksBonusProvider> perksBonusProvider, Optional<HapticController> hapticController,
                   Optional<IToolX2BoostService> toolX2Boost);

    /// She was put at her checkpoint.
    Event<> OnCheckpointPositionSet;

    // Steering: once for each fixed step while the joystick is held, and at once when it is to start her.
    void CharacterInput(Vector3 direction, float pressForce) { model.CallPlayerInputEvent(direction, pressForce); }
    void CharacterInputOver() { model.CallPlayerInputOverEvent(); }
    void ForceStopMotion() override { model.CallPlayerInputOverEvent(); }

    /// From then on she begins there, and comes back there, instead of at the level's checkpoint.
    void SaveRaidPosition(Vector3 position, Quaternion rotation);
    /// Whoever falls in that area gets up there, instead of at the level's checkpoint.
    void AddPlaceToGetUp(const Bounds& area, Vector3 place) { _placesToGetUp.push_back({area, place}); }
    void SetCheckpointPosition() override;
    void Respawn() override;

    /// None: she has no gun.
    void SetWeapon(Ptr<WeaponData> weaponData);
    bool IsRangeWeaponAvailable() const override { return _currentRangeWeaponData != nullptr; }

    int GetMaxHealth() const override;
    int HpRecoverValue() const override;
    void ApplyDamage(const DamageInfo& info) override;
    void PlayMonologue(PlayerMonologType type) { model.CallMonologue(type); }
    /// Where her crew stands.
    ::game::SquadUnitPointManager& SquadUnitPointManager() { return _squadUnitPointManager; }

    DECLARE_REFLECTION(PlayerCharacterController, BaseCharacterController)

protected:
    void OnControllerEnable() override;
    void OnInit() override;
    void InitWeapons() override;

private:
    struct RaidPlace {
        Vector3 Position;
        Quaternion Rotation;
    };
    struct PlaceToGetUp {
        Bounds Area;
        Vector3 Place;
    };

    void LootableHitAction();
    void LootableCritHitAction();
    void LootableFailHitAction();
    void ChangeOverlapSettings(const CharacterEvents::ChangeOverlapPossibility& action);
    void FollowNewHealth();
    void HandleToolBoostStarted() { model.CallBoostToolStartEvent(); }
    void HandleToolBoostCompleted() { model.CallBoostToolCompleteEvent(); }

    ::game::SquadUnitPointManager _squadUnitPointManager;
    std::optional<RaidPlace> _raidPlace;
    std::vector<PlaceToGetUp> _placesToGetUp;
    Ptr<WeaponData> _currentRangeWeaponData;
    Ref<PerksBonusProvider> _perkProvider;
    Ref<HapticController> _hapticController;
    Ref<IToolX2BoostService> _toolX2Boost;
    bool _isHealthChanging = false;
    mutable bool _isHealthMissingTold = false;
};

}  // namespace game

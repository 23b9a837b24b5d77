/*
 * Adds to the common character controller what only the hero has: perks, haptics, the tool boost,
 * a raid position, places to get up and a range weapon that can be swapped. Construct hands in the
 * services, OnInit marks the model as the hero's, and OnControllerEnable ties model, stat, perk,
 * boost and level events to the handlers here. Changes of maximum health are gathered and applied
 * once at the end of the frame. The weapon data may arrive before the state switcher exists; it is
 * kept until InitWeapons passes it on.
 */
#include "game/entities/character/model/PlayerCharacterController.h"

#include "game/core/LevelEvents.h"
#include "game/device/HapticController.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/ProxyCharacterHandler.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/character/views/OverlapCharacterView.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/weapons/ArmorDamageResolver.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/entities/weapons/RangeWeaponControllers.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/progression/PerksBonusProvider.h"

namespace game {

namespace {

void AskShake(ShakeType type) { EventHolder<CameraEvents::OnShakeAsked>::CallEvent({type}); }

}  // namespace

DEFINE_REFLECTION(PlayerCharacterController, BaseCharacterController, _squadUnitPointManager)
REGISTER_TYPE(PlayerCharacterController);

// The perks, haptics and boost services are optional, so each use of them below checks for null
// first.
void PlayerCharacterController::Construct(ArmorDamageResolver& armorDamageResolver, IMessagingService& messagingService,
                                          Optional<PerksBonusProvider> perksBonusProvider,
                                          Optional<HapticController> hapticController,
                                          Optional<IToolX2BoostService> toolX2Boost) {
    model.SetArmorResolver(armorDamageResolver);
    model.SetMessagingService(messagingService);
    _perkProvider = perksBonusProvider;
    _hapticController = hapticController;
    _toolX2Boost = toolX2Boost;
}

void PlayerCharacterController::OnInit() {
    // Set before the base initialises, so that whatever runs in there already sees the hero's
    // flag; regeneration, for one, chooses its source of healing by it.
    model.IsPlayerCharacter = true;
    BaseCharacterController::OnInit();
    // Published last, so that code reading the static reference finds a hero whose base
    // initialisation is done.
    ProxyCharacterHandler::Initialize(*this);
}

void PlayerCharacterController::OnControllerEnable() {
    using Self = PlayerCharacterController;
    subscriptions.Add(model.OnLootableHitAction, Bind<&Self::LootableHitAction>(this));
    subscriptions.Add(model.OnLootableCritHitAction, Bind<&Self::LootableCritHitAction>(this));
    subscriptions.Add(model.OnLootableFailHitAction, Bind<&Self::LootableFailHitAction>(this));
    subscriptions.Hear<CharacterEvents::ChangeOverlapPossibility>(Bind<&Self::ChangeOverlapSettings>(this));
    subscriptions.Hear<LevelEvents::OnRestart>(Bind<&Self::Respawn>(this));
    if (_perkProvider) {
        subscriptions.Add(_perkProvider->OnPerksReInitialized, Bind<&Self::FollowNewHealth>(this));
    }
    // Without a Health stat there is nothing to follow here; GetMaxHealth then falls back to the
    // configuration.
    if (const Ref<Stat> health = _statsProvider->GetStat(StatID::Health)) {
        subscriptions.Add(health->OnValueChanged, Bind<&Self::FollowNewHealth>(this));
    }
    if (!_toolX2Boost) return;
    subscriptions.Add(_toolX2Boost->OnBoostStarted, Bind<&Self::HandleToolBoostStarted>(this));
    subscriptions.Add(_toolX2Boost->OnBoostCompleted, Bind<&Self::HandleToolBoostCompleted>(this));
    // A boost that began before she was enabled has already sent its start event, so the start is
    // replayed by hand.
    if (_toolX2Boost->IsBoostActive()) HandleToolBoostStarted();
}

void PlayerCharacterController::LootableHitAction() { AskShake(ShakeType::Hit); }
void PlayerCharacterController::LootableCritHitAction() { AskShake(ShakeType::FatalHit); }
void PlayerCharacterController::LootableFailHitAction() { AskShake(ShakeType::FailHit); }

void PlayerCharacterController::ChangeOverlapSettings(const CharacterEvents::ChangeOverlapPossibility& action) {
    OverlapCharacterView()->SetOverlapActive(action.IsOverlapActive);
    SetReceiveDamage(action.IsOverlapActive);  // who can't fight back can't be hurt
}

// Takes the Health stat, or the base value if there is none, and lets the perks modify whichever
// it got. The error is logged once per controller: the exchange runs only when the stat is
// missing, and it sets the flag as it reads it.
int PlayerCharacterController::GetMaxHealth() const {
    const Ref<Stat> stat = _statsProvider->GetStat(StatID::Health);
    if (!stat && !std::exchange(_isHealthMissingTold, true)) {
        Log::Error("[PlayerCharacterController] The hero has no Health stat: she gets the health of the configuration");
    }
    const int health = stat ? stat->TotalIntValue() : BaseCharacterController::GetMaxHealth();
    return _perkProvider ? _perkProvider->ModifyMaxCharacterHPByPerks(health) : health;
}

// The first call in a frame sets the flag and schedules the work; further calls return until it
// has run. So several stat or perk changes lead to one HealToNewHealth, which sees the final
// values.
void PlayerCharacterController::FollowNewHealth() {
    if (std::exchange(_isHealthChanging, true)) return;
    // A thing that takes the place of another one changes it twice.
    const auto follow = [](Ref<PlayerCharacterController> self) -> Task<> {
        co_await At(FramePoint::End);
        // She may be gone by the time the frame ends.
        if (!self) co_return;
        // Cleared before healing, so that a change raised during HealToNewHealth can schedule
        // another round instead of being swallowed.
        self->_isHealthChanging = false;
        self->HealToNewHealth();
    };
    follow(Ref<PlayerCharacterController>(this)).Forget();
}

int PlayerCharacterController::HpRecoverValue() const { return model.CharacterConfig().Attributes.RecoveryValue; }

// The event carries the share of maximum health really lost, read from the model before and after
// the base applied the damage. If health falls from 100 to 70 with a maximum of 120, it sends 30 /
// 120 = 0.25. The lower bound of 1 keeps the division from hitting zero.
void PlayerCharacterController::ApplyDamage(const DamageInfo& info) {
    const int before = model.CurrentHealth;
    BaseCharacterController::ApplyDamage(info);
    if (_hapticController) _hapticController->ImpactCharacterHit();
    const float lost = static_cast<float>(before - model.CurrentHealth);
    EventHolder<CharacterEvents::OnDamaged>::CallEvent({lost / static_cast<float>(std::max(1, GetMaxHealth()))});
}

// Takes effect at once as well as for later returns; a second call replaces the saved place.
void PlayerCharacterController::SaveRaidPosition(Vector3 position, Quaternion rotation) {
    _raidPlace = {position, rotation};
    SetTo(position);
    RotationSet(rotation);
}

void PlayerCharacterController::SetCheckpointPosition() {
    OnCheckpointPositionSet();
    if (!_raidPlace) return BaseCharacterController::SetCheckpointPosition();
    SetTo(_raidPlace->Position);
    RotationSet(_raidPlace->Rotation);
}

// The order matters: the place of the fall is read before anything moves her, then the checkpoint
// or raid position is set, and an area that holds the place of the fall overrides it. Health is
// filled up to the maximum with perks included, and the restore event comes last, when place,
// health and targets are all reset.
void PlayerCharacterController::Respawn() {
    const Vector3 fallenAt = GetPosition();
    BaseCharacterController::Respawn();
    SetCheckpointPosition();
    for (const auto& [area, place] : _placesToGetUp) {
        // There is no break, so where areas overlap the one added last wins. Only the position
        // changes; the rotation stays that of the checkpoint.
        if (area.Contains(fallenAt)) SetTo(place);
    }
    model.InitHealth(GetMaxHealth());
    model.ResetEnemies();
    model.SetLostTarget();
    model.CallOnRestoreEvent();
}

void PlayerCharacterController::InitWeapons() {
    BaseCharacterController::InitWeapons();
    const auto weapon = Cast<RangeWeaponController>(WeaponView()->RangeWeapon());
    if (!weapon) return;
    // Null data is handed over too, so the weapon doesn't keep the data of a gun she no longer
    // has; resetting and activating need real data and are skipped then.
    weapon->SetNewWeaponDataObject(_currentRangeWeaponData);
    if (!_currentRangeWeaponData) return;
    weapon->ResetData();
    weapon->Activate();
}

void PlayerCharacterController::SetWeapon(Ptr<WeaponData> weaponData) {
    _currentRangeWeaponData = std::move(weaponData);
    if (!StateSwitcher()) return;  // she puts it on when she starts
    InitWeapons();
    // Swapping guns in the middle of an attack doesn't enter the state again, so the new weapon
    // gets the enter event from here.
    if (StateSwitcher()->CurrentState() == CharacterState::RangeAttack) model.OnRangeAttackEnter();
}

}  // namespace game

/*
 * Runs one member of the crew: it turns the unit's data, card level, perks and remote factors into
 * health and weapons, and decides which point the unit heads for. The data has to be set before
 * the unit wakes; initialisation then computes the attributes, and InitWeapons hands them to the
 * weapons. A changed card goes through the same steps again. While enabled, the unit answers the
 * model's questions about its target, holding one reserved point near the player until it is
 * released or the unit is disabled. Death is recorded by unit id in the squad service, apart from
 * the body's own state.
 */
#include "game/entities/squad/units/SquadUnitCharacterController.h"

#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/PathAgent.h"
#include "engine/physics/RigidBody.h"
#include "game/config/GameConfig.h"
#include "game/economy/timers/ITimer.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/character/views/AnimationSquadUnitCharacterView.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/entities/character/views/OverlapCharacterView.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/SquadUnitTeleportHelper.h"
#include "game/entities/squad/units/UnitCanvasController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/SquadToolController.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

DEFINE_REFLECTION(SquadUnitCharacterController, BaseCharacterController, AS(_squadToolController, "Tool"),
                  AS(_unitCanvasController, "Canvas"), _avoidance, _pathAI)
REGISTER_TYPE(SquadUnitCharacterController);

namespace {

const GeneralSquadInfo& Config() { return GameConfig::Instance->SquadsConfig->General; }

/// Rarities that the table doesn't know count as its last one.
float FactorOf(const RemoteFactors& table, SquadUnitRarity rarity) {
    return table.Has(static_cast<int>(rarity)) ? table[static_cast<int>(rarity)] : table.Values().back();
}

/// Products of single precision come out a hair too high, which must not become a whole point.
int RoundedUp(float value) { return static_cast<int>(std::ceil(value - std::abs(value) * 1e-6f)); }

}  // namespace

SquadUnitCharacterController::SquadUnitCharacterController() = default;
SquadUnitCharacterController::~SquadUnitCharacterController() = default;

void SquadUnitCharacterController::Construct(UnitServices services) { _services.emplace(std::move(services)); }

// Fields left empty in the scene or prefab are taken from the unit's own object; those already set
// stay.
void SquadUnitCharacterController::FillUnset() {
    if (!_pathAI) _pathAI = Owner().Get<::engine::PathAgent>();
    if (!_avoidance) _avoidance = Owner().Get<::engine::AvoidanceAgent>();
}

// Who it is

void SquadUnitCharacterController::SetSquadUnitData(const ::game::UnitSquadData& data) {
    // The address is kept, so the data must outlive the unit. It is set before Activate because
    // waking without it throws.
    _unitSquadData = &data;
    Activate();
    if (_unitCanvasController) _unitCanvasController->Initialize(data);
    const Ref<CharacterVisual> visual = data.VisualPrefab ? data.VisualPrefab->Get<CharacterVisual>() : nullptr;
    // A unit whose data has no visual prefab keeps the look it has.
    if (visual && CharacterVisualChangeHelper()) CharacterVisualChangeHelper()->SetCharacterVisual(*visual);
    _pathAI->SetMaxSpeed(UnitSquadMovementData().MaxSpeedOverrideValue);
}

const ::game::UnitSquadMovementData& SquadUnitCharacterController::UnitSquadMovementData() const {
    return *_unitSquadData->UnitSquadMovementData;
}

void SquadUnitCharacterController::OnControllerAwake() {
    if (!_unitSquadData) throw std::logic_error("A unit of the crew needs its data before it wakes");
}

void SquadUnitCharacterController::OnInit() {
    // Comes before the base class's part, so that maximum health, tool data and gun data are there
    // when that runs.
    SetUpCharactersAttributes();
    BaseCharacterController::OnInit();
}

MainUnitAttributes SquadUnitCharacterController::Attributes() const {
    const UnitCardData* card = Squad().TryGetCardDataById(_unitSquadData->Id);
    // A unit without a card counts as level 1, and so does a card whose level is still 0.
    return _unitSquadData->GetMainUnitAttributes(card ? std::max(1, card->Level) : 1);
}

void SquadUnitCharacterController::SetUpMaxHealth() {
    const int base = Attributes().Health;
    const int health = _services->Perks ? _services->Perks->ModifySquadMaxHpByPerks(base) : base;
    const RemoteFactors& factors = PublisherTuning::remoteConfig.Current().SquadHpMultiplierByRarity;
    // Perks come first, then the factor for the rarity, and the result is rounded up: 105 after
    // perks with a factor of 1.25 gives 131.25, so 132.
    _maxHealth = RoundedUp(FactorOf(factors, _unitSquadData->Rarity) * static_cast<float>(health));
}

// Only health is worked out again here; tool and gun data stay as they are.
void SquadUnitCharacterController::OnPerksChanged() {
    SetUpMaxHealth();
    HealToNewHealth();
}

void SquadUnitCharacterController::SetUpCharactersAttributes() {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    const SquadUnitRarity rarity = _unitSquadData->Rarity;
    const MainUnitAttributes attributes = Attributes();
    SetUpMaxHealth();

    // Damage and level are written into a copy, since the original belongs to the unit's shared
    // data. A unit without a tool gets blank data, so the lines below and the melee weapon can
    // count on an object.
    _currentToolData = _unitSquadData->ToolData ? _unitSquadData->ToolData->Clone() : New<ToolData>();
    // The same object later serves as melee weapon data, which is why it carries a damage for
    // fighting beside the one for the tool.
    _currentToolData->WeaponDamage = attributes.Damage;
    _currentToolData->Damage = attributes.ToolDamage;
    if (_toolProgress) _currentToolData->Level = _toolProgress->Level();
    _squadToolController->SetData(_currentToolData, rarity);

    // On the first run a unit without a gun leaves here with _currentGunData empty, which tells
    // TakeWeapons to switch the gun off.
    if (!IsRangeWeaponAvailable()) return;
    _currentGunData = _unitSquadData->RangeWeaponData->Clone();
    const RemoteFactors& delays = _currentGunData->IsTwoHanded() ? remote.SquadDelayPerRiffleShootMultiplierByRarity
                                                                 : remote.SquadDelayPerPistolShootMultiplierByRarity;
    _currentGunData->SetDamage(attributes.Damage);
    // The factor scales the pause between shots, so a smaller one means faster fire: 0.8 with a
    // delay of 0.5 gives 0.4.
    _currentGunData->SetDelay(FactorOf(delays, rarity) * attributes.WeaponDelay);
}

void SquadUnitCharacterController::InitWeapons() { TakeWeapons(false); }

// With isAnew the weapons are in use already and are reset after their models got the new data;
// resetting earlier would work from the old.
void SquadUnitCharacterController::TakeWeapons(bool isAnew) {
    const float multiplier =
        FactorOf(PublisherTuning::remoteConfig.Current().SquadWeaponDamageMultiplierByRarity, _unitSquadData->Rarity);
    if (const Ref<WeaponController>& melee = WeaponView()->MeleeWeapon()) {
        melee->Model().SetMeleeWeaponData(_currentToolData);
        melee->Model().SquadDamageMultiplier = multiplier;
        if (isAnew) melee->ResetData();
    }
    const Ref<WeaponController>& gun = WeaponView()->RangeWeapon();
    if (!gun) return;
    // The body may carry a gun even if this unit has no use for one.
    if (!_currentGunData) return gun->Deactivate();
    gun->Model().RangeWeaponData = _currentGunData;
    gun->Model().SquadDamageMultiplier = multiplier;
    // Also brings back a gun that an earlier call switched off, for when a changed card brings gun
    // data.
    gun->Activate();
    if (isAnew) gun->ResetData();
}

void SquadUnitCharacterController::Reinit() {
    model.InitHealth(_maxHealth);
    model.ResetEnemies();
    // Tells listeners to let go of a target picked before, as the enemies have just been
    // forgotten.
    if (model.Target.IsSet()) model.CallTargetLostEvent();
}

void SquadUnitCharacterController::OnCardUpdated() {
    SetUpCharactersAttributes();
    TakeWeapons(true);
    // A dead unit mustn't get health from a card upgrade. The new maximum is stored all the same,
    // and Respawn applies it through Reinit.
    if (!IsDead()) Reinit();
}

// Whether it comes along

void SquadUnitCharacterController::OnControllerEnable() {
    using Self = SquadUnitCharacterController;
    // The first two return a point to whoever asks through the model, while the others only react.
    // That way the asker needs the model alone, not this class.
    subscriptions.Answer(model.OnAskSquadUnitTarget, Bind<&Self::GetCurrentTarget>(this));
    subscriptions.Answer(model.OnAskWaitCallPoint, Bind<&Self::GetWaitCallPoint>(this));
    subscriptions.Add(model.OnAskReleaseUnitTarget, Bind<&Self::ReleaseSquadPoint>(this));
    subscriptions.Add(model.OnSquadRelease, Bind<&Self::SetWaitCallState>(this));
    if (_services->Perks) subscriptions.Add(_services->Perks->OnPerksReInitialized, Bind<&Self::OnPerksChanged>(this));
    // Exists only while the unit is enabled, so TeleportNearPlayer does nothing at other times.
    _teleport = New<SquadUnitTeleportHelper>(_services->Messages, *this);
}

void SquadUnitCharacterController::OnControllerDisable() {
    _teleport = nullptr;
    ClearAvoidTarget();
    // Gives the reserved point back, so that a disabled unit doesn't keep a place from the others.
    ReleaseSquadPoint();
}

void SquadUnitCharacterController::SetInitedFromManager() {
    // Set before the event, so that its listeners already find the flag true.
    _isInitedFromUnitManager = true;
    model.CallSquadActivity();
}

// Also one that has just fallen isn't sent anywhere.
void SquadUnitCharacterController::SetWaitCallState() {
    if (!IsDead() && !IsSquadDead()) StateSwitcher()->SetState(CharacterState::WaitForCall);
}

// Its places

void SquadUnitCharacterController::SetCheckpointPosition() {
    if (!_hubPoint) return;
    SetTo(_hubPoint->Position());
    RotationSet(_hubPoint->Rotation());
}

void SquadUnitCharacterController::SetupRVOPriority(int numberIndex) {
    _formationSlotIndex = numberIndex;
    // Priority grows evenly with the place in the squad: with a step of 0.1, index 0 gets 0 and
    // index 3 gets 0.3.
    _avoidance->SetPriority(Config().SquadRVOPriorityStepValue * static_cast<float>(numberIndex));
}

Ref<Transform> SquadUnitCharacterController::GetCurrentTarget() {
    // Stepping aside goes first but leaves the reserved point alone, so the unit returns to the
    // same place once the avoid target is cleared.
    return _avoidTarget ? _avoidTarget : GetPlayerPoint();
}

Ref<Transform> SquadUnitCharacterController::GetPlayerPoint() {
    // The point is chosen once, as the closest at the first request, and then kept even if another
    // becomes closer. Without a player there is nothing to reserve, and the result is empty.
    if (_assignedPoint || !_services->Player) return _assignedPoint;
    SquadUnitPointManager& points = _services->Player->SquadUnitPointManager();
    _assignedPoint = points.GetClosestSquadUnitPoint(GetPosition());
    points.ReserveSquadPoint(_assignedPoint);
    return _assignedPoint;
}

void SquadUnitCharacterController::ReleaseSquadPoint() {
    // The member is emptied first, so the next request picks a point anew. The point may be empty
    // here, as a unit that never asked for one passes this way when disabled.
    const Ref<Transform> point = std::exchange(_assignedPoint, {});
    if (_services->Player) _services->Player->SquadUnitPointManager().ReleaseSquadPoint(point);
}

Ref<Transform> SquadUnitCharacterController::GetDialogueTransform() const {
    return _services->Player ? _services->Player->SquadUnitPointManager().GetDialoguePoint() : Ref<Transform>();
}

void SquadUnitCharacterController::TeleportNearPlayer() {
    if (_teleport) _teleport->TryTeleport();
}

bool SquadUnitCharacterController::IsFartherThan(float distance) {
    // The view only stores the distance, so it has to be measured anew before it is compared.
    OverlapCharacterView()->CalculatePlayerDistance();
    return OverlapCharacterView()->DistanceToPlayer > distance;
}

bool SquadUnitCharacterController::IsFarAwayFromPlayer() {
    const float inRaid = Config().MaxDistanceAwayFromPlayerRaid;
    // A raid distance of 0 means that none is set: then the usual limit holds in raids too.
    return IsFartherThan(model.IsRaidMode && inRaid > 0 ? inRaid : Config().MaxDistanceAwayFromPlayer);
}

bool SquadUnitCharacterController::IsFarAwayFromPlayerForAttack() {
    constexpr float Usual = 10;
    const float distance = Config().MaxCombatDistanceFromPlayer;
    // A configured 0 or less falls back to 10, as a limit of 0 would make nearly any distance too
    // far.
    return IsFartherThan(distance > 0 ? distance : Usual);
}

bool SquadUnitCharacterController::IsPlayerOnAttackState() const {
    return _services->Player && _services->Player->IsInAttackArea();
}
bool SquadUnitCharacterController::IsPlayerOnLootState() const {
    return _services->Player && _services->Player->IsInLootState();
}
float SquadUnitCharacterController::RemainingDistance() const { return _pathAI->RemainingDistance(); }

// Life and death

int SquadUnitCharacterController::HpRecoverValue() const { return Config().RecoveryValue; }

bool SquadUnitCharacterController::IsRangeWeaponAvailable() const {
    // The flag alone isn't enough: SetUpCharactersAttributes clones the data right after this
    // check.
    return _unitSquadData && _unitSquadData->IsRangeWeapon && _unitSquadData->RangeWeaponData;
}

void SquadUnitCharacterController::Respawn() {
    model.CallOnRestoreEvent();
    BaseCharacterController::Respawn();
    // Follows the base class's respawn, so health and enemies end up as Reinit leaves them, with
    // any maximum changed during death.
    Reinit();
    OnStandFromLieAction();
    AfterFrames(1, Bind(this, [this] {
                    // The enemy check waits a frame, and in that time the unit may have been
                    // disabled again.
                    if (IsActiveAndEnabled()) OverlapCharacterView()->ForceEnemyCheck();
                }));
}

bool SquadUnitCharacterController::IsSquadDead() const { return Squad().CheckIfSquadUnitIsDead(UnitId()); }
void SquadUnitCharacterController::SetSquadDeathTimer() { Squad().SaveUnitDeathDate(UnitId()); }
void SquadUnitCharacterController::ResetSquadDeathTimer() {
    // Both records have to go: the stored date of death and the entry among the active dead units.
    Squad().ResetUnitDeathDate(UnitId());
    Squad().DeathHelper->RemoveUnitFromActiveDeadUnits(UnitId());
}

void SquadUnitCharacterController::ActivateReviveUI(const Ptr<ITimer>& timer) {
    if (_unitCanvasController) _unitCanvasController->ActivateAndInitializeRevive(timer, *_unitSquadData);
}
void SquadUnitCharacterController::DeactivateReviveUI() {
    if (_unitCanvasController) _unitCanvasController->Deactivate();
}
void SquadUnitCharacterController::ShowRevivePanel(bool isShown) {
    if (!_unitCanvasController) return;
    isShown ? _unitCanvasController->ShowReviveUI() : _unitCanvasController->HideReviveUI();
}

std::string_view SquadUnitCharacterController::UnitId() const {
    // Before the data is set the id is empty, so asking for it early does no harm.
    return _unitSquadData ? std::string_view(_unitSquadData->Id) : std::string_view();
}
float SquadUnitCharacterController::DistanceToHero() const {
    // Without a hero the unit counts as endlessly far, so it never wins a search for the nearest.
    return _services->Player ? Distance(GetPosition(), _services->Player->GetPosition())
                             : std::numeric_limits<float>::infinity();
}

// Poses

void SquadUnitCharacterController::PlayDefence(const Ptr<SceneObject>& shieldPrefab) {
    AnimationCharacterView()->OnDefenceAnim(true);
    // Keeps the unit from walking off in its pose; StopDefence turns this on again.
    SetPathfindingEnabled(false);
    const Ref<CharacterVisual> visual =
        CharacterVisualChangeHelper() ? CharacterVisualChangeHelper()->CurrentVisual() : nullptr;
    // The pose works without a shield too, if there is no prefab or no point to hold it. A second
    // call doesn't add another shield while one is held.
    if (!shieldPrefab || !visual || !visual->RangeBigWeaponHoldPoint || _shield) return;
    _shield = Instantiate(*shieldPrefab, {.Parent = Ref<SceneObject>(visual->RangeBigWeaponHoldPoint->Owner())});
}

void SquadUnitCharacterController::StopDefence() {
    AnimationCharacterView()->OnDefenceAnim(false);
    SetPathfindingEnabled(true);
    // Emptying the reference afterwards lets the next PlayDefence create a new shield.
    if (_shield) Destroy(_shield);
    _shield = {};
}

void SquadUnitCharacterController::SetPathfindingEnabled(bool isEnabled) {
    // Path and avoidance are switched as a pair, so that a unit held in place is steered by
    // neither.
    _pathAI->SetEnabled(isEnabled);
    _avoidance->SetEnabled(isEnabled);
}

// Turns the unit into a mere figure for show: no path, tool, weapons or physics of its own, and at
// last no updates of this component.
void SquadUnitCharacterController::GachaMode() {
    SetPathfindingEnabled(false);
    if (const auto figure = Cast<AnimationSquadUnitCharacterView>(AnimationCharacterView())) {
        figure->SetGachaAnimatorUpdateMode(true);
    }
    _squadToolController->Owner().SetActive(false);
    for (const Ref<WeaponController>& weapon : {WeaponView()->MeleeWeapon(), WeaponView()->RangeWeapon()}) {
        if (weapon) weapon->Deactivate();
    }
    // A kinematic body isn't moved by gravity or collisions, so the figure stays where it is put.
    if (const Ref<RigidBody> body = Owner().Get<RigidBody>()) body->SetKinematic(true);
    Transform& transform = Owner().Transform();
    // These values are relative to the parent, so the unit has to be attached to its stand before
    // this call; with no parent it would land at the world's origin.
    transform.SetLocalPosition(Vector3::Zero);
    transform.SetLocalRotation(Quaternion::Identity);
    transform.SetLocalScale(Vector3::One);
    SetEnabled(false);
}

}  // namespace game

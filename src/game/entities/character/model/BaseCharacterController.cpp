/*
 * Turns what the game asks of a character into operations on its CharacterModel, whose events
 * reach the views. Construct has to run before OnInit, which dereferences the stats provider;
 * OnInit fetches the views, and OnControllerStart then fills the health. Whether it is dead and
 * whether it can be hurt are kept here, not in the model: HandleDead and Respawn set both flags in
 * opposite directions.
 */
#include "game/entities/character/model/BaseCharacterController.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/CharacterSoundManager.h"
#include "game/entities/character/model/PlayerHpRegenerationHandler.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/character/views/AnimationCharacterView.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/entities/character/views/OverlapCharacterView.h"
#include "game/entities/character/views/ToolCharacterView.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/raids/RaidSessionController.h"
#include "game/save/ILevelSaveService.h"

namespace game {

DEFINE_REFLECTION(BaseCharacterController, ControllerBase, _aboveHeadUITransform, _visual)

BaseCharacterController::BaseCharacterController() { model.Character = Ref<BaseCharacterController>(this); }
BaseCharacterController::~BaseCharacterController() = default;

// The level save and the stats provider are kept as bare pointers, so both must outlive the
// character. The three optional services may be absent.
void BaseCharacterController::Construct(ILevelSaveService& levelSave, ICharacterStatsProvider& statsProvider,
                                        Optional<SoundHandler> soundHandler,
                                        Optional<RaidSessionController> raidSession,
                                        Optional<IToolProgressService> toolProgress) {
    _levelSave = &levelSave;
    _statsProvider = &statsProvider;
    _soundHandler = soundHandler;
    _raidSessionController = raidSession;
    _toolProgress = toolProgress;
}

void BaseCharacterController::OnInit() {
    // Read once at the start; without a raid session it is false.
    model.IsRaidMode = _raidSessionController && _raidSessionController->IsOnRaid();
    _stateSwitcher = GetView<StateSwitcherCharacterView>();
    _toolCharacterView = GetView<::game::ToolCharacterView>();
    _animationCharacterView = GetView<::game::AnimationCharacterView>();
    _overlapCharacterView = GetView<::game::OverlapCharacterView>();
    _weaponView = GetView<WeaponCharacterView>();
    model.SetHpRegenerationHandler(New<PlayerHpRegenerationHandler>(model, *_statsProvider));
    // Comes after the views, because it dereferences _weaponView untested.
    InitWeapons();
}

void BaseCharacterController::OnControllerStart() {
    _characterSoundManager = New<::game::CharacterSoundManager>(_soundHandler);
    model.CallInitEvent(GetMaxHealth());
}

// The melee weapon takes its data from the tool of the current level. Without a melee weapon, tool
// progress or a tool for that level, its data stays as it was.
void BaseCharacterController::InitWeapons() {
    const Ref<WeaponController>& melee = _weaponView->MeleeWeapon();
    if (!melee || !_toolProgress) return;
    const ToolLevelContainer& tools = GameConfig::Instance->Tool->ToolLevelContainer;
    if (Ptr<ToolData> tool = tools.TryGetToolBy(_toolProgress->Level())) melee->Model().SetMeleeWeaponData(tool);
}

void BaseCharacterController::HealToNewHealth() {
    // Recovering 0 only clamps: 120 health with a new maximum of 100 becomes 100.
    if (model.CurrentHealth > GetMaxHealth()) model.RecoverHealth(0);
    if (!_isDead && !model.IsInAttackArea) model.StartHpRegeneration();
}

bool BaseCharacterController::IsInLootState() const {
    return _stateSwitcher && _stateSwitcher->CurrentState() == CharacterState::Loot && !model.IsMotion;
}

bool BaseCharacterController::IsToolMultiplay() const { return _toolCharacterView->IsToolMultiply(); }

Ref<Transform> BaseCharacterController::GetTransform() const { return Ref<Transform>(Owner().Transform()); }
Vector3 BaseCharacterController::GetPosition() const { return Owner().Transform().Position(); }
int BaseCharacterController::GetMaxHealth() const { return model.CharacterConfig().Attributes.Health; }

// The scaling plays even for an invulnerable character. OnDamageReceived comes last, when the
// health is already reduced, and also after a blow that the model ignored.
void BaseCharacterController::ApplyDamage(const DamageInfo& info) {
    if (info.ScaleImpact > 0) SimpleScale(info.ScaleImpact);
    model.CallReceiveDamageEvent(info.Damage, _isReceiveDamage);
    OnDamageReceived();
}

void BaseCharacterController::HandleDead() {
    // Set before any event, so that whoever follows the death already finds IsDead true.
    _isDead = true;
    StopEffectFX(EffectFX::All);
    OnDead();
    model.CallOnDeadEvent();
    // Cleared before the stop and target events, so their followers no longer read a fight nearby.
    model.IsInAttackArea = false;
    model.ChangeIsRangeEnterQuick(false);
    model.CallStopMoveEvent();
    model.CallTargetLostEvent();
    // From here on ApplyDamage takes no health until Respawn or SetReceiveDamage allows it again.
    _isReceiveDamage = false;
}

void BaseCharacterController::Respawn() {
    _isReceiveDamage = true;
    // Must come before the revive effect starts, as stopping all effects later would end that one
    // too.
    StopEffectFX(EffectFX::All);
    _isDead = false;
    if (_soundHandler) _soundHandler->PlayGeneral(GameConfig::Instance->Sounds->UnitReviveSound);
    StartEffectFX(EffectFX::Revive);
}

void BaseCharacterController::OnWrithingAction() {
    if (_animationCharacterView) _animationCharacterView->OnWrithingAnim(true);
}

void BaseCharacterController::OnStandFromLieAction() {
    if (_animationCharacterView) _animationCharacterView->OnWrithingAnim(false);
}

void BaseCharacterController::SetCheckpointPosition() { SetTo(_levelSave->GetCheckPoint()); }

void BaseCharacterController::PickUpWeaponRotation(Vector3 target) {
    // Breaking ends at once, before the turn is asked for.
    model.CallLootOverEvent(true);
    model.CallPickUpWeaponRotationEvent(target);
}

// The gun is taken out and activated before the scene is announced, so followers of
// OnWeaponEventStart come after both.
void BaseCharacterController::WeaponEventStart() {
    model.CallTakeOutRangeWeaponEvent();
    model.CallRangeWeaponActivateEvent();
    model.CallWeaponEventStart();
}

void BaseCharacterController::WeaponEventOver() {
    model.CallPutDownRangeWeaponEvent();
    model.CallWeaponEventOver();
}

}  // namespace game

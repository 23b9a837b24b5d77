#pragma once

#include "game/entities/character/model/CharacterView.h"
#include "game/entities/weapons/ITurretTarget.h"

namespace game {

class AnimationCharacterView;
class CharacterSoundManager;
class CharacterVisualChangeHelper;
class ILevelSaveService;
class OverlapCharacterView;
class StateSwitcherCharacterView;
class ToolCharacterView;
class WeaponCharacterView;

/// A character as the rest of the game meets it: enemies hunt and hurt it, turrets aim at it, raids place it, effects
/// play on it. What happens then is up to its states and views, which follow its model.
///
/// It needs five views: for states, tool, animation, search and weapons. Without one of them it doesn't start.
class BaseCharacterController : public BaseController<CharacterModel, CharacterView>,
                                public IDamageableCharacter,
                                public ITurretTarget {
public:
    BaseCharacterController();
    ~BaseCharacterController() override;
    void Construct(ILevelSaveService& levelSave, ICharacterStatsProvider& statsProvider,
                   Optional<SoundHandler> soundHandler, Optional<RaidSessionController> raidSession,
                   Optional<IToolProgressService> toolProgress);

    CharacterModel& Model() { return model; }
    const Ref<::game::StateSwitcherCharacterView>& StateSwitcher() const { return _stateSwitcher; }
    const Ref<::game::ToolCharacterView>& ToolCharacterView() const { return _toolCharacterView; }
    const Ref<::game::AnimationCharacterView>& AnimationCharacterView() const { return _animationCharacterView; }
    const Ref<::game::OverlapCharacterView>& OverlapCharacterView() const { return _overlapCharacterView; }
    const Ref<::game::WeaponCharacterView>& WeaponView() const { return _weaponView; }
    /// What it looks like.
    const Ref<::game::CharacterVisualChangeHelper>& CharacterVisualChangeHelper() const { return _visual; }
    ::game::CharacterSoundManager& CharacterSoundManager() { return *_characterSoundManager; }
    /// Where plates and bars above its head belong.
    const Ref<Transform>& AboveHeadUITransform() const { return _aboveHeadUITransform; }
    ::game::BoostHandler& GetBoost() { return model.BoostHandler; }

    // What it is doing

    bool IsDead() const override { return _isDead; }
    bool IsReceiveDamage() const { return _isReceiveDamage; }
    bool IsInAttackArea() const { return model.IsInAttackArea; }
    /// Standing and breaking something.
    bool IsInLootState() const;
    bool IsToolMultiplay() const;
    Ref<Transform> GetTransform() const override;
    Vector3 GetPosition() const override;
    /// No place on it is special, and shooters don't lead their aim.
    Ref<AimTargetPoint> GetTargetPoint() const override { return {}; }
    Vector3 GetAimVelocity() const override { return {}; }

    virtual int GetMaxHealth() const;
    /// Health a second of a squad unit.
    virtual int HpRecoverValue() const { return 0; }
    virtual bool IsRangeWeaponAvailable() const { return false; }

    // Squad units compare themselves with the hero.
    virtual bool IsFarAwayFromPlayer() { return false; }
    virtual bool IsFarAwayFromPlayerForAttack() { return IsFarAwayFromPlayer(); }
    virtual bool IsPlayerOnAttackState() const { return IsInAttackArea(); }
    virtual bool IsPlayerOnLootState() const { return IsInLootState(); }
    virtual bool IsUserCalled() const { return false; }
    /// Along its path.
    virtual float RemainingDistance() const { return 0; }

    // Damage, death and return

    void ApplyDamage(const DamageInfo& info) override;
    /// Hurts also who is invulnerable, and nobody is told.
    void SimulateDamage(int damage) { model.CallReceiveDamageEvent(damage, true); }
    void SetReceiveDamage(bool isReceive) { _isReceiveDamage = isReceive; }
    void SimpleScale(float strength) override { model.CallSimpleScale(strength); }
    bool IsHuntedByMost() override { return model.IsHuntedByMost(); }
    void AddHunter(const Ref<IEnemyDamageable>& enemy) override { model.AddHunter(enemy); }
    void RemoveHunter(const Ref<IEnemyDamageable>& enemy) override { model.RemoveHunter(enemy); }
    /// By the state that it falls into when its health is gone.
    void HandleDead();
    void SetCharacterDeadState(bool isDead) { _isDead = isDead; }
    /// The part that all share: derived classes give it back its health and its place.
    virtual void Respawn();
    void OnWrithingAction();
    void OnStandFromLieAction();
    void StartEffectFX(EffectFX effect) { model.CallStartEffectFXEvent(effect); }
    void StopEffectFX(EffectFX effect) { model.CallStopEffectFXEvent(effect); }

    // Placing it

    void SetTo(Vector3 position) { model.CallSetToEvent(position); }
    void RotationSet(Quaternion rotation) { model.CallRotationSetEvent(rotation); }
    virtual void SetCheckpointPosition();
    virtual void ForceStopMotion() {}
    void CallAnimForceDirection(Vector3 direction) { model.CallAnimForceDirection(direction); }

    // The scene in which it finds a weapon: it turns, holds it up, and puts it away.
    void PickUpWeaponRotation(Vector3 target);
    void WeaponEventStart();
    void WeaponEventOver();

    DECLARE_REFLECTION(BaseCharacterController, ControllerBase)

protected:
    void OnInit() override;
    void OnControllerStart() override;
    virtual void InitWeapons();
    /// Perks or equipment have changed how healthy it can be. What it gained heals like a wound: after the fight, if
    /// there is one. What is too much goes at once.
    void HealToNewHealth();

    ILevelSaveService* _levelSave = nullptr;
    ICharacterStatsProvider* _statsProvider = nullptr;
    Ref<SoundHandler> _soundHandler;
    Ref<RaidSessionController> _raidSessionController;
    Ref<IToolProgressService> _toolProgress;

private:
    Ref<::game::StateSwitcherCharacterView> _stateSwitcher;
    Ref<::game::ToolCharacterView> _toolCharacterView;
    Ref<::game::AnimationCharacterView> _animationCharacterView;
    Ref<::game::OverlapCharacterView> _overlapCharacterView;
    Ref<::game::WeaponCharacterView> _weaponView;
    Ref<::game::CharacterVisualChangeHelper> _visual;
    Ref<Transform> _aboveHeadUITransform;
    Ptr<::game::CharacterSoundManager> _characterSoundManager;
    bool _isDead = false;
    bool _isReceiveDamage = true;
};

}  // namespace game

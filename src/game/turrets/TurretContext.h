#pragma once

#include "game/core/BaseController.h"
#include "game/economy/stats/StatsRegistry.h"
#include "game/entities/weapons/ITurretTarget.h"

namespace game {

class AnimationView;
class TurretAttackView;
class TurretAudioView;
class TurretConfig;
class TurretOverlapView;
class TurretRotationView;

/// The numbers stand in content.
enum class TurretStateType { Idle = 0, Aiming = 1, Attack = 2, Reload = 3 };

/// The model of a turret: what its states and views share.
class TurretContext final : public BaseModel {
public:
    ~TurretContext() override;

    Ptr<TurretConfig> Config;
    /// Its own: upgrades add their modifiers here, at any time, also before it has woken.
    StatsRegistry& Stats();

    // The views that its states direct. Any of them may be missing.

    Ref<TurretOverlapView> OverlapView;
    Ref<TurretRotationView> RotationView;
    Ref<TurretAttackView> AttackView;
    Ref<::game::AnimationView> AnimationView;
    Ref<TurretAudioView> AudioView;

    // The fight

    Ref<ITurretTarget> Target;
    bool HasTarget() const { return Target && !Target->IsDead(); }

    /// With each state that it enters. A turret that is switched off tells Idle, too.
    Event<TurretStateType> OnStateChanged;

    int CurrentAmmo() const { return _currentAmmo; }
    /// 0..1
    float AmmoRatio();
    void ConsumeAmmo(int amount) { SetAmmo(std::max(0, _currentAmmo - amount)); }
    void RefillAmmo() { SetAmmo(AmmoCapacity()); }
    Event<> OnAmmoChanged;

    // By the stats of this moment

    int Damage() { return IntStat(StatID::AttackDamage, 0); }
    float AttackRate() { return FloatStat(StatID::AttackSpeed, 1); }  // per second
    float AttackRange() { return FloatStat(StatID::AttackRange, 8); }
    float ReloadDuration() { return FloatStat(StatID::ReloadDuration, 2); }
    int AmmoCapacity() { return IntStat(StatID::AmmoCapacity, 10); }
    /// From the empty magazine to the full one.
    float FullReloadDuration();
    /// Of a turret without this stat: the other value.
    float FloatStat(StatID id, float otherwise);
    int IntStat(StatID id, int otherwise);

    DECLARE_REFLECTION(TurretContext, BaseModel)

private:
    void SetAmmo(int value);

    Ptr<StatsRegistry> _stats;
    int _currentAmmo = 0;
};

}  // namespace game

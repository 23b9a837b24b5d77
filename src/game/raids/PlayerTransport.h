#pragma once

#include "game/entities/weapons/IObstacle.h"
#include "game/loot/SourceInterfaces.h"
#include "game/raids/ObstacleAttackSlotsHandler.h"
#include "game/raids/ObstacleHpHandler.h"

namespace game {

class ObstacleColliderResolver;

/// The ship in which the crew came to a raid, `Gameplay/PlayerTransport`: what waves of enemies are after, and the way
/// home. Its health is that of the transport at home.
class PlayerTransport final : public Component, public IObstacle, public IWaypointTarget, public IIdObservable {
public:
    struct Services : Dependencies {
        Ref<ITransportService> Transport;
        Optional<ObstacleColliderResolver> ColliderResolver;
        Optional<DamageTextController> DamageTexts;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// Without a blow.
    void Break();
    /// Whole again, also from the dead.
    void ReviveAction();
    Event<> OnRevived;

    int CurrentHp() const;
    int MaxHp() const;
    /// 0..1
    float HpRatio() const { return _hpHandler.HpRatio(); }

    // IDamageable
    bool IsDead() const override { return _hpHandler.IsDead(); }
    Vector3 GetPosition() const override { return Owner().Transform().Position(); }
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }
    void ApplyDamage(const DamageInfo& info) override;
    void SimpleScale(float) override {}

    // IObstacle. Who finds no free place shares one.
    bool IsFreePlaceExist() const override { return !IsDead(); }
    Vector3 ClaimAttackPoint(Vector3 from) override;
    void ReleaseAttackPoint(Vector3 point) override { _slotsHandler.Release(point); }

    bool IsAvailable() const override { return !IsDead(); }
    std::string ObservableID() const override { return _observableId; }

    void OnWake() override;
    void OnStart() override;
    void OnDestroy() override;
    void FillUnset() override;
    DECLARE_REFLECTION(PlayerTransport)

private:
    void HandleDead();

    std::string _observableId;
    Ref<StatsController> _statsController;
    ObstacleHpHandler _hpHandler;
    ObstacleAttackSlotsHandler _slotsHandler;
    std::vector<Ref<Collider>> _obstacleColliders;
    Services _services;
};

}  // namespace game

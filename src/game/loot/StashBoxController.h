#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/entities/character/ShakeType.h"
#include "game/loot/SourceInterfaces.h"
#include "game/ui/toolkit/animation/ChangableValues.h"

namespace game {

class IPurchaseExploseMotionPlayer;
class IResourceParticleService;
class SimpleObserverById;
class StashBoxProgressView;
class VisualDestroyPieceController;

class StashBoxConfig final : public Asset {
public:
    std::string ID;
    std::vector<ResourceCapacity> Drops;
    REFLECT(StashBoxConfig, ID, Drops)
};

/// A box in a raid that opens once the player has stood beside it for a while. It trembles more the longer she waits;
/// when she leaves, all begins anew.
class StashBoxController final : public Component, public IWaypointTarget, public IIdObservable {
public:
    static constexpr float CountdownDuration = 5;  // seconds

    struct Services : Dependencies {
        IResourcesService& Resources;
        IResourceCounterRefreshService& Counters;
        IMessagingService& MessagingService;
        IResourceParticleService& Particles;
        HapticController& Haptics;
        Optional<SoundHandler> Sounds;
        Optional<IPurchaseExploseMotionPlayer> Flights;
    };
    void Construct(Services services);

    /// What is in it. None: what designers put in.
    void Initialize(const Ptr<StashBoxConfig>& config);

    Ref<Transform> GetTransform() const override;
    bool IsAvailable() const override { return !_isOpened; }
    std::string ObservableID() const override;

    void OnStart() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(StashBoxController)

private:
    void BeginCountdown();
    void CancelCountdown();
    void Tick(float elapsed);
    void Open();
    void ThrowLid();
    void ScaleBody(float scale, float seconds, EaseFunction ease);
    void DropAsParticles();
    Task<> DropAsIcons();

    Ptr<StashBoxConfig> _config;
    Optional<SimpleObserverById> _observerById;
    bool _isEmitDropResource = true;  // else icons fly straight to the counters
    Ref<PlayerInteractionTrigger> _trigger;
    Ref<Transform> _boxBody;
    Ref<Transform> _lid;
    Ref<ParticleSystem> _openFX;
    Ref<Transform> _emitPoint;
    Ptr<VisualDestroyPieceController> _destroyPieces;
    Optional<Transform> _waypointPoint;
    Ref<StashBoxProgressView> _progressView;

    float _countdownShrinkScale = 0.85f;
    float _openBodyDuration = 0.4f;
    ChangableCurve _openBodyCurve;
    float _resetDuration = 0.25f;
    ChangableCurve _resetCurve;
    float _shakeStrength = 0.05f;
    int _shakeVibrato = 20;
    float _shakeRandomness = 45;
    ShakeType _openShakeType = ShakeType::ExtremeShake;
    Vector2 _hapticInterval{0.5f, 0.08f};  // at the start and at the end of the wait

    float _lidFlyHeight = 1.5f;
    Vector2 _lidFlyOffset{0.4f, 0.3f};  // sideways
    float _lidFlyDuration = 0.5f;
    ChangableCurve _lidFlyYCurve;
    ChangableCurve _lidFlyXZCurve = Ease::Linear;
    Vector3 _lidFlipAngles{180, 0, 25};
    ChangableCurve _lidFlipCurve;

    std::optional<Services> _services;
    Subscriptions _visits;
    TimerHandle _opening;
    TimerHandle _tick;
    Tween _bodyScaleTween;
    Tween _bodyShakeTween;
    bool _isOpened = false;
};

}  // namespace game

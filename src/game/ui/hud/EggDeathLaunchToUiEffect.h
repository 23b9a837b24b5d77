#pragma once

#include "game/entities/character/ShakeType.h"
#include "game/rendering/cameras/CameraContainer.h"

namespace game {

/// How things fly from an egg to the player: up over the straight way, and to one side after the other.
struct EggDeathFlightAnimationSet {
    float FlightSpeed = 18;           // m/s
    float MinFlightDuration = 0.55f;  // seconds; short flights are slower
    float MaxArcHeight = 1.25f;
    Curve TrajectoryCurve = Curve::EaseInOut(0, 0, 1, 0);
    float SideArcDistance = 0.85f;
    Curve SideArcCurve = Curve::EaseInOut(0, 0, 1, 0);
    float SideArcDistanceByDistance = 0.5f;  // so much less of it in flights below a metre
    REFLECT(EggDeathFlightAnimationSet, FlightSpeed, MinFlightDuration, MaxArcHeight, TrajectoryCurve, SideArcDistance,
            SideArcCurve, SideArcDistanceByDistance)

    float SpeedFor(float distance) const;
};

/// When an egg bursts, bits of it fly at the player and splash on her screen.
class EggDeathLaunchToUiEffect final : public Component {
public:
    void Construct(IMessagingService& messagingService, CameraContainer cameraContainer);

    /// In place of those that are still on their way.
    void PlayLaunch(Vector3 source);
    int FlightCount() const { return static_cast<int>(_activeFlights.size()); }

    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override { KillFlights(); }
    DECLARE_REFLECTION(EggDeathLaunchToUiEffect)

private:
    struct FlightState {
        Ref<SceneObject> Instance;
        Ref<CanvasGroup> Splash;
        Vector3 StartPosition;
        Vector3 BasePosition;  // on the straight way
        float TravelDistance = 0;
        float InitialDistance = 0;
        float EffectiveSpeed = 0;
        float LateralSign = 1;
    };
    Task<> LaunchAsync(Vector3 source, int launch);
    void StartFlight(Vector3 source, size_t index);
    /// False at its end.
    bool Advance(FlightState& flight, const Camera& camera) const;
    Vector3 DestinationOf(const Camera& camera, const Ref<CanvasGroup>& splash) const;
    Vector3 OffsetOf(const FlightState& flight, const Camera& camera, Vector3 destination) const;
    void Arrive(const FlightState& flight);
    void Splash(const Ref<CanvasGroup>& splash);
    void KillFlights();

    Ptr<SceneObject> _flyingObjectPrefab;
    EggDeathFlightAnimationSet _flightAnimation;
    float _arrivalCameraDepth = 1.2f;
    std::vector<Ref<CanvasGroup>> _splashes;  // used in turn; inactive until something arrives
    int _objectsPerLaunch = 3;
    float _launchDelaySeconds = 0.06f;  // from one to the next
    ShakeType _arrivalShakeType = ShakeType::Hit;

    CameraContainer _cameraContainer;
    IMessagingService* _messagingService = nullptr;
    Subscriptions _heard;
    std::vector<FlightState> _activeFlights;
    float _flightLateralSign = 1;
    int _launch = 0;
};

}  // namespace game

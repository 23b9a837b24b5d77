#pragma once

#include "game/rendering/cameras/CameraController.h"

namespace game {

/// Flies to what the player should see, and back to the hero. Each flight begins with the present picture, whatever
/// camera or flight that comes from, and the last one ends with the following camera's. A tap hurries it.
///
/// Between its flights the camera rides on the following one.
class MotionCameraView final : public CameraView {
public:
    void Construct(IMessagingService& messagingService, Optional<SoundHandler> soundHandler);

    /// The hero's camera looks at that place already.
    bool IsPositionThreshold(Vector3 targetPosition) const;
    void PlayCameraMove();

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    DECLARE_REFLECTION(MotionCameraView)

private:
    struct Picture {
        Vector3 Position;
        Quaternion Rotation;
        float FieldOfView = 0;
    };

    void Observe(const std::vector<Ref<Transform>>& targets, float pace);
    void Return();

    void TakeOff();
    /// To a picture that may move meanwhile.
    Tween GlideTo(std::function<Picture()> goal);
    Tween FlyAlong(const std::vector<Vector3>& viewpoints);
    void FlyBack();
    void Land();
    void RideAlong();
    void StopFlight();
    void SpeedUp();

    /// From where the hero's camera would look at it.
    Vector3 ViewpointOf(const Transform& target) const;
    /// As the hero's camera would show it. What has a camera of its own, which needn't be enabled, is seen through
    /// that.
    Picture PictureOf(const Transform& target) const;
    /// What the hero's camera shows.
    Picture Home() const;
    void Show(const Picture& picture);
    float DurationOf(float distance) const;

    Ref<VirtualCamera> _camera;
    Ref<VirtualCamera> _followCamera;

    Tween _flight;
    Tween _speedUp;
    TimerHandle _stay;
    float _pace = 1;
    bool _isAway = false;  // from the start until it is back, also while it stays somewhere
    IMessagingService* _messagingService = nullptr;
    Ref<SoundHandler> _soundHandler;
};

}  // namespace game

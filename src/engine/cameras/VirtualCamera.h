#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace engine {

class Transform;

/// Vertical angle in degrees, planes in metres.
struct CameraLens {
    float FieldOfView = 60;
    float NearClip = 0.3f;
    float FarClip = 1000;
    REFLECT(CameraLens, FieldOfView, NearClip, FarClip)
};

/// What a camera shows, or would show if it were live.
struct CameraPicture {
    Vector3 Position;
    Quaternion Rotation;
    CameraLens Lens;
};

/// A place from which a brain may let its camera look. Its own node says where: a CameraFollowBody beside it moves the
/// node, LookAt turns it, and without them it stays where others put it. All enabled ones are kept up to date, live or
/// not.
class VirtualCamera final : public Component {
public:
    /// The highest of a channel is live; among equals the one that was raised or enabled last.
    int Priority() const { return _priority; }
    void SetPriority(int priority);
    /// Only brains of the same channel look through it.
    int Channel() const { return _channel; }
    void SetChannel(int channel) { _channel = channel; }
    const CameraLens& Lens() const { return _lens; }
    void SetLens(const CameraLens& lens) { _lens = lens; }
    float FieldOfView() const { return _lens.FieldOfView; }
    void SetFieldOfView(float degrees) { _lens.FieldOfView = degrees; }
    const Ref<Transform>& Follow() const { return _follow; }
    void SetFollow(Ref<Transform> target) { _follow = std::move(target); }
    const Ref<Transform>& LookAt() const { return _lookAt; }
    void SetLookAt(Ref<Transform> target) { _lookAt = std::move(target); }

    /// At the next update it stands at its goal without any damping, and a blend into it is over.
    void InvalidatePreviousState() { _isInvalid = _isUnplaced = true; }

    void OnEnable() override;
    void OnDisable() override;

    // For the brains.

    /// All enabled ones of the channel.
    static void PlaceAll(int channel, float seconds);
    void Place(float seconds);
    /// None without an enabled one.
    static Ref<VirtualCamera> HighestOf(int channel);
    /// With the noise of this moment.
    CameraPicture Picture() const;
    bool IsInvalid() const { return _isInvalid; }
    /// The brain of the channel has shown its update.
    static void ForgetInvalidations(int channel);

    DECLARE_REFLECTION(VirtualCamera)

private:
    int _priority = 10;
    int _channel = 0;
    CameraLens _lens;
    Optional<Transform> _follow;
    Optional<Transform> _lookAt;

    int _raised = 0;  // counts up over all cameras
    bool _isUnplaced = true;
    bool _isInvalid = false;
};

/// Beside a virtual camera: keeps it at an offset from its Follow target.
class CameraFollowBody final : public Component {
public:
    /// In the axes of the world.
    Vector3 Offset() const { return _offset; }
    void SetOffset(Vector3 offset) { _offset = offset; }
    /// Seconds, for each axis of the world, in which 99 % of a distance is closed. 0: at once.
    Vector3 Damping() const { return _damping; }
    void SetDamping(Vector3 seconds) { _damping = seconds; }

    Vector3 Approach(Vector3 position, Vector3 target, float seconds) const;

    DECLARE_REFLECTION(CameraFollowBody)

private:
    Vector3 _offset{0, 10, -10};
    Vector3 _damping{1, 1, 1};
};

/// Beside a virtual camera: lets its picture sway as if held by hand. The node stands still. Runs on game time in any
/// case, so that nothing shakes in a pause.
class CameraNoise final : public Component {
public:
    /// 0: none.
    float AmplitudeGain() const { return _amplitudeGain; }
    void SetAmplitudeGain(float gain) { _amplitudeGain = gain; }
    /// 1: a calm hand; about 10 a blow.
    float FrequencyGain() const { return _frequencyGain; }
    void SetFrequencyGain(float gain) { _frequencyGain = gain; }

    void AddTo(CameraPicture& picture) const;

    DECLARE_REFLECTION(CameraNoise)

private:
    float _amplitudeGain = 1;
    float _frequencyGain = 1;
};

}  // namespace engine

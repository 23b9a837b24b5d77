#pragma once

#include "engine/cameras/VirtualCamera.h"

namespace engine {

class Camera;

/// When a brain works. Step: in each fixed step, so not in a pause. Automatic is the same as Late. Manual: only in
/// ManualUpdate.
enum class CameraUpdate { Step, Late, Automatic, Manual };
REFLECT_ENUM(CameraUpdate, Step, Late, Automatic, Manual)

enum class BlendStyle { Cut, EaseInOut };
REFLECT_ENUM(BlendStyle, Cut, EaseInOut)

struct CameraBlend {
    BlendStyle Style = BlendStyle::EaseInOut;
    float Seconds = 1;
    REFLECT(CameraBlend, Style, Seconds)
};

/// Beside a camera: lets it look through the live virtual camera of its channel, and flies it over when another one
/// becomes live. The choice is made at the brain's update: what changes in between is never seen.
class CameraBrain final : public Component {
public:
    /// None when there is no camera beside it.
    Ref<Camera> OutputCamera() const;
    /// None while no virtual camera of its channel is enabled; the picture stands then.
    const Ref<VirtualCamera>& Live() const { return _live; }

    /// When virtual cameras are placed.
    CameraUpdate UpdateMethod() const { return _updateMethod; }
    void SetUpdateMethod(CameraUpdate method) { _updateMethod = method; }
    /// When the live one is chosen, the blend goes on and the output camera is written.
    CameraUpdate BlendUpdateMethod() const { return _blendUpdateMethod; }
    void SetBlendUpdateMethod(CameraUpdate method) { _blendUpdateMethod = method; }
    /// For the switches from now on.
    const CameraBlend& DefaultBlend() const { return _defaultBlend; }
    void SetDefaultBlend(const CameraBlend& blend) { _defaultBlend = blend; }
    /// Blends and damping go on in a pause.
    bool IsUnscaled() const { return _isUnscaled; }
    void SetUnscaled(bool unscaled) { _isUnscaled = unscaled; }
    int Channel() const { return _channel; }
    void SetChannel(int channel) { _channel = channel; }

    /// Places the virtual cameras and writes the output camera, whatever the methods say.
    void ManualUpdate();

    /// The first active brain that looks through the camera's channel.
    static Ref<CameraBrain> For(const VirtualCamera& camera);
    /// As long as it exists, it is live in its channel whatever its priority. It comes with a cut.
    static Ref<VirtualCamera> Solo;

    /// The frame loop's call at its two places.
    static void UpdateAll(CameraUpdate place);

    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(CameraBrain)

private:
    /// From what the switch began to the live camera.
    struct Transition {
        Ref<VirtualCamera> Outgoing;  // goes on moving; none: the picture stands
        CameraPicture From;
        float Seconds = 0;
        float Elapsed = 0;
        bool IsRunning() const { return Elapsed < Seconds; }
    };

    static CameraBrain* FirstOf(int channel);
    float Delta() const;
    void PlaceCameras();
    void Choose();
    void Show();
    void Write(const CameraPicture& picture);

    CameraUpdate _updateMethod = CameraUpdate::Automatic;
    CameraUpdate _blendUpdateMethod = CameraUpdate::Late;
    CameraBlend _defaultBlend;
    bool _isUnscaled = false;
    int _channel = 0;

    Ref<VirtualCamera> _live;
    Transition _transition;
    std::optional<CameraPicture> _shown;
    std::optional<CameraLens> _written;
};

}  // namespace engine

#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/objects/Component.h"
#include "engine/scene/LayerMask.h"

namespace engine {

class RenderTexture;

enum class ClearMode : uint8_t { Sky, SolidColor };
REFLECT_ENUM(ClearMode, Sky, SolidColor)

/// What the player looks through. The conversions use its place and lens as they are at the call, and work while it is
/// switched off.
///
/// Viewport points: (0, 0) bottom left, (1, 1) top right. Screen points: pixels of the window, same origin. Their z is
/// the depth along the camera's forward axis in metres, negative behind it, where x and y come out mirrored. Results
/// are always finite.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;
    /// The camera marked as main: an active one first, else one that is switched off. None in a scene without one.
    static Ref<Camera> Main();
    /// Those that are switched on, the earliest first.
    static const std::vector<Camera*>& Active();

    bool IsMain() const { return _isMain; }
    void SetMain(bool main) { _isMain = main; }
    /// The vertical angle.
    float FieldOfView() const { return _fieldOfView; }
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }
    float NearClip() const { return _nearClip; }
    void SetNearClip(float metres) { _nearClip = metres; }
    float FarClip() const { return _farClip; }
    void SetFarClip(float metres) { _farClip = metres; }

    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ViewportToScreen(Vector3 viewport) const;
    /// From pixels and a depth.
    Vector3 ScreenToWorld(Vector3 screen) const;

    LayerMask Layers() const { return _layers; }
    void SetLayers(LayerMask layers) { _layers = layers; }
    /// Ambient occlusion needs it.
    bool DepthTexture() const { return _depthTexture; }
    void SetDepthTexture(bool on) { _depthTexture = on; }
    /// Bloom needs it.
    bool AllowHdr() const { return _allowHdr; }
    void SetAllowHdr(bool on) { _allowHdr = on; }
    ClearMode Clear() const { return _clear; }
    void SetClear(ClearMode mode) { _clear = mode; }
    Color Background() const { return _background; }
    void SetBackground(Color color) { _background = color; }
    /// None: the screen.
    const Ptr<RenderTexture>& Target() const { return _target; }
    void SetTarget(Ptr<RenderTexture> target);
    /// One picture into the target, at once, also while switched off.
    void RenderNow();

    /// Width by height of its picture.
    float Aspect() const;
    /// From the world to what the camera sees: x right, y up, z forward.
    Matrix4 View() const;
    /// From there to the picture, before the division by w.
    Matrix4 Projection() const;

    DECLARE_REFLECTION(Camera)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool _isMain = false;
    float _fieldOfView = 60;
    float _nearClip = 0.3f;
    float _farClip = 1000;
    LayerMask _layers = LayerMask::All;
    bool _depthTexture = false;
    bool _allowHdr = true;
    ClearMode _clear = ClearMode::Sky;
    Color _background{0.13f, 0.19f, 0.24f, 1};
    Ptr<RenderTexture> _target;
};

}  // namespace engine

#pragma once

#include "engine/animation/AnimationSet.h"
#include "game/rendering/cameras/CameraContainer.h"

namespace game {

/// Behind fullscreen windows stands the game as it was when they opened: one small picture that blurs and darkens. It
/// costs nothing after that. Binds itself to its scene.
class FullscreenBackgroundHelper final : public InstallerComponent {
public:
    void Install(Container& container) override { container.Bind<FullscreenBackgroundHelper>().Instance(*this); }
    void Construct(CameraContainer cameraContainer) { _cameraContainer = std::move(cameraContainer); }

    void CreateAndShowFullscreenBg();
    void HideFullscreenBg();
    /// What the player's camera sees now, until the next one is taken. None without a camera.
    Ptr<RenderTexture> CaptureScreenshotTexture();

    void OnWake() override;
    void OnRectChanged() override { FitPicture(); }
    void OnDestroy() override;
    DECLARE_REFLECTION(FullscreenBackgroundHelper)

private:
    void EnsureRenderTexture();
    void ReleaseRenderTexture();
    /// Its middle, when the window has another shape by now.
    void FitPicture();
    /// 0 sharp and bright, 1 as it stands behind the windows.
    void SetBlur(float share);

    Ref<RawImage> _backgroundImage;
    Ptr<Material> _sourceMaterial;
    float _blurTargetSize = 3;
    AnimationSet _animSet;
    Color _tintFrom;
    Color _tintTo{0.6f, 0.6f, 0.6f, 1};
    float _renderScale = 0.3125f;  // of the screen
    int _depthBufferBits = 24;

    CameraContainer _cameraContainer;
    Ptr<Material> _blurMaterial;
    Ptr<RenderTexture> _rt;
    Tween _blur;
    Subscriptions _subscriptions;
};

}  // namespace game

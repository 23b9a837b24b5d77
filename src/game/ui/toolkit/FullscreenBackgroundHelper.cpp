/*
 * Renders the output camera into a reduced texture and shows it on the background image, while a
 * tween drives blur and tint through SetBlur. The enter and exit events start and end this; both
 * paths kill the running tween first, since they write to the same material. The texture in _rt is
 * kept between captures and remade only when its wanted size changes, so a new capture draws over
 * the last picture.
 */
#include "game/ui/toolkit/FullscreenBackgroundHelper.h"

#include "engine/cameras/CameraBrain.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/screen/Screen.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(FullscreenBackgroundHelper, NoBase, _backgroundImage, _sourceMaterial, _blurTargetSize, _animSet,
                  _tintFrom, _tintTo, _renderScale, _depthBufferBits)
REGISTER_TYPE(FullscreenBackgroundHelper);

namespace {

const PropertyId BlurSize("_BlurSize");
const PropertyId Tint("_Color");

// Rounds down to a supported step: 32 gives 24, 20 gives 16, and 8 gives no depth buffer.
int ResolveDepthBufferBits(int requestedBits) { return requestedBits >= 24 ? 24 : requestedBits >= 16 ? 16 : 0; }

}  // namespace

void FullscreenBackgroundHelper::OnWake() {
    // SetBlur writes into the material, and the clone keeps those writes out of the source.
    // Without a source there is no clone, and SetBlur does nothing.
    if (_sourceMaterial) _blurMaterial = Clone(*_sourceMaterial);
    if (_backgroundImage) _backgroundImage->SetMaterial(_blurMaterial);
    _subscriptions.Hear<UIEvents::FullscreenStateEnter>(
        Bind<&FullscreenBackgroundHelper::CreateAndShowFullscreenBg>(this));
    _subscriptions.Hear<UIEvents::FullscreenStateExit>(Bind<&FullscreenBackgroundHelper::HideFullscreenBg>(this));
    EnsureRenderTexture();
    SetBlur(0);
}

void FullscreenBackgroundHelper::OnDestroy() {
    // First, so that no event can start a new capture while the tween and the texture are taken
    // down.
    _subscriptions.Clear();
    _blur.Kill();
    ReleaseRenderTexture();
}

void FullscreenBackgroundHelper::EnsureRenderTexture() {
    const Vector2Int screen = Screen::Current() ? Screen::Current()->Size() : Vector2Int{};
    // At a scale of 0.3125 a screen of 1280 by 720 gives 400 by 225. The lower bound of 1 keeps
    // the size valid when there is no screen, which counts as 0 by 0.
    const int width = std::max(RoundToInt(_renderScale * static_cast<float>(screen.X)), 1);
    const int height = std::max(RoundToInt(_renderScale * static_cast<float>(screen.Y)), 1);
    if (_rt && _rt->Width() == width && _rt->Height() == height) return;
    ReleaseRenderTexture();
    _rt = RenderTexture::Make({.Width = width,
                               .Height = height,
                               .DepthBits = ResolveDepthBufferBits(_depthBufferBits),
                               .Name = "FullscreenBgRT"});
}

void FullscreenBackgroundHelper::ReleaseRenderTexture() {
    if (_rt) _rt->Release();
    _rt = nullptr;
}

void FullscreenBackgroundHelper::SetBlur(float share) {
    if (!_blurMaterial) return;
    _blurMaterial->SetFloat(BlurSize, _blurTargetSize * share);
    // Unclamped, so an ease that overshoots 1 also carries the tint past _tintTo.
    _blurMaterial->SetColor(Tint, LerpUnclamped(_tintFrom, _tintTo, share));
}

Ptr<RenderTexture> FullscreenBackgroundHelper::CaptureScreenshotTexture() {
    const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
    const Ref<Camera> camera = brain ? brain->OutputCamera() : nullptr;
    if (!camera) return nullptr;
    EnsureRenderTexture();
    // The old target is stored here, before the next line replaces it, and comes back when the
    // function is left. Otherwise the camera would go on drawing into the texture.
    const Finally restore([camera, target = camera->Target()] { camera->SetTarget(target); });
    camera->SetTarget(_rt);
    camera->RenderNow();
    return _rt;
}

void FullscreenBackgroundHelper::CreateAndShowFullscreenBg() {
    const Ptr<RenderTexture> picture = CaptureScreenshotTexture();
    if (!picture || !_backgroundImage) return;
    _backgroundImage->SetTexture(picture);
    FitPicture();
    _blur.Kill();
    // Sharp at once, without waiting for the delay of the new tween.
    SetBlur(0);
    _blur = Tween::Value(0.f, 1.f, _animSet.Duration, Bind<&FullscreenBackgroundHelper::SetBlur>(this))
                .SetEase(_animSet)
                .SetDelay(_animSet.GetDelay())
                .SetUnscaled();
    SetActiveWithAnimation(_backgroundImage);
}

void FullscreenBackgroundHelper::FitPicture() {
    if (!_rt || !_backgroundImage) return;
    const Vector2 place = RectOf(*this)->Size();
    if (place.X <= 0 || place.Y <= 0) return;
    // Compares the two shapes. A place of 2000 by 1000 and a texture of 400 by 300 give 2 * 300 /
    // 400 = 1.5, so part is 1 by 0.67: the full width and the middle two thirds of the height,
    // undistorted.
    const float wider = place.X / place.Y * static_cast<float>(_rt->Height()) / static_cast<float>(_rt->Width());
    const Vector2 part{std::min(wider, 1.f), std::min(1 / wider, 1.f)};
    _backgroundImage->SetUvRect({(Vector2::One - part) / 2, part});
}

void FullscreenBackgroundHelper::HideFullscreenBg() {
    _blur.Kill();
    SetBlur(0);
    SetInactiveWithAnimation(_backgroundImage);
}

}  // namespace game

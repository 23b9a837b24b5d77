/*
 * Registers a light with the lighting service and blends it to each preset the service hands over.
 * During a scene load it waits for the loaded message, otherwise it registers at once, and
 * registering brings the first preset. _animation holds whatever runs now, either the blend or the
 * colour loop that follows it, so that one Kill stops it. Construct has to come before OnStart.
 */
#include "game/rendering/lighting/DirectionalLightView.h"

#include "engine/drawing/Light.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/lighting/ILightingService.h"
#include "game/scenes/SceneCameraWarmupFlow.h"

namespace game {

DEFINE_REFLECTION(DirectionalLightView, NoBase, _light)
REGISTER_TYPE(DirectionalLightView);

void DirectionalLightView::Construct(ILightingService& lightingService, IMessagingService& messagingService,
                                     SceneCameraWarmupFlow& sceneCameraWarmupFlow) {
    _lightingService = &lightingService;
    _messagingService = &messagingService;
    _sceneCameraWarmupFlow = &sceneCameraWarmupFlow;
}

void DirectionalLightView::FillUnset() {
    if (!_light) _light = Owner().Get<Light>();
}

void DirectionalLightView::OnStart() {
    if (!_sceneCameraWarmupFlow->IsSceneLoadInProgress()) return _lightingService->Register(*this);
    _messagingService->Subscribe<SceneLoadedMessage>(Bind<&DirectionalLightView::RegisterAfterLoading>(this),
                                                     SubscriptionType::Permanent);
}

void DirectionalLightView::RegisterAfterLoading() {
    // The subscription is permanent, so it is taken back here, or each later load would register
    // again.
    _messagingService->Unsubscribe<SceneLoadedMessage>(Bind<&DirectionalLightView::RegisterAfterLoading>(this));
    _lightingService->Register(*this);
}

void DirectionalLightView::OnDestroy() {
    // For a view destroyed while it still waits for the loading to end.
    _messagingService->Unsubscribe<SceneLoadedMessage>(Bind<&DirectionalLightView::RegisterAfterLoading>(this));
    _lightingService->Unregister(*this);
    _animation.Kill();
}

void DirectionalLightView::ApplyPreset(const Ptr<const LightPreset>& preset) {
    if (!preset || !_light) return;
    const float seconds = _preset ? preset->TransitionDuration : 0;  // the first one is no change
    _preset = preset;
    // Otherwise two tweens would write to the same light.
    _animation.Kill();
    // The blend ends on colour A, where the loop begins, so the colour doesn't jump.
    const Color color = preset->HasColorAnimation ? preset->AnimColorA : preset->Color;
    Sequence transition = NewSequence();
    transition.Join(Tween::Rotate(_light->Owner().Transform(), Euler(preset->Rotation), seconds))
        .Join(Tween::Animate(_light, &Light::Intensity, &Light::SetIntensity, preset->Intensity, seconds))
        .Join(
            Tween::Animate(_light, &Light::ShadowStrength, &Light::SetShadowStrength, preset->ShadowStrength, seconds))
        .Join(Tween::Animate(_light, &Light::Color, &Light::SetColor, color, seconds));
    if (preset->HasColorAnimation) transition.OnComplete(Bind<&DirectionalLightView::StartColorLoop>(this));
    _animation = transition;
}

void DirectionalLightView::StartColorLoop() {
    // Kept in _animation, as with -1 the loop has no end of its own and runs until the next preset
    // or OnDestroy kills it.
    _animation = Tween::Animate(_light, &Light::Color, &Light::SetColor, _preset->AnimColorB, _preset->AnimDuration)
                     .SetEase(_preset->AnimCurve)
                     .SetLoops(-1, _preset->AnimLoopType);
}

}  // namespace game

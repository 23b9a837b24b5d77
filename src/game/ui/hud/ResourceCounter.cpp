/*
 * Holds one resource with its number and draws both. SetNumber keeps the count and the label in
 * step, so the formatter must be there before it is called.
 */
#include "game/ui/hud/ResourceCounter.h"

#include "game/config/GameConfig.h"
#include "game/economy/IBigNumberFormatter.h"
#include "game/economy/resources/ResourceData.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ResourceCounter, NoBase, _resource, _icon, _counter, _button)
REGISTER_TYPE(ResourceCounter);

void ResourceCounter::OnWake() {
    // Reads _resource at the tap, so a later SetResource needs no new subscription.
    if (_button) _button->Subscribe(Bind(this, [this] { OnClicked(_resource); }));
}

void ResourceCounter::SetResource(const Ptr<ResourceData>& resource) {
    _resource = resource;
    _icon->SetSprite(resource->Icon);
}

void ResourceCounter::SetNumber(int value) {
    _count = value;
    _counter->SetText(_formatter->Format(value));
}

void ResourceCounter::PlayBounceAnimation() {
    const InGameConfig& config = GameConfig::Instance->UI->InGame;
    _bounce.Kill(true);
    Transform& place = Owner().Transform();
    // Starts from the normal size, so bounces in quick succession don't add up.
    place.SetLocalScale(Vector3::One);
    // Two yoyo loops go out and back: a coefficient of 0.2 gives 1, 1.2 and 1 again, in twice the
    // duration.
    _bounce = Tween::Scale(place, 1 + config.CounterScalingCoef, config.CounterScalingDuration)
                  .SetEase(config.CounterScalingCurve)
                  .SetLoops(2, LoopType::Yoyo)
                  .SetUnscaled();
}

}  // namespace game

/*
 * Fills and moves one plate of the interface. The setters for icon, price and attack state write
 * straight into the image and label parts, while SetDirection works over time and has to be called
 * again in later frames until the arrow has come round. Visibility is kept in a flag of its own,
 * so that repeated requests don't start the animations again.
 */
#include "game/interaction/plates/InteractionPlateView.h"

#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

#include <numbers>

namespace game {

DEFINE_REFLECTION(InteractionPlateView, NoBase, _icon, _price, _affordableColor, _unaffordableColor, _state,
                  _defaultState, _attackState, _arrow, _arrowOffset, _arrowSpeed)
REGISTER_TYPE(InteractionPlateView);

namespace {

// A plate without this part is left as it is. A null sprite switches the image off, so that no
// blank rectangle stays, and the next real sprite switches it on again.
void Show(const Ref<Image>& image, const Ptr<Sprite>& sprite) {
    if (!image) return;
    image->SetSprite(sprite);
    image->SetEnabled(sprite != nullptr);
}

}  // namespace

void InteractionPlateView::SetIcon(const Ptr<Sprite>& icon) { Show(_icon, icon); }

void InteractionPlateView::SetPrice(int amount, const Ptr<Sprite>& icon, bool isAffordable) {
    SetIcon(icon);
    _price->SetText(std::to_string(amount));
    _price->SetColor(isAffordable ? _affordableColor : _unaffordableColor);
}

void InteractionPlateView::SetAttackState(bool isAttacking) {
    Show(_state, isAttacking ? _attackState : _defaultState);
}

void InteractionPlateView::SetDirection(Vector2 direction) {
    if (!_arrow) return;
    // An upward direction (0, 1) gives 90 degrees, and with an offset of -90 the arrow's rotation
    // becomes 0: that fits a drawing that points up.
    const float angle = std::atan2(direction.Y, direction.X) * 180 / std::numbers::pi_v<float> + _arrowOffset;
    const float now = _arrow->LocalEulerAngles().Z;
    // The shorter way round, between -180 and 180. From 350 to 10 the plain difference is -340,
    // which the remainder turns into 20.
    const float left = std::remainder(angle - now, 360.f);
    // At 540 degrees/s and 60 frames per second a call turns the arrow by 9 degrees at most; the
    // clamp keeps it from overshooting.
    const float most = _arrowSpeed * Clock::Delta();
    _arrow->SetLocalEulerAngles({0, 0, now + std::clamp(left, -most, most)});
}

void InteractionPlateView::SetAnchoredPosition(Vector2 position) {
    // The cast isn't checked: the plate must sit on an object whose transform is a RectTransform.
    static_cast<RectTransform&>(Owner().Transform()).SetAnchoredPosition(position);
}

void InteractionPlateView::SetVisible(bool isVisible) {
    // Stores the wish and compares it with the one before, so a call in each frame starts an
    // animation on a change and not again.
    if (std::exchange(_isVisible, isVisible) == isVisible) return;
    isVisible ? SetActiveWithAnimation(Ref<Object>(this)) : SetInactiveWithAnimation(Ref<Object>(this));
}

}  // namespace game

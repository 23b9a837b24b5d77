/*
 * Draws a dot as selected or neutral by sprite, tint and an animated scale, and reports presses
 * with itself as the argument.
 */
#include "game/ui/raids/SwipeDot.h"

namespace game {

DEFINE_REFLECTION(SwipeDot, BaseButton, _icon, _selected, _neutral)
REGISTER_TYPE(SwipeDot);

void SwipeDot::InitializeAnimation(float selectedScale, float neutralScale, float scaleDuration, Ease scaleCurve) {
    _selectedScale = selectedScale;
    _neutralScale = neutralScale;
    _scaleDuration = scaleDuration;
    _scaleCurve = scaleCurve;
}

void SwipeDot::SetSelectedMode() {
    _icon->SetColor(Color::White);
    _icon->SetSprite(_selected);
    SetScale(_selectedScale);
}
void SwipeDot::SetNeutralMode() {
    _icon->SetColor({0.5f, 0.5f, 0.5f, 1});
    _icon->SetSprite(_neutral);
    SetScale(_neutralScale);
}

void SwipeDot::SetScale(float scale) {
    // The running tween goes first, or two would pull at the same scale when the mode changes
    // quickly.
    _scaleTween.Kill();
    _scaleTween = Tween::Scale(_icon->Owner().Transform(), scale, _scaleDuration).SetEase(_scaleCurve).SetUnscaled();
}

void SwipeDot::PressAction() {
    BaseButton::PressAction();
    // Passing itself lets one handler tell several dots apart.
    OnPressed(*this);
}

}  // namespace game

/*
 * Drives two sliders and a fading group from health values. A change moves one slider at once and
 * the other after a delay, which leaves the piece between them visible; UpdateHealth and
 * RecoverHealth differ in which of the two waits. Visibility runs beside this: a bar shown for a
 * while fades in and starts a timer, which later fades it out and switches the object off. Each
 * tween has its own handle, and the old one is killed before a new one takes its place.
 */
#include "game/entities/weapons/HealthBar.h"

#include "engine/interface/controls/Slider.h"
#include "game/config/GameConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(BaseHealthBar, NoBase, _extraGroup, _group, _healthBar, _damageBar)
REGISTER_TYPE(HealthBar);

namespace {

const EnemyHealthBarConfig& Motion() { return GameConfig::Instance->Enemy->HealthBar; }
const HealthBarBlock& Appearance() { return GameConfig::Instance->UI->HealthBar; }

float Fraction(int current, int max) {
    // A max below 1 gives an empty bar instead of a division by zero. 30 of 120 gives 0.25, and
    // 150 of 120 is cut to 1.
    return max < 1 ? 0 : Clamp01(static_cast<float>(current) / static_cast<float>(max));
}

}  // namespace

void BaseHealthBar::Init() { SetHealth(1); }

void BaseHealthBar::Restore() {
    // All motion has to stop before Init, or a leftover tween would go on changing the bar that
    // was just filled.
    _delayedDeactivation.Cancel();
    _healthUpdateTween.Kill();
    _damageUpdateTween.Kill();
    _fadeTween.Kill();
    Init();
}

// Whether it is seen

void BaseHealthBar::Activate() {
    Owner().SetActive(true);
    // Fades from whatever opacity it has now. A timer that is already running isn't put off by
    // this; RestoreDeactivation does that.
    FadeTo(1);
}

void BaseHealthBar::ActivateTemporary() {
    Activate();
    RestoreDeactivation();
}

void BaseHealthBar::RestoreDeactivation() {
    _delayedDeactivation.Cancel();
    _delayedDeactivation = After(Appearance().LifeTime, Bind<&BaseHealthBar::SmoothDeactivate>(this));
}

void BaseHealthBar::Deactivate() {
    _delayedDeactivation.Cancel();
    // A fade left running would change the opacity again after it was set to 0.
    _fadeTween.Kill();
    _group->SetAlpha(0);
    OnDeactivated();
    Owner().SetActive(false);
}

void BaseHealthBar::SmoothDeactivate() {
    _delayedDeactivation.Cancel();
    // The switching off hangs on this very tween, so an Activate during the fade kills both
    // together and the bar stays.
    FadeTo(0).OnComplete(Bind(this, [this] {
        OnDeactivated();
        Owner().SetActive(false);
    }));
}

void BaseHealthBar::ExtraGroupAlpha(float alpha) {
    if (_extraGroup) _extraGroup->SetAlpha(alpha);
}

Tween BaseHealthBar::FadeTo(float alpha) {
    _fadeTween.Kill();
    _fadeTween = Tween::Fade(_group, alpha, Appearance().FadingDuration).SetEase(Appearance().FadingCurve);
    return _fadeTween;
}

// What it shows

void BaseHealthBar::SetHealth(float value) {
    // Sets the opacity but doesn't switch the object on. Running tweens go on, save that of the
    // damage bar when the value is 0, which is why Restore kills them all first.
    _group->SetAlpha(1);
    _damageBar->SetValue(value);
    UpdateHealthBar(value);
}

void BaseHealthBar::DelayedHealthUpdateValue(float value) { MoveHealth(value, Motion().DamageUpdateDelay); }
void BaseHealthBar::DelayedUpdateDamageValue(float value) { MoveDamage(value, Motion().DamageUpdateDelay); }

void BaseHealthBar::MoveHealth(float value, float delay) {
    _healthUpdateTween.Kill();
    // Goes through UpdateHealthBar instead of straight to the slider, so that the damage bar is
    // emptied at the moment the shown health reaches 0.
    _healthUpdateTween = Tween::Animate(*this, &BaseHealthBar::ShownHealth, &BaseHealthBar::UpdateHealthBar, value,
                                        Motion().HealthUpdateDuration)
                             .SetEase(Motion().HealthUpdateCurve)
                             .SetDelay(delay);
}

void BaseHealthBar::MoveDamage(float value, float delay) {
    _damageUpdateTween.Kill();
    _damageUpdateTween =
        Tween::Animate(_damageBar, &Slider::Value, &Slider::SetValue, value, Motion().DamageUpdateDuration)
            .SetEase(Motion().DamageUpdateCurve)
            .SetDelay(delay);
}

float BaseHealthBar::ShownHealth() const { return _healthBar->Value(); }

void BaseHealthBar::UpdateHealthBar(float value) {
    _healthBar->SetValue(value);
    if (value > 0) return;
    _damageUpdateTween.Kill();  // nothing trails behind the dead
    _damageBar->SetValue(0);
}

void HealthBar::UpdateHealth(int current, int max) {
    ActivateTemporary();
    // From 1 to 0.6, the front slider starts at once, and the piece up to 1 stays until the damage
    // bar follows after DamageUpdateDelay.
    UpdateHealthValue(Fraction(current, max));
    DelayedUpdateDamageValue(Fraction(current, max));
}

void HealthBar::RecoverHealth(int current, int max) {
    ActivateTemporary();
    // From 0.4 to 0.7, the damage bar starts towards 0.7 at once and the health fills up to it
    // after the delay.
    DelayedHealthUpdateValue(Fraction(current, max));
    UpdateDamageValue(Fraction(current, max));
}

}  // namespace game

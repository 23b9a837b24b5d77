#pragma once

namespace game {

/// A bar that shows for a while how much health is left. Behind it a second one trails, so that a hit leaves a piece
/// that drains away. Values are 0..1.
class BaseHealthBar : public Component {
public:
    /// Each time that it is hidden.
    Event<> OnDeactivated;

    /// Full and seen.
    void Init();
    /// The same, whatever it was doing.
    void Restore();
    void Activate();
    /// Until its time is over, which begins anew with each call.
    void ActivateTemporary();
    /// Only begins its time anew.
    void RestoreDeactivation();
    void Deactivate();
    void SmoothDeactivate();
    /// A second opacity, for whoever hides bars for reasons of his own.
    void ExtraGroupAlpha(float alpha);

    /// Both at once, without any motion.
    void SetHealth(float value);
    void UpdateHealthValue(float value) { MoveHealth(value, 0); }
    void DelayedHealthUpdateValue(float value);
    void UpdateDamageValue(float value) { MoveDamage(value, 0); }
    void DelayedUpdateDamageValue(float value);

    DECLARE_REFLECTION(BaseHealthBar)

private:
    void MoveHealth(float value, float delay);
    void MoveDamage(float value, float delay);
    float ShownHealth() const;
    void UpdateHealthBar(float value);
    Tween FadeTo(float alpha);

    Optional<CanvasGroup> _extraGroup;
    Ref<CanvasGroup> _group;
    Ref<Slider> _healthBar;
    Ref<Slider> _damageBar;
    Tween _healthUpdateTween;
    Tween _damageUpdateTween;
    Tween _fadeTween;
    TimerHandle _delayedDeactivation;
};

/// The one above characters and enemies.
class HealthBar final : public BaseHealthBar {
public:
    /// After damage.
    void UpdateHealth(int current, int max);
    /// After healing: the trailing bar goes ahead.
    void RecoverHealth(int current, int max);
    REFLECT_DERIVED(HealthBar, BaseHealthBar)
};

}  // namespace game

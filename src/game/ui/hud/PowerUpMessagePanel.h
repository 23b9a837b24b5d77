#pragma once

namespace game {

/// Tells how the player's power changes: counts there, says by how much, and goes after a moment of rest. All in real
/// time, so also over a window that stops the game. On the place where the panel shows.
class PowerUpMessagePanel final : public Component {
public:
    void Construct(Optional<ITotalPowerProvider> totalPower, Optional<SoundHandler> sounds);
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    DECLARE_REFLECTION(PowerUpMessagePanel)

private:
    /// For other panels, on the static hub.
    struct OnTold {
        int Power = 0;
    };

    void ShowSoon(int previous, int current);
    void Show(int previous, int current);
    void Hide();
    void CountTo(int current, int difference);
    void Bounce();

    Ref<SceneObject> _panel;
    Ref<Label> _powerCounter;
    Ref<Label> _diffCounter;
    Ref<Graphic> _arrow;  // points up
    Color _positiveDifColor;
    Color _negativeDifColor;
    float _lifetime = 1.5f;    // after the last change
    float _countDelay = 0.4f;  // in which she reads the difference
    float _countDuration = 0.7f;
    float _bounceScale = 0.15f;

    Ref<ITotalPowerProvider> _totalPower;
    Ref<SoundHandler> _sounds;
    Subscriptions _whileItLives;
    Subscriptions _subscriptions;
    int _told = 0;    // the power that the player knows of
    int _before = 0;  // the changes that wait to be shown
    int _shown = 0;   // the number on the panel
    Tween _delay;
    Tween _rest;
    Tween _counting;
    Tween _bounce;
};

}  // namespace game

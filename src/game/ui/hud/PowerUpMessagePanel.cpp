/*
 * Gathers changes of the total power for a moment, then shows the panel, rolls its number to the
 * new value and hides it after a rest. ShowSoon gathers, Show starts the count and the rest, and
 * Hide reports the number reached. That report is what OnEnable compares with, so a change made
 * while the panel was away is caught up later.
 */
#include "game/ui/hud/PowerUpMessagePanel.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(PowerUpMessagePanel, NoBase, _panel, _powerCounter, _diffCounter, _arrow, _positiveDifColor,
                  _negativeDifColor, _lifetime, _countDelay, _countDuration, _bounceScale)
REGISTER_TYPE(PowerUpMessagePanel);

void PowerUpMessagePanel::Construct(Optional<ITotalPowerProvider> totalPower, Optional<SoundHandler> sounds) {
    _totalPower = totalPower;
    _sounds = sounds;
}

void PowerUpMessagePanel::OnWake() {
    if (_totalPower) _told = _totalPower->GetTotalPowerValue();
    // Heard for life, also while disabled: when one panel has told a change, the others needn't
    // repeat it. Hide reaches its own _told by this way too.
    _whileItLives.Hear<OnTold>(Bind(this, [this](const OnTold& told) { _told = told.Power; }));
}

void PowerUpMessagePanel::OnEnable() {
    _panel->SetActive(false);
    if (!_totalPower) return;
    _subscriptions.Add(_totalPower->OnValueChanged, Bind<&PowerUpMessagePanel::ShowSoon>(this));
    const int power = _totalPower->GetTotalPowerValue();
    // If the panel was disabled before Hide, _told is still the old number, and the change is
    // shown again here.
    if (power != _told) ShowSoon(_told, power);
}

void PowerUpMessagePanel::OnDisable() {
    _subscriptions.Clear();
    for (Tween* tween : {&_delay, &_rest, &_counting}) tween->Kill();
    _bounce.Kill(true);
    _panel->SetActive(false);
}

/// Several changes at once are shown as one.
void PowerUpMessagePanel::ShowSoon(int previous, int current) {
    constexpr float Delay = 0.2f;
    // Only the first change of a batch sets the start, and each further one restarts the delay.
    // 100 to 120 and soon 120 to 150 become one Show(100, 150).
    if (!_delay.IsAlive()) _before = previous;
    _delay.Kill();
    // Power that went and came back within the delay, as 100 to 120 to 100, shows nothing.
    if (current == _before) return;
    _delay = DelayedCall(Delay, Bind(this, [this, current] { Show(_before, current); })).SetUnscaled();
}

void PowerUpMessagePanel::Show(int previous, int current) {
    if (!_rest.IsAlive()) _shown = previous;  // else it counts on from where it is
    SetActiveWithAnimation(_panel, {}, true);
    _rest.Kill();
    _rest = DelayedCall(_lifetime, Bind<&PowerUpMessagePanel::Hide>(this)).SetUnscaled();
    CountTo(current, current - previous);
    Bounce();
    if (!_sounds) return;
    const SoundsConfig& sounds = *GameConfig::Instance->Sounds;
    _sounds->PlayUI(current > previous ? sounds.PowerUpSound : sounds.PowerDownSound);
}

void PowerUpMessagePanel::Hide() {
    // Told only after the full rest, so a change cut short by OnDisable doesn't count as seen.
    EventHolder<OnTold>::CallEvent({_shown});
    SetInactiveWithAnimation(_panel);
}

void PowerUpMessagePanel::CountTo(int current, int difference) {
    const bool isGain = difference > 0;
    const Color color = isGain ? _positiveDifColor : _negativeDifColor;
    _diffCounter->SetColor(color);
    _arrow->SetColor(color);
    _arrow->Owner().Transform().SetLocalRotation(Euler(0, 0, isGain ? 0 : 180));

    // A copy, because show overwrites _shown at each step and must still reckon from where the
    // count began.
    const int start = _shown;
    const auto show = [this, start, current, difference, isGain](float progress) {
        _shown = RoundToInt(Lerp(static_cast<float>(start), static_cast<float>(current), progress));
        _powerCounter->SetText(std::to_string(_shown));
        // The difference shrinks while the number grows: from 100 and +50 to 150 and +1. It stops
        // at 1 or -1, so a zero is never shown before the label goes. A loss brings its own minus
        // sign.
        const int left = RoundToInt(Lerp(static_cast<float>(difference), isGain ? 1.f : -1.f, progress));
        _diffCounter->SetText(Format(isGain ? "+{0}" : "{0}", left));
    };
    // Writes the first numbers at once, as the tween waits for _countDelay before its first step.
    show(0);
    _diffCounter->Owner().SetActive(true);
    _counting.Kill();
    _counting = Tween::Value(0.f, 1.f, _countDuration, Bind(this, show))
                    .SetDelay(_countDelay)
                    .SetEase(Ease::OutCubic)
                    .SetUnscaled()
                    .OnComplete(Bind(this, [this] { _diffCounter->Owner().SetActive(false); }));
}

void PowerUpMessagePanel::Bounce() {
    _bounce.Kill(true);
    _bounce =
        Tween::PunchScale(_powerCounter->Owner().Transform(), Vector3::One * _bounceScale, 0.4f, 1, 0).SetUnscaled();
}

}  // namespace game

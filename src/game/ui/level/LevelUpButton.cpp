/*
 * Keeps the level button up to date while it is subscribed: the counted power, an arrow for a new
 * level, and a bounce with a delayed sound if a perk has been reset. The sources of power and
 * sound are optional, and without them those parts are left out. A press only raises an event, and
 * whoever hears it opens the roadmap.
 */
#include "game/ui/level/LevelUpButton.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/buttons/ButtonBounce.h"

namespace game {

DEFINE_REFLECTION(LevelUpButton, BaseButton, _powerPlate, _powerCounter, _flowingUpArrow, _proposeBounceAnimator,
                  _notificationAudio, _notificationAudioDelay)
REGISTER_TYPE(LevelUpButton);

void LevelUpButton::Construct(ICharacterLevelSystem& levels, Optional<ITotalPowerProvider> totalPower,
                              Optional<SoundHandler> sounds) {
    _levels = &levels;
    _totalPower = totalPower;
    _sounds = sounds;
}

void LevelUpButton::OnSubscribe() {
    _subscriptions.Add(_levels->OnNextLevel, Bind(this, [this] { _flowingUpArrow->SetActive(true); }));
    _powerPlate->SetActive(false);
    if (_totalPower) {
        const int power = _totalPower->GetTotalPowerValue();
        // Equal values make the count last 0 seconds, so the present power stands there at once.
        ShowPower(power, power);
        _subscriptions.Add(_totalPower->OnValueChanged, Bind<&LevelUpButton::ShowPower>(this));
    }
    if (_levels->IsAnyPerkReseted()) RemindOfPerks();
}

void LevelUpButton::OnUnsubscribe() {
    _subscriptions.Clear();
    // Otherwise the delayed sound could still play after the button has gone.
    _notification.Kill();
    _proposeBounceAnimator->Stop();
}

void LevelUpButton::RemindOfPerks() {
    _proposeBounceAnimator->PlayLoop();
    if (!_sounds) return;
    _notification = DelayedCall(_notificationAudioDelay, Bind(this, [this] { _sounds->PlayUI(_notificationAudio); }));
}

void LevelUpButton::ShowPower(int before, int now) {
    constexpr float Duration = 0.6f;
    // One of the two is enough, so a fall from 12 to 0 is still counted down in view.
    _powerPlate->SetActive(before > 0 || now > 0);
    _counting.Animate(_powerCounter, static_cast<float>(before), static_cast<float>(now), before == now ? 0 : Duration,
                      Bind([](float value) { return std::to_string(RoundToInt(value)); }));
}

void LevelUpButton::PressAction() {
    _flowingUpArrow->SetActive(false);
    EventHolder<UIEvents::LevelsRoadmap::OnEnterClick>::CallEvent({});
}

}  // namespace game

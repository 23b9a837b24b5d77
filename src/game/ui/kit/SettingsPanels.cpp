/*
 * Connects the sound and vibration switches to the stored settings, and opens and closes the panel
 * that holds them. A click goes through SetSound or SetVibration, which change the setting, the
 * icon and the device together. The shared Init wires the buttons, and the settings button reaches
 * the subclass through TogglePanel. Both subclasses flip _isOpened at once and let the fade catch
 * up, so a click halfway turns it round.
 */
#include "game/ui/kit/SettingsPanels.h"

#include "engine/audio/AudioListener.h"
#include "game/device/TapticFeedback.h"
#include "game/save/ISettingsService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(BaseSettingsUI, NoBase, _background, _showSoundButton, _showVibrationButton, _settingsButton,
                  _soundButton, _vibrationButton, _sound, _vibration, _soundOn, _soundOff, _vibrationOn, _vibrationOff)
DEFINE_REFLECTION(SettingsUI, BaseSettingsUI)
REGISTER_TYPE(SettingsUI);
DEFINE_REFLECTION(SettingsPanelUI, BaseSettingsUI, _content, _settingsHolder, _showPrivacyPolicyButton,
                  _closeSettingsButton, _privacyPolicyButton, _fadeEase, _fadeDuration, _maxBackgroundFadeAlpha)
REGISTER_TYPE(SettingsPanelUI);

void BaseSettingsUI::Init() {
    const auto on = [this](const Ref<BaseButton>& button, const std::function<void()>& action) {
        // The action runs before the feedback, so the tap for the vibration switch comes after the
        // new setting has been applied.
        button->Subscribe(Bind(this, [action] {
            action();
            TapticFeedback::Selection();
        }));
    };
    on(_settingsButton, [this] { TogglePanel(); });
    on(_soundButton, [this] { SetSound(!_settingsService->SoundEnabled()); });
    on(_vibrationButton, [this] { SetVibration(!_settingsService->IsVibration()); });
    // Applies the stored values at the start, so that icons, volume and vibration agree with them
    // before any click.
    SetSound(_settingsService->SoundEnabled());
    SetVibration(_settingsService->IsVibration());
}

void BaseSettingsUI::SetSound(bool enable) {
    _settingsService->SetSoundEnabled(enable);
    _sound->SetSprite(enable ? _soundOn : _soundOff);
    AudioListener::SetVolume(enable ? 1 : 0);
}
void BaseSettingsUI::SetVibration(bool enable) {
    _settingsService->SetVibration(enable);
    _vibration->SetSprite(enable ? _vibrationOn : _vibrationOff);
    TapticFeedback::SetTapticOn(enable);
}

void BaseSettingsUI::ShowButtons(bool isShown) {
    // A switch that is turned off in the content stays hidden even when the panel opens.
    _soundButton->Owner().SetActive(isShown && _showSoundButton);
    _vibrationButton->Owner().SetActive(isShown && _showVibrationButton);
}
std::vector<Ref<Graphic>> BaseSettingsUI::Graphics() const {
    std::vector<Ref<Graphic>> graphics{_background, _sound, _vibration};
    for (const Ref<BaseButton>& button : {_soundButton, _vibrationButton}) {
        // A button without an image of its own is left out.
        if (const Ref<Image> image = button->Owner().Get<Image>()) graphics.push_back(image);
    }
    return graphics;
}

void SettingsUI::TogglePanel() {
    constexpr float FadeTime = 0.2f;
    _isOpened = !_isOpened;
    _fade.Kill();
    // Opening needs the buttons active before the fade; closing keeps them until it has ended, or
    // they would vanish at once.
    if (_isOpened) ShowButtons(true);
    const auto show = [this](float alpha) {
        for (const Ref<Graphic>& graphic : Graphics()) graphic->SetAlpha(alpha);
    };
    const float end = _isOpened ? 1 : 0;
    // Opening runs from 0 to 1 and closing from 1 to 0, as the start is 1 - end.
    _fade = Tween::Value(1 - end, end, FadeTime, Bind(this, show)).SetEase(Ease::Linear).OnComplete(Bind(this, [this] {
        if (!_isOpened) ShowButtons(false);
    }));
}

void SettingsPanelUI::Init() {
    BaseSettingsUI::Init();
    // Here the switches stay active, and the content group hides them together with the rest of
    // the panel.
    ShowButtons(true);
    _privacyPolicyButton->Owner().SetActive(_showPrivacyPolicyButton);
    SetReachable(false);
    _content->SetAlpha(0);
    _closeSettingsButton->Subscribe(Bind(this, [this] {
        // The panel stays reachable while it fades out, so a second click on the close button must
        // not open it again.
        if (_isOpened) TogglePanel();
        TapticFeedback::Selection();
    }));
    _privacyPolicyButton->Subscribe(Bind(this, [] { TapticFeedback::Selection(); }));
}

void SettingsPanelUI::SetReachable(bool isReachable) {
    _content->SetInteractable(isReachable);
    _content->SetBlocksRaycasts(isReachable);
}

void SettingsPanelUI::TogglePanel() {
    _isOpened = !_isOpened;
    // A closing fade that is cut off by opening must not go on to make the panel unreachable.
    _fade.Kill();
    Sequence fade = NewSequence();
    if (_isOpened) {
        SetReachable(true);
        // The closing fade has left the group at 0, and opening animates only the holder's scale
        // and the background.
        _content->SetAlpha(1);
        fade.Append(Tween::Scale(_settingsHolder, 1, _fadeDuration).From(Vector3::One * 0.5f).SetEase(_fadeEase))
            .Join(Tween::Fade(_background, _maxBackgroundFadeAlpha, _fadeDuration).From(0).SetEase(_fadeEase));
    } else {
        fade.Append(Tween::Fade(_content, 0, _fadeDuration).From(1).SetEase(_fadeEase))
            .Join(Tween::Fade(_background, 0, _fadeDuration).From(_maxBackgroundFadeAlpha).SetEase(_fadeEase));
        // Input is given up only when the panel is gone from view.
        fade.OnComplete(Bind(this, [this] { SetReachable(false); }));
    }
    _fade = fade;
}

}  // namespace game

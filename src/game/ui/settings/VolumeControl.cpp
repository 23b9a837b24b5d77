/*
 * Ties a toggle and a slider to one channel, music or sound. What they show comes from
 * ISettingsService, and what the player changes goes to the MusicController. The controls also
 * move each other, so each handler has to mind whether it sets the other one silently.
 */
#include "game/ui/settings/VolumeControl.h"

#include "engine/interface/controls/Slider.h"
#include "engine/interface/controls/Toggle.h"
#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"
#include "game/save/ISettingsService.h"

namespace game {

DEFINE_REFLECTION(VolumeControl, NoBase, _channel, _toggle, _slider)
REGISTER_TYPE(VolumeControl);

void VolumeControl::Construct(ISettingsService& settings, SoundHandler& sounds) {
    _settings = &settings;
    _sounds = &sounds;
}

void VolumeControl::OnWake() {
    _toggle->OnChanged.Add(Bind<&VolumeControl::HandleToggle>(this));
    _slider->OnChanged.Add(Bind<&VolumeControl::HandleSlider>(this));
}
void VolumeControl::OnEnable() {
    _toggle->SetSilently(IsOn());
    _slider->SetSilently(HeardVolume());
}

bool VolumeControl::IsOn() const { return _channel == Channel::Music ? _settings->IsMusic() : _settings->IsSound(); }
float VolumeControl::HeardVolume() const {
    if (!IsOn()) return 0;
    return _channel == Channel::Music ? _settings->MusicVolume() : _settings->SoundVolume();
}

void VolumeControl::HandleToggle(bool isOn) {
    constexpr float Audible = 0.1f;
    MusicController& mixer = _sounds->MusicController();
    _channel == Channel::Music ? mixer.SetMusicToggle(isOn) : mixer.SetSoundToggle(isOn);
    _slider->SetSilently(HeardVolume());
    // Switched on at a volume of 0, it would still be silent. SetValue isn't silent, so 0.1 goes
    // through HandleSlider and reaches the mixer too.
    if (isOn && _slider->Value() == 0) _slider->SetValue(Audible);
}

void VolumeControl::HandleSlider(float volume) {
    MusicController& mixer = _sounds->MusicController();
    _channel == Channel::Music ? mixer.SetMusicVolume(volume, true) : mixer.SetSoundVolume(volume, true);
    // Dragged down to 0, the channel goes off; dragged from 0 to 0.3, it comes on.
    _toggle->SetOn(volume > 0);
}

}  // namespace game

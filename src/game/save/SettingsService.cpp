/*
 * Puts a setting into the record, saves it at once, and then announces a vibration change.
 */
#include "game/save/SettingsService.h"

namespace game {

template <class T>
void SettingsService::Set(T GameSettingsData::* field, T value) {
    (*_data).*field = value;
    _data.Save();
}

void SettingsService::SetVibration(bool value) {
    Set(&GameSettingsData::IsVibration, value);
    OnVibrationChanged(value);
}

}  // namespace game

#include "game/save/SettingsService.h"

#include "game/save/ISaveService.h"

namespace game {

GameSettingsData& SettingsService::Data() const {
    if (!_cache) _cache = _saveService.Load<GameSettingsData>(SettingsDataKey);
    return *_cache;
}

template <class T>
void SettingsService::Set(T GameSettingsData::* field, T value) {
    Data().*field = value;
    _saveService.Save(SettingsDataKey, Data());
}

void SettingsService::SetVibration(bool value) {
    Set(&GameSettingsData::IsVibration, value);
    OnVibrationChanged(value);
}

}  // namespace game

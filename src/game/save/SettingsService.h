/*
 * Keeps the player's settings in one saved record. The getters read it, and the setters go through
 * Set, which writes one field and saves the whole record. The first use of _data, a read or a
 * change, loads what is stored, so construction touches no save.
 */
#pragma once

#include "game/save/ISettingsService.h"
#include "game/save/SavedRecord.h"

namespace game {

struct GameSettingsData : RootSaveData {
    static constexpr std::string_view SaveKey = "SettingsData";

    // Switch and volume are kept apart: music turned off at 0.3 is still at 0.3 when it is turned
    // on again.
    bool IsMusic = true;
    float MusicValue = 1;
    bool IsSound = true;
    float SoundValue = 1;
    bool IsVibration = true;
    bool SoundEnabled = true;
    // A new field must be listed here too, or reflection won't carry it into the save.
    REFLECT_DERIVED(GameSettingsData, RootSaveData, IsMusic, MusicValue, IsSound, SoundValue, IsVibration, SoundEnabled)
};

class SettingsService final : public Object, public ISettingsService {
public:
    explicit SettingsService(ISaveService& saveService) : _data(saveService) {}

    bool IsVibration() const override { return _data->IsVibration; }
    bool IsMusic() const override { return _data->IsMusic; }
    bool IsSound() const override { return _data->IsSound; }
    bool SoundEnabled() const override { return _data->SoundEnabled; }
    float MusicVolume() const override { return _data->MusicValue; }
    float SoundVolume() const override { return _data->SoundValue; }

    void SetVibration(bool value) override;
    void SetMusic(bool value) override { Set(&GameSettingsData::IsMusic, value); }
    void SetSound(bool value) override { Set(&GameSettingsData::IsSound, value); }
    void SetSoundEnabled(bool value) override { Set(&GameSettingsData::SoundEnabled, value); }
    void SetMusicVolume(float value) override { Set(&GameSettingsData::MusicValue, value); }
    void SetSoundVolume(float value) override { Set(&GameSettingsData::SoundValue, value); }

private:
    template <class T>
    void Set(T GameSettingsData::* field, T value);

    SavedRecord<GameSettingsData> _data;
};

}  // namespace game

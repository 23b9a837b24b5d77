#pragma once

#include "game/save/ISettingsService.h"
#include "game/save/RootSaveData.h"

#include <optional>

namespace game {

class ISaveService;

struct GameSettingsData : RootSaveData {
    bool IsMusic = true;
    float MusicValue = 1;
    bool IsSound = true;
    float SoundValue = 1;
    bool IsVibration = true;
    bool SoundEnabled = true;
    REFLECT_DERIVED(GameSettingsData, RootSaveData, IsMusic, MusicValue, IsSound, SoundValue, IsVibration, SoundEnabled)
};

class SettingsService final : public Object, public ISettingsService {
public:
    static constexpr std::string_view SettingsDataKey = "SettingsData";

    explicit SettingsService(ISaveService& saveService) : _saveService(saveService) {}

    bool IsVibration() const override { return Data().IsVibration; }
    bool IsMusic() const override { return Data().IsMusic; }
    bool IsSound() const override { return Data().IsSound; }
    bool SoundEnabled() const override { return Data().SoundEnabled; }
    float MusicVolume() const override { return Data().MusicValue; }
    float SoundVolume() const override { return Data().SoundValue; }

    void Initialize() override { Data(); }
    void SetVibration(bool value) override;
    void SetMusic(bool value) override { Set(&GameSettingsData::IsMusic, value); }
    void SetSound(bool value) override { Set(&GameSettingsData::IsSound, value); }
    void SetSoundEnabled(bool value) override { Set(&GameSettingsData::SoundEnabled, value); }
    void SetMusicVolume(float value) override { Set(&GameSettingsData::MusicValue, value); }
    void SetSoundVolume(float value) override { Set(&GameSettingsData::SoundValue, value); }

private:
    GameSettingsData& Data() const;
    template <class T>
    void Set(T GameSettingsData::* field, T value);

    ISaveService& _saveService;
    mutable std::optional<GameSettingsData> _cache;
};

}  // namespace game

/*
 * Defines the record of the player's place in the world and the service that owns it. Getters read
 * straight from the record in memory, and setters change it there and then save it whole.
 */
#pragma once

#include "game/save/ILevelSaveService.h"
#include "game/save/SavedRecord.h"

namespace game {

struct LevelSaveData : RootSaveData {
    // Stored records are found by this key, so another value would leave existing progress unread.
    static constexpr std::string_view SaveKey = "GeneralData";

    bool IsInitialized = false;
    float CheckPointX = 0;
    float CheckPointY = 0;
    float CheckPointZ = 0;
    std::string CurrentScene;
    int CurrentSceneLevel = 0;
    std::vector<int> ActivatedLootableZones;  // as they were opened
    // A new member has to be named here too, or it won't be saved.
    REFLECT_DERIVED(LevelSaveData, RootSaveData, IsInitialized, CheckPointX, CheckPointY, CheckPointZ, CurrentScene,
                    CurrentSceneLevel, ActivatedLootableZones)
};

class LevelSaveService final : public Object, public ILevelSaveService {
public:
    static constexpr int CurrentVersion = 1;

    explicit LevelSaveService(ISaveService& saveService) : _data(saveService) {}

    bool IsLevelInitialized() const override { return _data->IsInitialized; }
    void SetAsInitialized() override;
    void SaveCheckPoint(Vector3 position) override;
    Vector3 GetCheckPoint() const override { return {_data->CheckPointX, _data->CheckPointY, _data->CheckPointZ}; }
    void DefaultCheckPoint() override { SetCheckPoint(Vector3::Zero); }
    // Refers into the record itself, so the next SaveCurrentScene changes what the caller sees
    // through it.
    const std::string& CurrentScene() const override { return _data->CurrentScene; }
    void SaveCurrentScene(std::string sceneId) override;
    bool IsZoneActivated(int id) const override;
    void ActivateZone(int id) override;

private:
    void SetCheckPoint(Vector3 position);
    void Save();

    SavedRecord<LevelSaveData> _data;
};

}  // namespace game

#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct LootboxCollectedSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "LootboxCollectedSaveData";

    LootboxCollectedSaveData() { Version = 2; }
    std::vector<std::string> CollectedLootboxes;  // keys of their places
    REFLECT_DERIVED(LootboxCollectedSaveData, RootSaveData, CollectedLootboxes)
};

/// The chests of the world that the player has opened.
class LootboxSpawnerSaveHandler final : public Object {
public:
    explicit LootboxSpawnerSaveHandler(ISaveService& saveService) : _record(saveService) {}
    bool IsCollected(const std::string& saveKey) const;
    void MarkCollected(const std::string& saveKey);
    Event<const std::string&> OnCollected;
    /// It stands there again when its scene is loaded next: the player left without what was in it.
    void Forget(const std::string& saveKey);

private:
    SavedRecord<LootboxCollectedSaveData> _record;
};

}  // namespace game

#pragma once

#include "game/lootbox/world/Lootbox.h"

namespace game {

class LootboxSpawnerSaveHandler;

/// A place for a chest, which stands there until it is opened, once for ever.
class LootboxSpawner final : public Component {
public:
    void Construct(LootboxSpawnerSaveHandler& saves) { _saves = &saves; }
    void OnWake() override;

private:
    std::string _saveKey;  // stored in saves, so it never changes
    std::string _dropID;
    Ptr<Lootbox> _lootboxPrefab;
    bool _alwaysSpawn = false;        // also when it was opened before
    bool _tutorialFreeSpawn = false;  // it costs nothing

    LootboxSpawnerSaveHandler* _saves = nullptr;
    Ref<Lootbox> _lootbox;
    DECLARE_REFLECTION(LootboxSpawner)
};

}  // namespace game

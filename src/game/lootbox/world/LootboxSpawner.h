#pragma once

#include "game/lootbox/world/Lootbox.h"

namespace game {

class ILootboxService;
class LootboxSpawnerSaveHandler;

/// A place for a chest, which stands there until it is opened, once for ever.
class LootboxSpawner final : public Component {
public:
    void Construct(Container& container, ILootboxService& lootboxes, LootboxSpawnerSaveHandler& saves);
    const std::string& UniqueID() const { return _saveKey; }

    void OnWake() override;
    DECLARE_REFLECTION(LootboxSpawner)

private:
    void GiveLoot(LootboxOpenContext context);

    std::string _saveKey;  // stored in saves, so it never changes
    std::string _dropID;
    Ptr<Lootbox> _lootboxPrefab;
    bool _alwaysSpawn = false;        // also when it was opened before
    bool _tutorialFreeSpawn = false;  // it costs nothing

    Container* _container = nullptr;
    ILootboxService* _lootboxes = nullptr;
    LootboxSpawnerSaveHandler* _saves = nullptr;
    Ref<Lootbox> _lootbox;
};

}  // namespace game

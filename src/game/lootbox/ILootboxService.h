#pragma once

#include "game/lootbox/LootboxData.h"
#include "game/lootbox/LootboxDrop.h"

namespace game {

class Lootbox;

/// Opens chests. What is in one belongs to the player when the call returns, and comes to the disk together with what
/// she paid for it.
class ILootboxService {
public:
    virtual ~ILootboxService() = default;

    /// The task is done that brings chests. Told and stored, for who wants to know: chests themselves can be opened
    /// before.
    virtual bool IsFeatureUnlocked() const = 0;
    virtual void UnlockFeature() = 0;

    /// One in the world, known by the key of its place: it counts as collected from now on. Its window follows.
    virtual LootboxDrop OpenWorld(const std::string& saveKey, LootboxType type, const std::string& dropID,
                                  LootboxOpenContext context) = 0;
    /// One of the shop. Its window follows.
    virtual LootboxDrop Open(const Ptr<LootboxData>& data, const std::string& shopDropID, const std::string& dropID,
                             LootboxOpenContext context) = 0;
    /// The same without a window: for many at once, which the caller shows later with LootboxWindowOpenMessage.
    virtual LootboxDrop Roll(const Ptr<LootboxData>& data, const std::string& shopDropID, const std::string& dropID,
                             LootboxOpenContext context) = 0;

    // Chests that stand in the scene and can be opened.

    virtual void RegisterSpawnedLootbox(const Ref<Lootbox>& lootbox) = 0;
    virtual void UnregisterSpawnedLootbox(const Ref<Lootbox>& lootbox) = 0;
    /// Some may be gone with their scene.
    virtual const std::vector<Ref<Lootbox>>& GetSpawnedLootboxes() const = 0;

    Event<> OnFeatureUnlocked;
    /// Any chest, also one of the shop.
    Event<const LootboxData&, const LootboxDrop&> OnLootboxOpen;
    /// With the key of the chest's place in the world.
    Event<const std::string&, const LootboxData&, const LootboxDrop&> OnWorldLootboxOpen;
    // One of the shop. The later event comes when its window, if any, has been asked for.
    Event<const LootboxData&, const LootboxDrop&> OnRolled;
    Event<const LootboxData&, const LootboxDrop&> OnLaterRolled;
};

}  // namespace game

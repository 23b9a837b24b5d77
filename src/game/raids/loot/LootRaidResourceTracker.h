#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/economy/resources/ResourceSaveHandler.h"

namespace game {

class ILootRaidService;
class IResourceParticleService;
class ITransportService;
class LootRaidInfo;
struct ResourceAddedMessage;

struct RaidHaulSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "RaidHaulData";
    std::vector<ResourceEntry> Units;
    std::string WonRaidId;         // empty while it can still be lost
    std::vector<int> WantedFirst;  // what goes into the trunk first, once it is won
    REFLECT_DERIVED(RaidHaulSaveData, RootSaveData, Units, WonRaidId, WantedFirst)
};

/// What the things of a loot raid have given so far. It lies in the player's store, where all that she picks up goes,
/// but is hers only once she has claimed it: whatever ends the raid takes it out again, and so does the next start of a
/// game that was closed there. Had she won by then, that start brings home what the trunk takes by itself. Money is no
/// cargo: she may spend it at once.
class LootRaidResourceTracker final : public Object {
public:
    struct Services : Dependencies {
        ISaveService& Saves;
        IResourcesService& Resources;
        IResourceDataRepository& Catalogue;
        IResourceParticleService& Drops;
        IMessagingService& Messages;
        ILootRaidService& Raids;
        ITransportService& Transport;
    };
    explicit LootRaidResourceTracker(Services services) : _services(services), _record(services.Saves) {}

    /// After the drops' own start, which counts what was in the air.
    void Initialize();
    /// A loot raid begins. It ends with its scene.
    void StartTracking();
    /// From now on it can't be lost any more, also when the game is closed before she has claimed it.
    void MarkWon(const LootRaidInfo& raid);

    /// All of it, also what still flies to its counter, in the order in which it was first found.
    std::vector<ResourceCapacity> CollectedResources() const;
    int CountOf(const ResourceData& resource) const;
    /// What has reached its counter, for those who show it.
    int LandedCountOf(const ResourceData& resource) const;
    Event<> OnCollected;
    Event<> OnLanded;

    /// Out of the store with all of it, before anything is claimed or lost.
    void TakeBack();

private:
    void HandleDrop(const ResourceCapacity& drop);
    void HandleLanding(const ResourceAddedMessage& landing);
    void HandleSceneLoaded();
    void BringHome();

    Services _services;
    SavedRecord<RaidHaulSaveData> _record;
    std::map<int, int> _landed;
    std::vector<Ptr<ResourceData>> _money;
    bool _isTracking = false;
    bool _isSceneGoing = false;
};

}  // namespace game

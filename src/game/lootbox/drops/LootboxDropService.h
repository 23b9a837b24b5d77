#pragma once

#include "game/lootbox/drops/RollableDrops.h"

namespace game {

class ILootboxDropRemoteProvider;

/// Rolls what a chest holds. It gives nothing to anybody: that is up to ILootboxService.
class LootboxDropService final : public Object {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        IResourceDataRepository& Resources;
        ILootboxDropRemoteProvider& RemoteTables;
    };
    explicit LootboxDropService(const Services& services) : _services(services) {}

    /// Empty, with an error in the log, for a drop that there isn't.
    LootboxResolvedDrop Resolve(std::string_view dropID);
    /// Null for one that there isn't.
    const RollableDrop* Find(std::string_view dropID) { return Drops().Find(dropID); }

private:
    /// Read at the first use.
    const RollableDrops& Drops();
    RollableDrops Load() const;

    Services _services;
    std::optional<RollableDrops> _drops;
};

}  // namespace game

/*
 * Rolls drops by ID from tables that are loaded at the first use and then kept. The publisher's
 * tables are tried first, but whole or not at all: a single fault sends Load back to the game's
 * own. There, faults are only logged, and the faulty drops can't be found.
 */
#include "game/lootbox/drops/LootboxDropService.h"

#include "game/assets/SOLoader.h"
#include "game/lootbox/LootboxRemoteProviders.h"
#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

const RollableDrops& LootboxDropService::Drops() {
    if (!_drops) _drops = Load();
    return *_drops;
}

RollableDrops LootboxDropService::Load() const {
    const auto config = _services.Loader.Load<LootboxDropConfigSO>(LootboxDropConfigSO::ConfigKey);
    // The empty result is kept like any other, so without this asset each ID stays unknown.
    if (!config) return {};
    const auto ready = [&](const LootboxDropConfig& tables) {
        return RollableDrops(tables, *config->ItemsPool, _services.Resources);
    };
    if (const std::string remote = _services.RemoteTables.GetRemoteJson().value_or(""); !remote.empty()) {
        const CustomLogger logger("[LootboxDropService] ");
        RollableDrops drops = ready(PublisherRemoteUtility::GetRemote(remote, logger, config->Config));
        // Nobody pays for an empty chest.
        drops.Require(config->Config.Drops);
        if (drops.Faults().empty()) return drops;
        Log::Error("[LootboxDropService] The remote tables aren't used. " + drops.Faults().front());
    }
    RollableDrops drops = ready(config->Config);
    for (const std::string& fault : drops.Faults()) Log::Error("[LootboxDropService] " + fault);
    return drops;
}

LootboxResolvedDrop LootboxDropService::Resolve(std::string_view dropID) {
    if (const RollableDrop* drop = Find(dropID)) return drop->Roll(Random::Shared());
    Log::Error(Format("[LootboxDropService] Drop ID '{0}' not found.", dropID));
    return {};
}

}  // namespace game

/*
 * Lays the publisher's numbers over the designed levels of the tool. Initialize fetches the remote
 * balance, clones each level that has an entry there, applies the entry to the clone and stores
 * it. GetData then exchanges a designed level for its clone. Until Initialize has run it returns
 * what it was given.
 */
#include "game/entities/tools/ToolRemoteContainer.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

// A value of 0 or less keeps the designed one.

struct ToolResourceOverride {
    int ResourceId = 0;
    int Capacity = 0;
    REFLECT(ToolResourceOverride, ResourceId, Capacity)
};
// The overrides for one level. Id has to equal ToolData::ID(), such as "tool_3" for level 3.
struct ToolRemoteCell {
    std::string Id;
    int Damage = 0;
    int WeaponDamage = 0;
    int CritDamage = 0;
    int BeforeCritHitCount = 0;
    std::vector<ToolResourceOverride> Resources;
    REFLECT(ToolRemoteCell, Id, Damage, WeaponDamage, CritDamage, BeforeCritHitCount, Resources)
};
struct ToolRemoteData {
    std::vector<ToolRemoteCell> Tools;
    REFLECT(ToolRemoteData, Tools)
};

namespace {

// Writes into the tool it is given, so it must get a clone. A cell with Damage 12 and 0 elsewhere
// changes the damage alone.
void Apply(const ToolRemoteCell& cell, ToolData& tool) {
    const auto replace = [](int& value, int given) {
        if (given > 0) value = given;
    };
    replace(tool.Damage, cell.Damage);
    replace(tool.WeaponDamage, cell.WeaponDamage);
    replace(tool.CritDamage, cell.CritDamage);
    replace(tool.BeforeCritHitCount, cell.BeforeCritHitCount);
    for (const ToolResourceOverride& given : cell.Resources) {
        // Passed over before the search, so an entry that changes nothing causes no warning
        // either.
        if (given.Capacity <= 0) continue;
        std::vector<ResourceCapacity>& price = tool.LevelCost.Resources;
        // Only a resource that the price already contains can be changed; an unknown one is logged
        // and never added. Entries without data are stepped over, as they have no ID to compare.
        const auto found = std::ranges::find_if(
            price, [&](const ResourceCapacity& entry) { return entry.Data && entry.Data->ID == given.ResourceId; });
        if (found != price.end()) {
            found->Capacity = given.Capacity;
        } else {
            Log::Warning(Format("[ToolRemote] Resource id={0} not found in tool '{1}' — override skipped.",
                                given.ResourceId, tool.ID()));
        }
    }
}

}  // namespace

void ToolRemoteContainer::Initialize() {
    // A repeated call starts afresh, so a level whose entry has gone returns to its design.
    _tuned.clear();
    const auto remote = PublisherRemoteUtility::GetBalance<ToolRemoteData>(&InGameBalanceContainer::Tool, "Tool");
    for (const Ptr<ToolData>& level : GameConfig::Instance->Tool->ToolLevelContainer.Levels()) {
        // Of several entries for a level the last one counts.
        const auto cell =
            std::ranges::find(remote.Tools.rbegin(), remote.Tools.rend(), level->ID(), &ToolRemoteCell::Id);
        // Without an entry the level stays out of the map, and GetData falls back to the design.
        if (cell == remote.Tools.rend()) continue;
        const Ptr<ToolData> tuned = level->Clone();
        Apply(*cell, *tuned);
        // The key is the address of the designed level, not its number. GetData therefore has to
        // be asked with the very object from the configuration.
        _tuned[level.Get()] = tuned;
    }
}

// A clone or a null pointer isn't found in the map and comes back unchanged.
Ptr<ToolData> ToolRemoteContainer::GetData(const Ptr<ToolData>& level) const {
    const auto found = _tuned.find(level.Get());
    return found == _tuned.end() ? level : found->second;
}

}  // namespace game

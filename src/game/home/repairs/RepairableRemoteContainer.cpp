/*
 * Lays the publisher's repair prices over the designed ones. Initialize loads the list of
 * overrides; GetData looks a repair up there by ID and, at the first hit, clones the designed data
 * and changes capacities in the clone. The clone stays in _tuned, so later calls return the same
 * object until Initialize runs again and drops it.
 */
#include "game/home/repairs/RepairableRemoteContainer.h"

#include "game/home/repairs/RepairableData.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

struct RepairableResourceOverride {
    int ResourceId = 0;
    int Capacity = 0;  // 0 or less keeps the designed one
    REFLECT(RepairableResourceOverride, ResourceId, Capacity)
};
struct RepairableRemoteCell {
    std::string Id;
    std::vector<RepairableResourceOverride> Resources;
    REFLECT(RepairableRemoteCell, Id, Resources)
};
struct RepairableRemoteData {
    std::vector<RepairableRemoteCell> Repairables;
    REFLECT(RepairableRemoteData, Repairables)
};

RepairableRemoteContainer::RepairableRemoteContainer() = default;
RepairableRemoteContainer::~RepairableRemoteContainer() = default;

void RepairableRemoteContainer::Initialize() {
    _cells.clear();
    _tuned.clear();
    _cells = PublisherRemoteUtility::GetBalance<RepairableRemoteData>(&InGameBalanceContainer::Repairable, "Repairable")
                 .Repairables;
}

Ptr<RepairableData> RepairableRemoteContainer::GetData(const Ptr<RepairableData>& repairable) {
    if (!repairable) {
        Log::Error(
            "[RepairableRemote] GetData called with null RepairableData — check SerializedField assignment on "
            "TaskData.");
        return nullptr;
    }
    if (const auto found = _tuned.find(repairable->ID); found != _tuned.end()) return found->second;
    // Of several entries for a repair the last one counts.
    const auto cell = std::ranges::find(_cells.rbegin(), _cells.rend(), repairable->ID, &RepairableRemoteCell::Id);
    // Nothing goes into _tuned here, so a repair without an entry is looked up anew at each call.
    if (cell == _cells.rend()) return repairable;

    const Ptr<RepairableData> tuned = Clone(*repairable);
    for (const RepairableResourceOverride& given : cell->Resources) {
        const auto part = std::ranges::find_if(tuned->Resources, [&](const ResourceCapacity& entry) {
            return entry.Data && entry.Data->ID == given.ResourceId;
        });
        // Given {ID 5, Capacity 20} and {ID 7, Capacity 0}, the price of 5 becomes 20 and that of
        // 7 stays. A resource that the repair doesn't ask for is passed over, not added.
        if (given.Capacity > 0 && part != tuned->Resources.end()) part->Capacity = given.Capacity;
    }
    return _tuned[repairable->ID] = tuned;
}

}  // namespace game

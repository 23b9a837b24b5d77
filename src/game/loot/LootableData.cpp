/*
 * Answers questions about the designers' data: which mesh and stage belong to a health percentage,
 * how much health a thing has, and which resources it can pay. The values come from reflected
 * assets, and the methods here only read them. Maximum health also depends on the current remote
 * multiplier, so it can change while the asset stays the same.
 */
#include "game/loot/LootableData.h"

#include "engine/data/RecordCopier.h"
#include "engine/drawing/Mesh.h"
#include "game/audio/AudioData.h"
#include "game/config/RemoteGameConfig.h"
#include "game/loot/DestructionPieces.h"
#include "game/loot/LootableController.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

DEFINE_REFLECTION(DestructionLevel, NoBase, LevelMesh, MinPercentage, MaxPercentage)
DEFINE_REFLECTION(DestructionSequence, NoBase, AS(WholeMesh, "Mesh"), _levels)
DEFINE_REFLECTION(LootableData, NoBase, Level, Health, Icon, DestructionSequence, Resources, SoundData,
                  LootableColorSet, DestroyCashedPieces)
DEFINE_REFLECTION(RaidLootableData, LootableData, ControllerPrefab)
REGISTER_TYPE(DestructionSequence);
REGISTER_TYPE(LootableColorSet);
REGISTER_TYPE(LootableData);
REGISTER_TYPE(RaidLootableData);

bool DestructionLevel::IsInRange(int percentage) const {
    const auto value = static_cast<float>(percentage);
    // Both ends count. If one level ends at 50 and another begins at 50, both accept 50, and the
    // one listed first is found.
    return MinPercentage <= value && value <= MaxPercentage;
}

Ptr<Mesh> DestructionSequence::GetMesh() const {
    if (WholeMesh) return WholeMesh;
    if (!_levels.empty()) return _levels.front().LevelMesh;
    Log::Error("DestructionSequence mesh is Null");
    return {};
}

std::optional<DestructionSequence::Found> DestructionSequence::TryGetDestructionLevel(int percentage) const {
    const auto level = std::ranges::find_if(
        _levels, [percentage](const DestructionLevel& candidate) { return candidate.IsInRange(percentage); });
    if (level == _levels.end()) return {};
    // The stage is the position in the list: a match on the third level gives Index 2.
    return Found{*level, static_cast<int>(level - _levels.begin())};
}

int LootableData::GetMaxHealth() const {
    const float health = static_cast<float>(Health) * PublisherTuning::remoteConfig.Current().LootableHpMultiplier;
    // Rounded to the nearest whole number and then raised to 1 if needed: 10 times 0.26 gives 3,
    // while 1 times 0.2 rounds to 0 and becomes 1.
    return std::max(static_cast<int>(std::nearbyint(health)), 1);
}

std::vector<Ptr<ResourceData>> LootableData::GetResources() const {
    std::vector<Ptr<ResourceData>> resources;
    for (const StageResourcesRequest& request : Resources) {
        const Ptr<ResourceData>& resource = request.ResourceCapacity.Data;
        // Requests without a resource are skipped. The rest keep the order in which they first
        // appear.
        if (resource && std::ranges::find(resources, resource) == resources.end()) resources.push_back(resource);
    }
    return resources;
}

Ptr<RaidLootableData> RaidLootableData::Clone() const {
    return Cast<RaidLootableData>(RecordCopier().CopyRecord(*this));
}

}  // namespace game

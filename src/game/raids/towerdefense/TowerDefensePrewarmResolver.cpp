/*
 * Counts enemies by kind for each wave, keeps the highest count of any single wave in any zone,
 * and adds the first enemies on top. With waves of 3 and 5 of a kind and 2 at the start, it asks
 * for 7.
 */
#include "game/raids/towerdefense/TowerDefensePrewarmResolver.h"

#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"

namespace game {

namespace {

/// In the order in which the kinds are met.
int& CountOf(std::vector<EnemyPrewarmRequest>& counts, const Ptr<EnemyData>& kind) {
    const auto found = std::ranges::find(counts, kind, &EnemyPrewarmRequest::Data);
    // The reference holds only until another kind is added, as the vector may then move its
    // entries.
    return (found != counts.end() ? *found : counts.emplace_back(kind)).Count;
}

std::vector<EnemyPrewarmRequest> CountWave(const EnemyWave& wave) {
    std::vector<EnemyPrewarmRequest> counts;
    for (const EnemySpawnGroup& group : wave.Groups) {
        // A bundle with a count of 0 or less still stands for one enemy.
        for (const EnemyBundle& bundle : group.Bundles) CountOf(counts, bundle.Data) += std::max(bundle.Count, 1);
    }
    return counts;
}

}  // namespace

std::vector<EnemyPrewarmRequest> TowerDefensePrewarmResolver::Resolve(const TowerDefenseRaidInfo& raid) {
    std::vector<EnemyPrewarmRequest> most;
    for (const TowerDefenseZoneConfig& zone : raid.ZoneConfigs) {
        for (const EnemyWave& wave : zone.Waves) {
            for (const EnemyPrewarmRequest& kind : CountWave(wave)) {
                int& count = CountOf(most, kind.Data);
                count = std::max(count, kind.Count);
            }
        }
    }
    for (const Ptr<EnemyData>& first : raid.FirstSpawnEnemyData) ++CountOf(most, first);
    return most;
}

}  // namespace game

#pragma once

#include "game/entities/enemies/spawning/EnemyPath.h"
#include "game/raids/IRaidSpawnPointsOwner.h"

namespace game {

class RaidEnvironmentConfig;
class StaticEnemyBase;
class WaveZone;

/// The ground of a defense raid with all that stands on it: the template that the raid's record names. Each raid has
/// one of its own, as a variant of the ground that several share (`content/Raids/Grounds`).
class TowerDefenseRaidChunk final : public Component, public IRaidSpawnPointsOwner {
public:
    RaidPlayerSpawnPoints PlayerSpawnPoints;
    std::vector<Ref<WaveZone>> WaveZones;  // in the order in which they open
    EnemyPath MainPath;
    std::vector<EnemyPath> AlternativePaths;  // they lead to the main one, or to the transport
    Ref<StaticEnemyBase> Outpost;             // whose end ends the raid
    std::vector<Ref<Transform>> FirstEnemySpawnPoints;
    std::vector<Ref<Transform>> CutsceneFocusPoints;  // what she is shown when she arrives; none: the burrows
    Ref<::engine::Collider> Collider;                 // around what can be walked on
    Ptr<RaidEnvironmentConfig> Environment;           // none: the scene's own light

    const std::vector<Ref<Transform>>& SquadSpawnPoints() const override { return _squadSpawnPoints; }
    /// The same for each visit.
    RaidPlayerSpawnPoints GetPlayerSpawnPoints(int /*sessionIndex*/) const override { return PlayerSpawnPoints; }

    DECLARE_REFLECTION(TowerDefenseRaidChunk)

private:
    std::vector<Ref<Transform>> _squadSpawnPoints;
};

}  // namespace game

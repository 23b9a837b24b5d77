#pragma once

namespace game {

struct RaidPlayerSpawnPoints {
    Ref<Transform> MainPlayerSpawnPosition;
    Ref<Transform> PlayerTransportSpawnPosition;
    REFLECT(RaidPlayerSpawnPoints, MainPlayerSpawnPosition, PlayerTransportSpawnPosition)
};

/// The grounds of a raid: where everybody begins.
class IRaidSpawnPointsOwner {
public:
    virtual ~IRaidSpawnPointsOwner() = default;
    virtual const std::vector<Ref<Transform>>& SquadSpawnPoints() const = 0;
    /// They change from one visit to the next.
    virtual RaidPlayerSpawnPoints GetPlayerSpawnPoints(int sessionIndex) const = 0;
};

}  // namespace game

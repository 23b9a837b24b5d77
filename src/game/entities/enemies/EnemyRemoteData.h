#pragma once

#include "game/entities/enemies/IEnemyData.h"

namespace game {

/// What the remote balance changes about one kind. Values that aren't above 0 change nothing.
struct EnemyRemoteCell {
    std::string Id;
    int XP = 0;
    int Health = 0;
    int Damage = 0;
    float MaxSpeed = 0;
    float RotationSpeed = 0;
    int RunningPossibility = -1;  // here 0 counts
    float MaxSpeedOverrideValue = 0;
    REFLECT(EnemyRemoteCell, Id, XP, Health, Damage, MaxSpeed, RotationSpeed, RunningPossibility, MaxSpeedOverrideValue)
};

struct EnemyRemoteData {
    std::vector<EnemyRemoteCell> Enemies;
    REFLECT(EnemyRemoteData, Enemies)
};

/// Where the rows come from: the publisher's balance. Without one there are none.
class IEnemyRemoteProvider {
public:
    virtual ~IEnemyRemoteProvider() = default;
    virtual std::vector<EnemyRemoteCell> GetRemoteData() const = 0;
};

/// Gives an enemy its record as it counts in this run.
class IEnemyRemoteContainer {
public:
    virtual ~IEnemyRemoteContainer() = default;
    virtual void Initialize() = 0;
    /// A changed copy, or the record itself when nothing changes it.
    virtual Ptr<IEnemyData> GetData(const Ptr<EnemyData>& data) const = 0;
};

}  // namespace game

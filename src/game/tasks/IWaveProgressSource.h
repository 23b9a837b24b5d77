#pragma once

#include "game/tasks/ISceneTaskObject.h"

namespace game {

/// How far the waves of a defense raid are. Waves count from 1, through all zones.
class IWaveProgressSource {
public:
    virtual ~IWaveProgressSource() = default;
    virtual int CompletedWaveCount() const = 0;
    virtual int StartedWaveCount() const = 0;
    /// A wave in which the game was closed has started, but doesn't run before she starts it again.
    virtual bool IsWaveInProgress() const = 0;
    virtual int CurrentWaveNumber() const = 0;
    virtual int CurrentWaveKilledEnemyCount() const = 0;
    /// 0 for a wave that doesn't exist.
    virtual int GetWaveEnemyCount(int waveNumber) const = 0;

    Event<int> OnWaveStarted;                    // which
    Event<int> OnWaveCleared;                    // how many are cleared now
    Event<int, int, int> OnWaveProgressChanged;  // which, killed, all

    virtual std::vector<Ref<Transform>> ActiveEnemyTransforms() const = 0;
    /// Where the player starts the next wave.
    virtual Ref<Transform> CurrentZoneInfoTriggerPoint() const = 0;
    virtual Ref<ISceneTaskObject> CurrentZoneTaskObject() const = 0;
};

}  // namespace game

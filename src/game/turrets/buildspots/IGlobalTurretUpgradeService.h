#pragma once

namespace game {

/// The numbers stand in saves.
enum class GlobalTurretUpgradeState { Ready = 0, Upgrading = 1, UpgradeReady = 2 };

struct GlobalTurretUpgradeInfo {
    int State = 0;         // a GlobalTurretUpgradeState
    int UpgradeLevel = 0;  // upgrades that are done
    int Power = 0;         // that they gave
    REFLECT(GlobalTurretUpgradeInfo, State, UpgradeLevel, Power)
};

inline std::string GlobalTurretUpgradeTimerId(std::string_view turretId) {
    return "GlobalTurretUpgrade_" + std::string(turretId);
}

/// How far each kind of turret was improved as a whole.
class IGlobalTurretUpgradeService {
public:
    virtual ~IGlobalTurretUpgradeService() = default;

    /// A copy, empty for a kind that was never improved. What is changed in it counts after SaveState.
    virtual GlobalTurretUpgradeInfo GetOrCreate(std::string_view turretId) = 0;
    virtual void SaveState(std::string_view turretId, const GlobalTurretUpgradeInfo& info) = 0;
    /// Of all kinds.
    virtual int GetAccumulatedPower() const = 0;

    /// One that runs already goes on, whatever its duration.
    virtual Ptr<ITimer> StartOrGetTimer(std::string_view turretId, TimeSpan duration) = 0;
    /// None if there is no such timer.
    virtual Ptr<ITimer> TryGetTimer(std::string_view turretId) const = 0;
    virtual void RemoveTimer(std::string_view turretId) = 0;
};

}  // namespace game

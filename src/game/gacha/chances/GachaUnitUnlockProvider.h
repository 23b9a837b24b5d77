/*
 * Declares the table that ties units to tasks and the provider that answers from it whether a unit
 * is locked.
 */
#pragma once

#include "game/gacha/IGachaUnitUnlockProvider.h"

namespace game {

/// May be missing: then nobody is held back.
class GachaUnitUnlockConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/GachaUnitUnlockConfig";
    struct GachaUnitUnlockEntry {
        Ptr<UnitSquadData> UnitData;
        Ptr<TaskData> UnlockTask;
        DECLARE_REFLECTION(GachaUnitUnlockEntry)
    };
    std::vector<GachaUnitUnlockEntry> Entries;
    DECLARE_REFLECTION(GachaUnitUnlockConfig)
};

// Keeps references to the loader and the tasks, so both must outlive it.
class GachaUnitUnlockProvider final : public Object, public IGachaUnitUnlockProvider {
public:
    GachaUnitUnlockProvider(ISOLoader& loader, ITaskProvider& tasks) : _loader(loader), _tasks(tasks) {}
    bool IsLocked(std::string_view unitId) const override;

private:
    using TaskIds = std::map<std::string, std::string, std::less<>>;
    TaskIds Load() const;

    ISOLoader& _loader;
    ITaskProvider& _tasks;
    // Filled by the const IsLocked at its first call. Being optional, it tells "not read yet" from
    // "read, and empty", so an empty table isn't loaded again.
    mutable std::optional<TaskIds> _taskIdByUnitId;
};

}  // namespace game

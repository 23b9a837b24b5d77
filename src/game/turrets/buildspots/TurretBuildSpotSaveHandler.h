#pragma once

#include "game/save/SavedRecord.h"
#include "game/turrets/buildspots/TurretBuildSpotInfo.h"

namespace game {

class TowerDefenseRaidSaveHandler;

struct TurretBuildSpotsSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "TurretBuildSpotsData";

    TurretBuildSpotsSaveData() { Version = 1; }
    std::vector<TurretBuildSpotEntry> Spots;
    REFLECT_DERIVED(TurretBuildSpotsSaveData, RootSaveData, Spots)
};

/// Where the spots of a scene are kept.
class ITurretBuildSpotSaveContext {
public:
    virtual ~ITurretBuildSpotSaveContext() = default;
    /// To be changed, and then persisted.
    virtual std::vector<TurretBuildSpotEntry>& Spots() = 0;
    virtual void Persist() = 0;
    virtual std::string BuildTimerId(const std::string& spotId) const = 0;
};

/// At home: for good.
class DefaultTurretBuildSpotSaveContext final : public Object, public ITurretBuildSpotSaveContext {
public:
    explicit DefaultTurretBuildSpotSaveContext(ISaveService& saveService) : _record(saveService) {}
    std::vector<TurretBuildSpotEntry>& Spots() override { return _record->Spots; }
    void Persist() override { _record.Save(); }
    std::string BuildTimerId(const std::string& spotId) const override { return "TurretBuildSpot_" + spotId; }

private:
    SavedRecord<TurretBuildSpotsSaveData> _record;
};

/// In a defense raid: with the visit, and gone with it.
class TowerDefenseTurretBuildSpotSaveContext final : public Object, public ITurretBuildSpotSaveContext {
public:
    TowerDefenseTurretBuildSpotSaveContext(ISaveService& saveService, RaidSessionController& session,
                                           TowerDefenseRaidSaveHandler& raidSave)
        : _home(saveService), _session(session), _raidSave(raidSave) {}
    std::vector<TurretBuildSpotEntry>& Spots() override;
    void Persist() override;
    std::string BuildTimerId(const std::string& spotId) const override;

private:
    bool IsTowerDefenseRaidSessionActive() const;

    DefaultTurretBuildSpotSaveContext _home;  // for a raid's scene that is open without a raid
    RaidSessionController& _session;
    TowerDefenseRaidSaveHandler& _raidSave;
};

/// What the build spots of this scene have come to, and their timers.
class TurretBuildSpotSaveHandler final : public Object {
public:
    TurretBuildSpotSaveHandler(ITurretBuildSpotSaveContext& context, ITimerService& timers)
        : _context(context), _timers(timers) {}

    /// An empty one for a spot that was never used. Good until the next call.
    TurretBuildSpotInfo& GetOrCreate(const std::string& spotId);
    /// After each change.
    void Persist();
    /// Before a raid forgets its spots. They stay as they are until the scene goes, and are stored no more.
    void EndVisit(const std::vector<TurretBuildSpotEntry>& spots);

    std::string TimerId(const std::string& spotId) const { return _context.BuildTimerId(spotId); }
    /// In place of one that was left over.
    Ptr<ITimer> StartTimer(const std::string& spotId, TimeSpan duration);
    /// None if there is no such timer.
    Ptr<ITimer> TryGetTimer(const std::string& spotId) const;
    void RemoveTimer(const std::string& spotId);
    /// Of a visit that was never ended.
    void RemoveTimers(const std::vector<TurretBuildSpotEntry>& spots);

private:
    ITurretBuildSpotSaveContext& _context;
    ITimerService& _timers;
    std::optional<std::vector<TurretBuildSpotEntry>> _past;
};

}  // namespace game

#pragma once

#include "game/raids/map/RaidMapRaidState.h"
#include "game/save/SavedRecord.h"

namespace game {

struct RaidMapPointVisualStateEntry {
    std::string RaidId;
    RaidMapRaidState VisualizedState = RaidMapRaidState::Locked;
    REFLECT(RaidMapPointVisualStateEntry, RaidId, VisualizedState)
};

struct RaidMapSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "RaidMapSaveData";
    static constexpr int CurrentVersion = 2;

    bool IsFutureButtonUnlocked = false;
    bool HasSavedCameraTargetPosition = false;
    Vector3 SavedCameraTargetPosition;
    std::vector<RaidMapPointVisualStateEntry> PointVisualStates;
    bool HasCompletedPlanetSelection = false;

    REFLECT_DERIVED(RaidMapSaveData, RootSaveData, IsFutureButtonUnlocked, HasSavedCameraTargetPosition,
                    SavedCameraTargetPosition, PointVisualStates, HasCompletedPlanetSelection)
};

/// What the map has shown the player already. Outlives the scenes.
class RaidMapSaveHandler final : public Object {
public:
    explicit RaidMapSaveHandler(ISaveService& saveService) : _saveService(saveService), _record(saveService) {}

    /// The button that opens the map was there once.
    bool IsFutureButtonUnlocked() const { return _record->IsFutureButtonUnlocked; }
    void SetFutureButtonUnlocked();
    /// She has chosen her planet. On the disk at once.
    bool IsFirstVisitCompleted() const { return _record->HasCompletedPlanetSelection; }
    void SetFirstVisitCompleted();

    std::optional<Vector3> TryGetSavedCameraTargetPosition() const;
    void SaveCameraTargetPosition(Vector3 position);

    /// As she saw the raid last. What opened since is shown to her at the next look.
    RaidMapRaidState GetVisualizedState(std::string_view raidId) const;
    /// A locked one isn't remembered. Soon on the disk, so that nothing opens twice.
    void SaveVisualizedState(const std::string& raidId, RaidMapRaidState state);

private:
    void Save();

    ISaveService& _saveService;
    SavedRecord<RaidMapSaveData> _record;
};

}  // namespace game

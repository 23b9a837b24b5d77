/*
 * Declares what is saved about repairs and the handler that reads and writes it. Payments are a
 * list of entries by repair ID, and the two kinds of claims are plain lists of IDs, where being
 * listed means claimed. The handler works on one such record and borrows the timer service to
 * remove a repair's timer with its data.
 */
#pragma once

#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/save/SavedRecord.h"

namespace game {

struct RepairableProgressEntry {
    std::string Id;
    std::vector<ResourceLeftEntry> Resources;
    REFLECT(RepairableProgressEntry, Id, Resources)
};

struct RepairableSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "RepairableData";
    std::vector<RepairableProgressEntry> RepairableProgression;
    std::vector<std::string> RepairableClaimed;
    std::vector<std::string> RepairableByUnitClaimed;
    RepairableSaveData() { Version = 1; }
    REFLECT_DERIVED(RepairableSaveData, RootSaveData, RepairableProgression, RepairableClaimed, RepairableByUnitClaimed)
};

class RepairableSaveHandler final : public Object, public IRepairableSaveHandler {
public:
    RepairableSaveHandler(ISaveService& saveService, ITimerService& timers) : _data(saveService), _timers(timers) {}

    std::optional<std::vector<ResourceLeftEntry>> TryGetProgression(std::string_view id) const override;
    void UpdateProgression(std::string_view id, const std::vector<ResourceLeftEntry>& left) override;
    bool IsClaimed(std::string_view id) const override;
    void SaveClaimed(std::string_view id) override;
    bool IsUnitClaimed(std::string_view id) const override;
    void SaveUnitClaimed(std::string_view id) override;
    void ClearAllData(std::string_view id) override;
    void Reset() override;

private:
    SavedRecord<RepairableSaveData> _data;
    // Held by reference, so the service has to outlive this handler.
    ITimerService& _timers;
};

}  // namespace game

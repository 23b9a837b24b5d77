/*
 * Keeps payments, claims and claims by unit of repairs in one saved record, each found by a linear
 * search for the ID. Methods that change the record write it out in the same call, so callers
 * don't have to save. ClearAllData forgets the payments, claim and timer of one repair, while
 * Reset empties the whole record.
 */
#include "game/home/repairs/RepairableSaveHandler.h"

#include "game/economy/timers/ITimerService.h"

namespace game {

namespace {

bool Has(const std::vector<std::string>& ids, std::string_view id) { return std::ranges::find(ids, id) != ids.end(); }

}  // namespace

// Nullopt means that nothing was stored for this ID, which differs from a stored empty list.
std::optional<std::vector<ResourceLeftEntry>> RepairableSaveHandler::TryGetProgression(std::string_view id) const {
    const auto found = std::ranges::find(_data->RepairableProgression, id, &RepairableProgressEntry::Id);
    return found == _data->RepairableProgression.end() ? std::nullopt : std::optional(found->Resources);
}

void RepairableSaveHandler::UpdateProgression(std::string_view id, const std::vector<ResourceLeftEntry>& left) {
    std::vector<RepairableProgressEntry>& entries = _data->RepairableProgression;
    const auto found = std::ranges::find(entries, id, &RepairableProgressEntry::Id);
    if (found == entries.end()) {
        entries.push_back({std::string(id), left});
    } else {
        found->Resources = left;
    }
    _data.Save();
}

bool RepairableSaveHandler::IsClaimed(std::string_view id) const { return Has(_data->RepairableClaimed, id); }
void RepairableSaveHandler::SaveClaimed(std::string_view id) {
    if (IsClaimed(id)) return;
    _data->RepairableClaimed.emplace_back(id);
    _data.Save();
}

bool RepairableSaveHandler::IsUnitClaimed(std::string_view id) const { return Has(_data->RepairableByUnitClaimed, id); }
void RepairableSaveHandler::SaveUnitClaimed(std::string_view id) {
    if (IsUnitClaimed(id)) return;
    _data->RepairableByUnitClaimed.emplace_back(id);
    _data.Save();
}

void RepairableSaveHandler::ClearAllData(std::string_view id) {
    std::erase_if(_data->RepairableProgression, [id](const RepairableProgressEntry& entry) { return entry.Id == id; });
    std::erase(_data->RepairableClaimed, id);
    // TimerRepairableView looks for a timer under this same ID before it starts one, so one left
    // here would be taken up again by the next repair of that ID.
    if (const Ptr<ITimer> timer = _timers.TryGetTimer(id)) _timers.RemoveTimer(timer);
    _data.Save();
}

void RepairableSaveHandler::Reset() {
    *_data = {};
    _data.Save();
}

}  // namespace game

/*
 * Keeps the orders as a list in one saved record and finds them by station ID. Each change ends in
 * Save, which stores the record before it publishes the message, so listeners that ask again get
 * the new state.
 */
#include "game/home/stations/craft/CraftSaveHandler.h"

#include "game/home/stations/CraftEvent.h"
#include "game/messaging/IMessagingService.h"

namespace game {

bool CraftSaveHandler::HasClaimableCraft() const {
    return std::ranges::any_of(_data->CraftSaveUnits,
                               [](auto& unit) { return unit.ProgressType == CraftProgressType::WaitClaim; });
}

std::optional<CraftSaveUnit> CraftSaveHandler::TryGetData(std::string_view id) const {
    const auto found = std::ranges::find(_data->CraftSaveUnits, id, &CraftSaveUnit::ID);
    // Hands out a copy: changing it doesn't touch the record.
    return found == _data->CraftSaveUnits.end() ? std::nullopt : std::optional(*found);
}

void CraftSaveHandler::Add(std::string_view id, CraftProgressType progressType, int resourcesToSwap) {
    // Doesn't look for an older entry with this ID, and lookups stop at the first. CraftController
    // keeps IDs unique by refusing an order while one exists.
    _data->CraftSaveUnits.push_back({std::string(id), progressType, resourcesToSwap});
    Save();
}

void CraftSaveHandler::SetCraftProgressType(std::string_view id, CraftProgressType type) {
    const auto found = std::ranges::find(_data->CraftSaveUnits, id, &CraftSaveUnit::ID);
    if (found == _data->CraftSaveUnits.end()) return Log::Error("Craft save data search failed!");
    found->ProgressType = type;
    Save();
}

void CraftSaveHandler::Remove(std::string_view id) {
    std::erase_if(_data->CraftSaveUnits, [id](const CraftSaveUnit& unit) { return unit.ID == id; });
    Save();
}

void CraftSaveHandler::Save() {
    _data.Save();
    _messagingService.Publish(CraftClaimStateChangedMessage{});
}

}  // namespace game

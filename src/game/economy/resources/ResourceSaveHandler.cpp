#include "game/economy/resources/ResourceSaveHandler.h"

#include "engine/math/Numbers.h"

#include <algorithm>

namespace game {

namespace {

constexpr int CurrentVersion = 1;

int ToCount(int64_t value) { return std::max(TruncateToInt(static_cast<double>(value)), 0); }

}  // namespace

ResourceSaveHandler::ResourceSaveHandler(ISaveService& saveService) : _saveService(saveService) {
    const auto data = _saveService.Load<ResourcesSaveData>(ResourcesSaveData::SaveKey);
    for (const ResourceEntry& entry : data.SaveResources) _resources[entry.Id] = ToCount(entry.Count);
    _energyStartTimerDate = data.EnergyStartTimerDate;
}

const int* ResourceSaveHandler::TryGet(int id) const {
    const auto entry = _resources.find(id);
    return entry == _resources.end() ? nullptr : &entry->second;
}
int ResourceSaveHandler::Get(int id) const {
    const int* count = TryGet(id);
    return count ? *count : 0;
}
int ResourceSaveHandler::Change(int id, int64_t amount) { return _resources[id] = ToCount(Get(id) + amount); }

void ResourceSaveHandler::Save() {
    ResourcesSaveData data;
    data.Version = CurrentVersion;
    data.Coins = _saveService.Load<ResourcesSaveData>(ResourcesSaveData::SaveKey).Coins;
    data.EnergyStartTimerDate = _energyStartTimerDate;
    data.SaveResources.reserve(_resources.size());
    for (const auto& [id, count] : _resources) data.SaveResources.push_back({id, count});
    _saveService.Save(ResourcesSaveData::SaveKey, data);
}

}  // namespace game

/*
 * Declares the record that holds the craft orders and the handler through which they are read and
 * changed; only the handler has access to its record.
 */
#pragma once

#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/save/SavedRecord.h"

namespace game {

struct CraftSaveData : RootSaveData {
    // The record is stored under this name, so orders saved under another one wouldn't be found.
    static constexpr std::string_view SaveKey = "CraftData";
    std::vector<CraftSaveUnit> CraftSaveUnits;
    CraftSaveData() { Version = 1; }
    REFLECT_DERIVED(CraftSaveData, RootSaveData, CraftSaveUnits)
};

class CraftSaveHandler final : public Object, public ICraftSaveHandler {
public:
    CraftSaveHandler(ISaveService& saveService, IMessagingService& messagingService)
        : _data(saveService), _messagingService(messagingService) {}

    bool HasClaimableCraft() const override;
    std::optional<CraftSaveUnit> TryGetData(std::string_view id) const override;
    void Add(std::string_view id, CraftProgressType progressType, int resourcesToSwap) override;
    void SetCraftProgressType(std::string_view id, CraftProgressType type) override;
    void Remove(std::string_view id) override;

private:
    // Has to follow each change to _data, or the change is neither stored nor announced.
    void Save();

    SavedRecord<CraftSaveData> _data;
    // Not owned: the messaging service must outlive this handler.
    IMessagingService& _messagingService;
};

}  // namespace game

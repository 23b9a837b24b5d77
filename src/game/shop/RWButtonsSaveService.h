/*
 * Declares the saved charges of buttons and the service that hands them out and takes them.
 * Entries are found by the button's key, and the two kinds in each have their own time and count,
 * so they refill independently.
 */
#pragma once

#include "engine/data/OrderedMap.h"
#include "game/save/SavedRecord.h"
#include "game/shop/IRWButtonsSaveService.h"

namespace game {

class IServerTimeService;

struct RWSaves {
    DateTime SaveDataFreeTicks;  // since then one is on its way
    DateTime SaveDataRWTicks;
    // The stored count, which may differ from what Left reports while the kind is switched off.
    int RWLeft = 0;
    int FreeLeft = 0;
    // Lets ChargesOf see whether a refill changed anything worth saving.
    friend bool operator==(const RWSaves&, const RWSaves&) = default;
    REFLECT(RWSaves, SaveDataFreeTicks, SaveDataRWTicks, RWLeft, FreeLeft)
};

struct RWButtonSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "RWButtonSaveData";
    OrderedMap<std::string, RWSaves> Entries;
    RWButtonSaveData() { Version = 1; }
    REFLECT_DERIVED(RWButtonSaveData, RootSaveData, Entries)
};

class RWButtonsSaveService final : public Object, public IRWButtonsSaveService {
public:
    // Both services are kept by reference and must outlive this one.
    RWButtonsSaveService(ISaveService& saveService, IServerTimeService& clock)
        : _record(saveService), _saveService(saveService), _clock(clock) {}
    RwCharges Left(std::string_view key, const RwRemoteSettings& settings) override;
    void Spend(std::string_view key, const RwRemoteSettings& settings) override;

private:
    /// Filled up to now.
    RWSaves& ChargesOf(std::string_view key, const RwRemoteSettings& settings, DateTime now);

    SavedRecord<RWButtonSaveData> _record;
    ISaveService& _saveService;
    IServerTimeService& _clock;
};

}  // namespace game

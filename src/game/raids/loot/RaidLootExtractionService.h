/*
 * Declares the service through which a raid's loot is claimed, with OpenAsync as its one task and
 * IsOpen to ask about its state.
 */
#pragma once

#include "game/raids/loot/IRaidLootExtractionService.h"

namespace game {

class ITrunkWindow;

/// One for each place where loot is claimed.
class RaidLootExtractionService final : public Object, public IRaidLootExtractionService {
public:
    // Held by reference, so these must outlive the object; copying the struct copies none of the
    // services.
    struct Services : Dependencies {
        ITransportService& Transport;
        IResourcesService& Resources;
        IResourceCounterRefreshService& Counters;
        ISaveService& Saves;
        ITrunkWindow& Window;
    };
    explicit RaidLootExtractionService(Services services) : _services(services) {}

    bool IsOpen() const override { return _isOpen; }
    Task<> OpenAsync(RaidLoot loot) override;

private:
    Services _services;
    bool _isOpen = false;
};

}  // namespace game

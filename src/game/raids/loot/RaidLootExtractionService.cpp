/*
 * Lets the player choose which raid loot goes into the trunk, and books the choice. OpenAsync
 * splits the loot into stacks, waits for the window, then runs the caller's OnClaim and adds the
 * chosen stacks in one joint change. The save is asked for before the fly-out, so it doesn't wait
 * for the animation.
 */
#include "game/raids/loot/RaidLootExtractionService.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/home/stations/ITransportService.h"
#include "game/raids/IRaidWindows.h"
#include "game/raids/loot/TrunkSelectionCoordinator.h"
#include "game/save/ISaveService.h"

namespace game {

Task<> RaidLootExtractionService::OpenAsync(RaidLoot loot) {
    _isOpen = true;
    // Clears the flag however the coroutine ends, also when one of the waits throws.
    const Finally closed([this] { _isOpen = false; });
    const auto trunk = New<TrunkSelectionCoordinator>(
        ResourceStackSplitter::Split(loot.Resources, _services.Transport.CurrentStats().TrunkStackCapacity),
        _services.Transport.GetTrunkCapacity(), _services.Transport.GetTotalTrunkSlotCount());
    co_await _services.Window.ChooseAsync(trunk, loot.Priority);

    const std::vector<ResourceStack> claimed = trunk->GetSelectedStacks();
    _services.Resources.ChangeTogether([&] {
        loot.OnClaim();
        for (const ResourceStack& stack : claimed) _services.Resources.AddResourceSilent(stack.Resource, stack.Amount);
    });
    _services.Saves.SaveSoon();
    co_await _services.Window.FlyOutAsync();
    // The stacks were added silently, so the counters catch up here, after the flight, with what
    // the store holds by now.
    for (const ResourceStack& stack : claimed) {
        _services.Counters.RefreshCounter(stack.Resource, _services.Resources.GetResourceCount(stack.Resource));
    }
}

}  // namespace game

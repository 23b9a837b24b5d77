#include "game/raids/map/ResourceRaidNavigator.h"

#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/raids/map/IRaidMapService.h"

namespace game {

ResourceRaidNavigator::ResourceRaidNavigator(IMessagingService& messages, IRaidMapService& map,
                                             IRaidMapRaidPointRegistry& raids)
    : _map(map), _raids(raids) {
    _subscriptions.Hear<OpenRaidForResourceMessage>(messages,
                                                    Bind(this, [this](const OpenRaidForResourceMessage& request) {
                                                        if (!request.RaidId.empty() && _map.IsFutureButtonUnlocked())
                                                            Navigate(request).Forget();
                                                    }));
}

/// The best to which her ship can fly: she may want what a better ship is made of.
std::string ResourceRaidNavigator::ResolveTargetRaidId(const OpenRaidForResourceMessage& request) const {
    const std::vector<std::string>& raids = request.RaidIdsByAmount;
    if (raids.empty()) return request.RaidId;
    for (const auto fits : {&IRaidMapRaidPointRegistry::IsInReach, &IRaidMapRaidPointRegistry::IsRaidOpen}) {
        const auto best = std::ranges::find_if(raids, [&](const std::string& id) { return (_raids.*fits)(id); });
        if (best != raids.end()) return *best;
    }
    return _raids.FirstOnTheWay(raids);
}

Task<> ResourceRaidNavigator::Navigate(OpenRaidForResourceMessage request) {
    constexpr int CloseSettleFrames = 2;  // the panel in which she asked goes first
    constexpr float FocusSettleDelaySeconds = 0.2f;
    for (int frame = 0; frame < CloseSettleFrames; ++frame) co_await NextFrame();
    // It comes with the raid before her: a planet that turns later does so under a thumb that is on its way.
    const Delegate<std::string()> raidId = Bind(this, [this, request] { return ResolveTargetRaidId(request); });
    co_await _map.OpenAsync({}, raidId);
    co_await Seconds(FocusSettleDelaySeconds, ClockKind::Unscaled);
    if (_map.IsOpen()) _raids.TryFocusRaid(raidId());
}

}  // namespace game

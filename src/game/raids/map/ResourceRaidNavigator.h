#pragma once

namespace game {

class IRaidMapRaidPointRegistry;
class IRaidMapService;
struct OpenRaidForResourceMessage;

/// Shows her on the map the raid that she asked for, or the best one for a resource among those that are open.
class ResourceRaidNavigator final : public Object {
public:
    ResourceRaidNavigator(IMessagingService& messages, IRaidMapService& map, IRaidMapRaidPointRegistry& raids);

private:
    std::string ResolveTargetRaidId(const OpenRaidForResourceMessage& request) const;
    Task<> Navigate(OpenRaidForResourceMessage request);

    IRaidMapService& _map;
    IRaidMapRaidPointRegistry& _raids;
    Subscriptions _subscriptions;
};

}  // namespace game

#pragma once

#include "game/publisher/IServerTimeSource.h"

namespace game {

class PublisherConfig;

/// The publisher's clock. In a game that has no server the device's clock stands in for it.
class PublisherServerManager final : public Object, public IServerTimeSource {
public:
    PublisherServerManager(HttpClient& http, const PublisherConfig& config) : _http(http), _config(config) {}

    Task<std::optional<DateTime>> GetServerTimeAsync() override;

private:
    HttpClient& _http;
    const PublisherConfig& _config;
    bool _isAway = false;
};

}  // namespace game

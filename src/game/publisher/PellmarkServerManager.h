#pragma once

#include "game/publisher/IServerTimeSource.h"

namespace game {

class PellmarkConfig;

/// The publisher's clock. In a game that has no server the device's clock stands in for it.
class PellmarkServerManager final : public Object, public IServerTimeSource {
public:
    PellmarkServerManager(HttpClient& http, const PellmarkConfig& config) : _http(http), _config(config) {}

    Task<std::optional<DateTime>> GetServerTimeAsync() override;

private:
    HttpClient& _http;
    const PellmarkConfig& _config;
    bool _isAway = false;
};

}  // namespace game

#pragma once

#include "engine/time/Stopwatch.h"
#include "game/publisher/IServerTimeSource.h"

namespace game {

class PellmarkConfig;

/// The publisher's clock. In a game that has no server the device's clock stands in for it.
class PellmarkServerManager final : public Object, public IServerTimeSource {
public:
    PellmarkServerManager(HttpClient& http, const PellmarkConfig& config) : _http(http), _config(config) {}

    Task<std::optional<DateTime>> GetServerTimeAsync() override;
    /// Never waits: the last answer, counted on by a clock that the player can't move. While there was none, the server
    /// is asked again, at most once a second.
    std::optional<DateTime> GetServerTime();

private:
    HttpClient& _http;
    const PellmarkConfig& _config;
    std::optional<DateTime> _lastAnswer;
    Stopwatch _sinceAnswer;
    Task<std::optional<DateTime>> _request;
    double _nextRequest = 0;
};

}  // namespace game

#pragma once

namespace game {

/// Asks the publisher's server for the time.
class IServerTimeSource {
public:
    virtual ~IServerTimeSource() = default;
    /// UTC. None when the server didn't answer, or not with a time.
    virtual Task<std::optional<DateTime>> GetServerTimeAsync() = 0;
};

}  // namespace game

#pragma once

namespace game {

/// The clock of everything that lasts longer than a session.
class ITimeProvider {
public:
    virtual ~ITimeProvider() = default;
    virtual DateTime UtcNow() const = 0;
};

}  // namespace game

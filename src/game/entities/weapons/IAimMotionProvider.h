#pragma once

namespace game {

/// A target whose motion shooters may lead.
class IAimMotionProvider {
public:
    virtual ~IAimMotionProvider() = default;
    /// In the world, m/s.
    virtual Vector3 GetAimVelocity() const = 0;
};

}  // namespace game

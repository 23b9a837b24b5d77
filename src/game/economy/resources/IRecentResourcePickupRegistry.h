#pragma once

namespace game {

/// Remembers what the player gained last in this run, so that lists can show it first.
class IRecentResourcePickupRegistry {
public:
    virtual ~IRecentResourcePickupRegistry() = default;
    virtual void Initialize() = 0;
    /// 0 for the latest; the largest int for what was gained long ago or never.
    virtual int GetRecencyRank(int resourceId) const = 0;
};

}  // namespace game

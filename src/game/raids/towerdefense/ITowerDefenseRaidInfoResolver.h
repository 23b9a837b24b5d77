#pragma once

namespace game {

class TowerDefenseRaidInfo;

/// All defense raids.
class ITowerDefenseRaidInfoResolver {
public:
    virtual ~ITowerDefenseRaidInfoResolver() = default;
    /// As designers list them.
    virtual const std::vector<Ptr<TowerDefenseRaidInfo>>& OrderedRaidInfos() const = 0;
    /// None for an unknown id.
    virtual Ptr<TowerDefenseRaidInfo> TryResolve(std::string_view raidId) const = 0;
};

}  // namespace game

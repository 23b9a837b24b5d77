/*
 * Declares the asset that lists the defense raids, and the service that keeps them in order and
 * finds one by its id.
 */
#pragma once

#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"

namespace game {

class TowerDefenseRaidInfoResolverConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/TowerDefenseRaidInfoResolverConfig";
    std::vector<Ptr<TowerDefenseRaidInfo>> RaidInfos;
    DECLARE_REFLECTION(TowerDefenseRaidInfoResolverConfig)
};

/// Of several raids with one id the first counts.
class TowerDefenseRaidInfoResolver final : public Object, public ITowerDefenseRaidInfoResolver {
public:
    explicit TowerDefenseRaidInfoResolver(ISOLoader& loader);

    // Refers to the resolver's own list, which doesn't change after the constructor.
    const std::vector<Ptr<TowerDefenseRaidInfo>>& OrderedRaidInfos() const override { return _ordered; }
    Ptr<TowerDefenseRaidInfo> TryResolve(std::string_view raidId) const override;

private:
    // Holds no null raids, no empty ids and no id twice.
    std::vector<Ptr<TowerDefenseRaidInfo>> _ordered;
};

}  // namespace game

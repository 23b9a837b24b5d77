/*
 * Two services that keep whether a doubling boost was bought and whether it is running now. The
 * template holds the running flag and the reference to the milestones, and each derived class adds
 * little more than its own key. The weapon's service also overrides both notifications, because it
 * is itself a source of stat changes and needs the hero's stats provider for that.
 */
#pragma once

#include "game/economy/stats/Stat.h"
#include "game/entities/weapons/IX2BoostService.h"

namespace game {

/// What both boosts have in common: a milestone says that one was bought.
template <class Contract>
class X2BoostService : public Object, public Contract {
public:
    X2BoostService(IMilestonesService& milestonesService, std::string_view milestoneKey)
        : _milestonesService(milestonesService), _milestoneKey(milestoneKey) {}

    void Initialize() override;
    bool IsX2Purchased() const override;
    bool IsBoostActive() const override { return _isBoostActive; }
    void PurchasePermanent() override;
    void NotifyBoostStarted() override;
    void NotifyBoostCompleted() override;

private:
    IMilestonesService& _milestonesService;
    // Only a view: the characters must outlive the service, as the string literals of both derived
    // classes do.
    std::string_view _milestoneKey;
    bool _isBoostActive = false;
};

class ToolX2BoostService final : public X2BoostService<IToolX2BoostService> {
public:
    explicit ToolX2BoostService(IMilestonesService& milestones) : X2BoostService(milestones, "tool_x2_purchased") {}
};

/// Raises the hero's AttackDamage while it works, once, however often it is started.
class WeaponX2BoostService final : public X2BoostService<IWeaponX2BoostService>, public IStatModifySource {
public:
    WeaponX2BoostService(IMilestonesService& milestones, ICharacterStatsProvider& statsProvider)
        : X2BoostService(milestones, "weapon_x2_purchased"), _statsProvider(statsProvider) {}

    void NotifyBoostStarted() override;
    void NotifyBoostCompleted() override;

private:
    ICharacterStatsProvider& _statsProvider;
};

}  // namespace game

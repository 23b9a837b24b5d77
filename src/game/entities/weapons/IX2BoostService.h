#pragma once

namespace game {

/// Double damage: for a while, or bought for ever. Whoever starts it for a while ends it.
class IX2BoostService {
public:
    virtual ~IX2BoostService() = default;

    Event<> OnBoostStarted;
    Event<> OnBoostCompleted;
    Event<> OnX2Purchased;

    /// A bought boost works from the start of every run.
    virtual void Initialize() = 0;
    virtual bool IsX2Purchased() const = 0;
    virtual bool IsBoostActive() const = 0;
    /// Doesn't start it.
    virtual void PurchasePermanent() = 0;
    virtual void NotifyBoostStarted() = 0;
    virtual void NotifyBoostCompleted() = 0;
};

/// Of the hero's tool. The tool itself hits harder while it works.
class IToolX2BoostService : public IX2BoostService {};
/// Of the hero's gun.
class IWeaponX2BoostService : public IX2BoostService {};

/// Reached with the first boost for a while, which is free.
struct MultiplierMilestones {
    static constexpr std::string_view ToolFirstUsed = "multiplier.tool_first_used";
    static constexpr std::string_view WeaponFirstUsed = "multiplier.weapon_first_used";
};

}  // namespace game

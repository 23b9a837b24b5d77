#pragma once

namespace game {

/// A unit that lies in the scene until it is revived.
class IDeadSquadUnit {
public:
    virtual ~IDeadSquadUnit() = default;
    virtual std::string_view UnitId() const = 0;
    /// Infinite without a hero.
    virtual float DistanceToHero() const = 0;
    virtual void ShowRevivePanel(bool isShown) = 0;
};

/// Of the scene's dead units only the one that is closest to the hero offers to be revived.
class SquadDeathHelper final : public Object {
public:
    void AddUnitToActiveDeadUnits(const Ref<IDeadSquadUnit>& unit);
    void RemoveUnitFromActiveDeadUnits(std::string_view unitId);
    /// When their scene ends.
    void ForgetAll();

private:
    Task<> FollowClosest();
    void OfferClosest();

    std::vector<Ref<IDeadSquadUnit>> _deadUnits;
    Ref<IDeadSquadUnit> _closest;
    bool _isFollowing = false;
};

}  // namespace game

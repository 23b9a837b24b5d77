#pragma once

namespace game {

/// What the squad panel does for the player at a press: improve the squad with what she has, and take the strongest
/// along.
class SquadAutoActionsHelper final : public Object {
public:
    SquadAutoActionsHelper(SquadService& squad, IResourcesService& resources) : _squad(squad), _resources(resources) {}

    bool IsAutoUpgradeAvailable() const;
    /// As often as the player can pay, in the order of the crew.
    void AutoUpgradeEquippedUnits();
    bool IsAutoEquipAvailable() const;
    void AutoEquipBestUnits();

    /// The unit is in the squad, its cards are complete, and the player can pay.
    bool IsUpgradeAffordable(const UnitCardData& card) const;
    int GetUpgradeCost(const UnitCardData& card) const;
    /// None if the configuration names none: then no unit can be improved.
    Ptr<ResourceData> GetUpgradeResource() const;

private:
    /// Empty if nobody is in the squad. Of equal ones the first of the crew.
    std::string WeakestEquippedUnitId() const;

    SquadService& _squad;
    IResourcesService& _resources;
};

}  // namespace game

#pragma once

namespace game {

/// What the squad panel does for the player at a press: improve the squad with what she has, and take the strongest
/// along.
class SquadAutoActionsHelper final : public Object {
public:
    SquadAutoActionsHelper(SquadService& squad, IResourcesService& resources, IHardCurrencyService& currency)
        : _squad(squad), _resources(resources), _currency(currency) {}

    bool IsAutoUpgradeAvailable() const;
    /// What all of that costs.
    int GetAutoUpgradePrice() const;
    /// As often as the player can pay, in the order of the crew.
    void AutoUpgradeEquippedUnits();
    bool IsAutoEquipAvailable() const;
    void AutoEquipBestUnits();

    /// The unit is in the squad, its cards are complete, and the player can pay.
    bool IsUpgradeAffordable(const UnitCardData& card) const;
    int GetUpgradeCost(const UnitCardData& card) const;
    /// None if the configuration names none: then no unit can be improved.
    Ptr<ResourceData> GetUpgradeResource() const;

    /// All places are taken, somebody waits who could come along, and there is one more to buy.
    bool IsPlaceWanted() const;
    bool IsPlaceAffordable() const;
    /// In gems. None where the remote configuration has none.
    static std::optional<int> GetPlacePrice(int selectorId);
    /// What who has paid for one more gets when she has them all.
    static int GetWorthOfLastPlace();

private:
    /// Empty if nobody is in the squad. Of equal ones the first of the crew.
    std::string WeakestEquippedUnitId() const;

    SquadService& _squad;
    IResourcesService& _resources;
    IHardCurrencyService& _currency;
};

}  // namespace game

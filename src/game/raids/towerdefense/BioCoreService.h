#pragma once

namespace game {

class IResourceDropBoostService;
class ITowerDefensePurchasesContext;

/// What all defense raids share.
class TowerDefenseRaidglobalConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/TowerDefenseRaidglobalConfig";
    Ptr<ResourceData> BioCoreResource;
    DECLARE_REFLECTION(TowerDefenseRaidglobalConfig)
};

/// Bio cores pay for turrets in defense raids, and never leave them. What was bought brings more of them.
class BioCoreService final : public Object {
public:
    struct Services : Dependencies {
        IResourcesService& Resources;
        IResourceDropBoostService& Boosts;
        IMessagingService& Messages;
        RaidSessionController& Session;
        Optional<ITowerDefensePurchasesContext> Purchases;
    };
    explicit BioCoreService(Services services) : _services(std::move(services)) {}
    void Initialize();

    /// A visit begins, with those that she bought.
    void ApplyStartValueBonus();
    /// A visit ends: none is left.
    void Reset();
    const Ptr<ResourceData>& Resource() const { return _resource; }

private:
    void Boost(bool isDoubled);

    Services _services;
    Ptr<ResourceData> _resource;
};

}  // namespace game

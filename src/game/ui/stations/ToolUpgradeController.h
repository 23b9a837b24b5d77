#pragma once

namespace game {

class PricedOrder;

/// Shows the next level of the hero's tool with its price, and orders it.
class ToolUpgradeController final : public Component {
public:
    struct Services : Dependencies {
        Ref<IMessagingService> Messages;
        Ref<IToolProgressService> ToolProgress;
        Ref<ISOLoader> Loader;
        Ref<PerksBonusProvider> Perks;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// None when there is nothing better.
    Ptr<ToolData> NextLevel() const;

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(ToolUpgradeController)

private:
    void ShowPrice();

    Services _services;
    Subscriptions _subscriptions;
    Ptr<ToolData> _next;
    Ptr<LocalizationTextSetter> _nameText;

    Ref<Label> _name;
    Ref<Image> _icon;
    Ref<Label> _levels;
    Ref<PricedOrder> _order;
};

}  // namespace game

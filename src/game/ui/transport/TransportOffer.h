#pragma once

namespace game {

class CostButton;
class ITransportUpgradeUiService;

/// Something that the transport's panel sells. Who can't pay is led to what is missing.
class TransportOffer : public Component {
public:
    struct Services : Dependencies {
        Ref<ITransportService> Transport;
        Ref<ITransportUpgradeUiService> Panel;
        Ref<IMessagingService> Messages;
        Ref<IResourcesService> Resources;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(TransportOffer)

protected:
    /// False when it isn't for sale any more.
    virtual bool Apply() = 0;
    virtual void Refresh() = 0;

    ITransportService& Transport() const { return *_services.Transport; }
    CostButton& Button() const { return *_button; }

private:
    void Sell();
    void Search(const Ptr<ResourceData>& resource);

    Services _services;
    Subscriptions _subscriptions;
    Ref<CostButton> _button;
};

}  // namespace game

#pragma once

namespace game {

class IInventoryService;
class IInventoryUpgradesService;
class ITransportService;
class ITransportUpgradeUiService;
class ITurretRegistry;
class ITurretUpgradeStand;
class SquadAutoActionsHelper;
struct GetPowerPanelRequestedMessage;

/// A way to more power, as an entry of the panel. A dot marks it while something can be improved there right now.
class GetPowerSource : public Component {
public:
    Event<GetPowerSource&> OnSelected;

    /// Takes the player there.
    virtual void Navigate() = 0;
    /// Stands in the panel only while it helps with that.
    void Offer(const GetPowerPanelRequestedMessage& request);
    void Refresh();

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { subscriptions.Clear(); }

    DECLARE_REFLECTION(GetPowerSource)

protected:
    virtual bool Helps(const GetPowerPanelRequestedMessage& request) const;
    /// The game has this way already.
    virtual bool IsKnown() const = 0;
    /// It leads somewhere now.
    virtual bool IsOpen() const { return true; }
    virtual bool IsAlertAvailable() const = 0;
    virtual void SubscribeAlertSources() = 0;
    void RefreshOnResources(IMessagingService& messages);

    Subscriptions subscriptions;

private:
    bool _helps = false;
    Ref<BaseButton> _button;
    Ref<SceneObject> _alertPoint;
};

class InventoryGetPowerSource final : public GetPowerSource {
public:
    struct Services : Dependencies {
        Ref<IMessagingService> Messages;
        Optional<IInventoryService> Inventory;
        Optional<IInventoryUpgradesService> Upgrades;
    };
    void Construct(Services services) { _services = std::move(services); }
    void Navigate() override;

private:
    bool IsKnown() const override;
    bool IsAlertAvailable() const override;
    void SubscribeAlertSources() override;

    Services _services;
    REFLECT_DERIVED(InventoryGetPowerSource, GetPowerSource)
};

class SquadGetPowerSource : public GetPowerSource {
public:
    struct Services : Dependencies {
        Ref<IMessagingService> Messages;
        Ref<SquadService> Squad;
    };
    void Construct(Services services) { _services = std::move(services); }
    void Navigate() override;

    REFLECT_DERIVED(SquadGetPowerSource, GetPowerSource)

protected:
    const SquadAutoActionsHelper& Actions() const;

private:
    bool IsKnown() const override { return true; }
    bool IsAlertAvailable() const override;
    void SubscribeAlertSources() override;

    Services _services;
};

/// One more place there, for gems, while somebody waits for it.
class SquadPlaceGetPowerSource final : public SquadGetPowerSource {
private:
    bool IsKnown() const override;
    bool IsAlertAvailable() const override;
    REFLECT_DERIVED(SquadPlaceGetPowerSource, SquadGetPowerSource)
};

class TurretGetPowerSource final : public GetPowerSource {
public:
    struct Services : Dependencies {
        Ref<IMessagingService> Messages;
        Ref<PlayerCharacterController> Hero;
        Optional<ITurretRegistry> Turrets;
    };
    void Construct(Services services) { _services = std::move(services); }
    /// Where an improvement waits to be fetched; else to the nearest stand where she can pay one; else to the nearest.
    void Navigate() override;

private:
    bool IsKnown() const override { return true; }
    bool IsOpen() const override;
    bool IsAlertAvailable() const override;
    void SubscribeAlertSources() override;

    Ref<ITurretUpgradeStand> Finished() const;

    Services _services;
    REFLECT_DERIVED(TurretGetPowerSource, GetPowerSource)
};

/// A stronger ship makes nobody stronger, but some raids ask for one.
class TransportGetPowerSource final : public GetPowerSource {
public:
    struct Services : Dependencies {
        Ref<IMessagingService> Messages;
        Optional<ITransportService> Transport;
        Optional<ITransportUpgradeUiService> Panel;
    };
    void Construct(Services services) { _services = std::move(services); }
    void Navigate() override;

private:
    bool Helps(const GetPowerPanelRequestedMessage& request) const override;
    bool IsKnown() const override;
    bool IsAlertAvailable() const override;
    void SubscribeAlertSources() override;

    Services _services;
    REFLECT_DERIVED(TransportGetPowerSource, GetPowerSource)
};

}  // namespace game

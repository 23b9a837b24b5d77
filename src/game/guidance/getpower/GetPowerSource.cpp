/*
 * Decides for each entry of the power panel whether it shows, can be pressed and carries a dot.
 * The base class keeps the flow: Offer stores whether the entry helps, Refresh asks the virtual
 * questions, and changes in resources or in the entry's own service lead back to Refresh.
 * Subclasses answer from their services, some of which are optional, so IsKnown or IsOpen has to
 * be asked before those are used.
 */
#include "game/guidance/getpower/GetPowerSource.h"

#include "game/economy/resources/ResourceMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/home/stations/ITransportService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/turrets/buildspots/ITurretRegistry.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/transport/ITransportUpgradeUiService.h"

namespace game {

DEFINE_REFLECTION(GetPowerSource, NoBase, _button, _alertPoint)
REGISTER_TYPE(InventoryGetPowerSource);
REGISTER_TYPE(SquadGetPowerSource);
REGISTER_TYPE(SquadPlaceGetPowerSource);
REGISTER_TYPE(TurretGetPowerSource);
REGISTER_TYPE(TransportGetPowerSource);

void GetPowerSource::OnWake() {
    // The entry only reports the tap; the panel decides when to call Navigate.
    _button->Subscribe(Bind(this, [this] { OnSelected(*this); }));
}
void GetPowerSource::OnEnable() {
    // An unknown entry may lack the very services it would subscribe to. OnDisable clears the
    // subscriptions, so each enabling subscribes afresh.
    if (IsKnown()) SubscribeAlertSources();
    Refresh();
}

void GetPowerSource::Offer(const GetPowerPanelRequestedMessage& request) {
    // Kept because later refreshes come from events that carry no request.
    _helps = Helps(request);
    Refresh();
}
bool GetPowerSource::Helps(const GetPowerPanelRequestedMessage& request) const { return request.NeedsPower; }

void GetPowerSource::Refresh() {
    const bool isShown = _helps && IsKnown();
    Owner().SetActive(isShown);
    // Must return before the next two questions: the alert checks of equipment and ship use
    // optional services without testing them, relying on IsKnown.
    if (!isShown) return;
    _button->SetInteractable(IsOpen());
    _alertPoint->SetActive(IsAlertAvailable());
}

// What is affordable changes with the resources, so the dot is worked out again at each update.
// Held in subscriptions, and so dropped on disabling.
void GetPowerSource::RefreshOnResources(IMessagingService& messages) {
    subscriptions.Hear<ResourceValueUpdatedMessage>(messages, Bind<&GetPowerSource::Refresh>(this));
}

// Equipment

void InventoryGetPowerSource::Navigate() { _services.Messages->Publish(InventoryWindowOpenMessage{}); }
bool InventoryGetPowerSource::IsKnown() const {
    return _services.Inventory && _services.Upgrades && _services.Inventory->IsFeatureUnlocked();
}
// One equipped item whose type can be upgraded is enough for the dot; with nothing equipped there
// is none.
bool InventoryGetPowerSource::IsAlertAvailable() const {
    return std::ranges::any_of(_services.Inventory->GetEquippedItems(), [this](const Ref<IInventoryItem>& item) {
        return _services.Upgrades->IsUpgradeAvailable(item->Data().Type);
    });
}
void InventoryGetPowerSource::SubscribeAlertSources() {
    subscriptions.Add(_services.Upgrades->OnUpgraded, Bind<&GetPowerSource::Refresh>(this));
    RefreshOnResources(*_services.Messages);
}

// Squad

void SquadGetPowerSource::Navigate() { _services.Messages->Publish(AskSquadPanelOpen{}); }
const SquadAutoActionsHelper& SquadGetPowerSource::Actions() const { return *_services.Squad->AutoActionsHelper; }
bool SquadGetPowerSource::IsAlertAvailable() const {
    return Actions().IsAutoUpgradeAvailable() || Actions().IsAutoEquipAvailable();
}
// Both events are needed: either unit cards or the selector may change what the two automatic
// actions can do.
void SquadGetPowerSource::SubscribeAlertSources() {
    subscriptions.Add(_services.Squad->OnUnitCardDataChanged, Bind<&GetPowerSource::Refresh>(this));
    subscriptions.Add(_services.Squad->OnSelectorDataChanged, Bind<&GetPowerSource::Refresh>(this));
    RefreshOnResources(*_services.Messages);
}

// Navigation and subscriptions are inherited from the squad entry; only the conditions for showing
// and for the dot differ.
bool SquadPlaceGetPowerSource::IsKnown() const { return Actions().IsPlaceWanted(); }
bool SquadPlaceGetPowerSource::IsAlertAvailable() const { return Actions().IsPlaceAffordable(); }

// Turrets

void TurretGetPowerSource::Navigate() {
    if (!IsOpen()) return;
    const Vector3 here = _services.Hero->GetPosition();
    // A finished upgrade wins even over a nearer stand with an affordable one. Each later search
    // runs only if the one before found nothing.
    Ref<ITurretUpgradeStand> stand = Finished();
    if (!stand) stand = _services.Turrets->GetNearest(here, true);
    if (!stand) stand = _services.Turrets->GetNearest(here, false);
    if (!stand) return;
    EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {stand->CameraTarget()}});
}
bool TurretGetPowerSource::IsOpen() const { return _services.Turrets && !_services.Turrets->Turrets().empty(); }
Ref<ITurretUpgradeStand> TurretGetPowerSource::Finished() const {
    const auto& stands = _services.Turrets->Turrets();
    // Takes the first ready stand in the registry's order, not the nearest, and skips empty
    // references.
    const auto found = std::ranges::find_if(stands, [](const Ref<ITurretUpgradeStand>& stand) {
        return stand && stand->CurrentState() == TurretBuildSpotState::UpgradeReady;
    });
    return found == stands.end() ? nullptr : *found;
}
bool TurretGetPowerSource::IsAlertAvailable() const {
    // IsOpen comes first because Finished uses the registry without testing it.
    return IsOpen() && (Finished() || _services.Turrets->HasAnyAffordableUpgrade());
}
void TurretGetPowerSource::SubscribeAlertSources() {
    // IsKnown is always true for turrets, so OnEnable gets here even without a registry.
    if (!_services.Turrets) return;
    subscriptions.Add(_services.Turrets->OnChanged, Bind<&GetPowerSource::Refresh>(this));
    RefreshOnResources(*_services.Messages);
}

// The ship

void TransportGetPowerSource::Navigate() { _services.Panel->Open(); }
// Replaces the base test: a request that needs only a ship level shows this entry and none of
// those that answer to NeedsPower.
bool TransportGetPowerSource::Helps(const GetPowerPanelRequestedMessage& request) const {
    return request.NeedsShipLevel;
}
bool TransportGetPowerSource::IsKnown() const {
    // The panel is tested too, since Navigate opens it without a check of its own.
    return _services.Panel && _services.Transport && _services.Transport->IsFutureButtonUnlocked();
}
bool TransportGetPowerSource::IsAlertAvailable() const {
    const ITransportService& ship = *_services.Transport;
    // Either is enough: with the breakthrough blocked, a single category free to upgrade still
    // sets the dot.
    return ship.BreakthroughBlockedBy() == BreakthroughBlockReason::None ||
           std::ranges::any_of(ValuesOf<TransportUpgradeCategory>(), [&ship](TransportUpgradeCategory category) {
               return ship.UpgradeBlockedBy(category) == UpgradeBlockReason::None;
           });
}
void TransportGetPowerSource::SubscribeAlertSources() {
    subscriptions.Add(_services.Transport->OnStatsChanged, Bind<&GetPowerSource::Refresh>(this));
    RefreshOnResources(*_services.Messages);
}

}  // namespace game

/*
 * Makes the widgets for a price. The service finds the unit for each template, the shared base
 * picks the entries that fit, and the derived Instantiate copies, fills and binds one widget for
 * each. A template or resource that can't be used is logged and left out, while the others still
 * appear. Initialize must run first, or each template is reported as having no unit.
 */
#include "game/economy/payment/PaymentPrefabCreatorService.h"

#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"

namespace game {

namespace {

// The runtime class, which may differ from IdentificationType: a ClassicGemPaymentPrefab
// identifies itself as GemPaymentPrefab.
std::string ClassOf(const IPaymentPrefab& prefab) { return NameOfType(typeid(prefab)); }

}  // namespace

void PaymentPrefabCreatorService::Initialize() {
    // If two units name the same prefab type, the later one replaces the earlier.
    for (const IPaymentPrefabCreatorUnit& unit : _units) _unitsByPrefabType[unit.PrefabType()] = &unit;
}

PaymentPrefabs PaymentPrefabCreatorService::CreatePrefabs(const PaymentPrefabs& prefabs, const PayList& payData,
                                                          const Ref<SceneObject>& parent) const {
    PaymentPrefabs created;
    for (const Ref<IPaymentPrefab>& prefab : prefabs) {
        const auto unit = _unitsByPrefabType.find(prefab->IdentificationType());
        if (unit == _unitsByPrefabType.end()) {
            Log::Error(Format(
                "[PaymentPrefabCreatorService] No unit registered for prefab type {0}. Runtime type: {1}. Either "
                "register a IPaymentPrefabCreatorUnit whose PrefabType returns typeof({0}), or override "
                "IdentificationType on {1} to point at an already-registered base type.",
                NameOfType(prefab->IdentificationType()), ClassOf(*prefab)));
            continue;
        }
        // Each template gets the whole price, so two gem templates and one gem entry give two
        // widgets.
        const PaymentPrefabs own = unit->second->CreatePrefabs(prefab, payData, parent);
        created.insert(created.end(), own.begin(), own.end());
    }
    return created;
}

template <class TData, class TPrefab>
PaymentPrefabs BasePaymentPrefabCreatorUnit<TData, TPrefab>::CreatePrefabs(const Ref<IPaymentPrefab>& prefab,
                                                                           const PayList& payData,
                                                                           const Ref<SceneObject>& parent) const {
    // IdentificationType can be overridden freely, so the lookup alone doesn't prove that the
    // template derives from TPrefab.
    const Ref<TPrefab> own = Cast<TPrefab>(prefab);
    if (!own) {
        Log::Error(Format("[{0}] Expected prefab of type {1} but received {2}.", NameOfType(typeid(*this)),
                          NameOfType(typeid(TPrefab)), ClassOf(*prefab)));
        return {};
    }
    PaymentPrefabs created;
    for (const Ptr<IPayData>& entry : payData) {
        const Ptr<TData> data = Cast<TData>(entry);
        // Entries of the other kind are normal in a mixed price and are passed over without a log.
        if (!data) continue;
        // Empty when the derived unit couldn't build a widget, as for a resource with unknown
        // data.
        if (const Ref<TPrefab> widget = Instantiate(*own, data, parent)) created.push_back(widget);
    }
    return created;
}

Ref<GemPaymentPrefab> GemPaymentPrefabCreatorUnit::Instantiate(const GemPaymentPrefab& prefab,
                                                               const Ptr<BaseGemPayData>& data,
                                                               const Ref<SceneObject>& parent) const {
    // The engine:: prefix is needed, since the member of the same name hides the engine's function
    // here.
    const Ref<GemPaymentPrefab> widget = engine::Instantiate(prefab, {.Parent = parent});
    widget->Initialize(*data);
    widget->Bind(data, _paymentService);
    // Last, because the colour depends on the entry and service that Bind has just set.
    widget->Refresh();
    return widget;
}

Ref<ResourcePaymentPrefab> ResourcePaymentPrefabCreatorUnit::Instantiate(const ResourcePaymentPrefab& prefab,
                                                                         const Ptr<BaseResourcePayData>& data,
                                                                         const Ref<SceneObject>& parent) const {
    // Looked up before the copy is made, so a failure leaves no empty widget below the parent.
    const Ptr<ResourceData> resource = _resourceDataRepository.TryGetResource(data->GetResource());
    if (!resource) {
        Log::Error(
            Format("[ResourcePaymentPrefabCreatorUnit] ResourceData not found for Id: {0}", data->GetResource()));
        return {};
    }
    const Ref<ResourcePaymentPrefab> widget = engine::Instantiate(prefab, {.Parent = parent});
    // Must precede Initialize, which already formats the amount and falls back to plain digits
    // without a formatter.
    widget->BigNumberFormatter = &_bigNumberFormatter;
    // The count is passed as it stands now; a later Refresh doesn't hand over a new one.
    widget->Initialize(*resource, data->GetAmount(), _resourcesService.GetResourceCount(resource));
    widget->Bind(data, _paymentService);
    widget->Refresh();
    return widget;
}

}  // namespace game

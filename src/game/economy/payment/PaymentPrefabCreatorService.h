/*
 * Makes copies of payment widgets for pay entries, with one unit for each class of widget. The
 * service owns no knowledge of the classes: it asks every unit for its PrefabType and keeps a map
 * from that type to the unit. The constructor leaves the map empty and CreatePrefabs is const, so
 * Initialize has to come first. The base template supplies the type and the shared CreatePrefabs,
 * and a concrete unit adds only Instantiate and the services it needs for that.
 */
#pragma once

#include "game/economy/payment/IPaymentPrefabCreatorService.h"
#include "game/economy/payment/PaymentPrefab.h"

namespace game {

using PaymentPrefabs = std::vector<Ref<IPaymentPrefab>>;

/// Copies one class of widgets, and those derived from it, for the entries that they can show.
class IPaymentPrefabCreatorUnit {
public:
    virtual ~IPaymentPrefabCreatorUnit() = default;
    // Refers to a type_info, which lives until the program ends, so a type_index made from it
    // stays valid.
    virtual const std::type_info& PrefabType() const = 0;
    virtual PaymentPrefabs CreatePrefabs(const Ref<IPaymentPrefab>& prefab, const PayList& payData,
                                         const Ref<SceneObject>& parent) const = 0;
};

class PaymentPrefabCreatorService final : public Object, public IPaymentPrefabCreatorService {
public:
    explicit PaymentPrefabCreatorService(All<IPaymentPrefabCreatorUnit> units) : _units(std::move(units)) {}
    /// Of several units for one class the last counts.
    void Initialize() override;
    PaymentPrefabs CreatePrefabs(const PaymentPrefabs& prefabs, const PayList& payData,
                                 const Ref<SceneObject>& parent) const override;

private:
    All<IPaymentPrefabCreatorUnit> _units;
    // Points to units that _units holds, so a change to _units after Initialize would leave this
    // map out of date.
    std::unordered_map<std::type_index, const IPaymentPrefabCreatorUnit*> _unitsByPrefabType;
};

/// What the units have in common: TData are the entries that a TPrefab shows.
template <class TData, class TPrefab>
class BasePaymentPrefabCreatorUnit : public Object, public IPaymentPrefabCreatorUnit {
public:
    // Names exactly the template argument: the gem unit reports GemPaymentPrefab. A widget of a
    // derived class has another typeid, so its own type doesn't equal this key.
    const std::type_info& PrefabType() const override { return typeid(TPrefab); }
    PaymentPrefabs CreatePrefabs(const Ref<IPaymentPrefab>& prefab, const PayList& payData,
                                 const Ref<SceneObject>& parent) const override;

protected:
    /// None for an entry that can't be shown.
    virtual Ref<TPrefab> Instantiate(const TPrefab& prefab, const Ptr<TData>& data,
                                     const Ref<SceneObject>& parent) const = 0;
};

class GemPaymentPrefabCreatorUnit final : public BasePaymentPrefabCreatorUnit<BaseGemPayData, GemPaymentPrefab> {
public:
    explicit GemPaymentPrefabCreatorUnit(IPaymentService& paymentService) : _paymentService(paymentService) {}

private:
    Ref<GemPaymentPrefab> Instantiate(const GemPaymentPrefab& prefab, const Ptr<BaseGemPayData>& data,
                                      const Ref<SceneObject>& parent) const override;
    // Kept by reference, so the service has to outlive the unit.
    IPaymentService& _paymentService;
};

class ResourcePaymentPrefabCreatorUnit final
    : public BasePaymentPrefabCreatorUnit<BaseResourcePayData, ResourcePaymentPrefab> {
public:
    ResourcePaymentPrefabCreatorUnit(IResourceDataRepository& resourceDataRepository, IPaymentService& paymentService,
                                     IResourcesService& resourcesService, IBigNumberFormatter& bigNumberFormatter)
        : _resourceDataRepository(resourceDataRepository),
          _paymentService(paymentService),
          _resourcesService(resourcesService),
          _bigNumberFormatter(bigNumberFormatter) {}

private:
    Ref<ResourcePaymentPrefab> Instantiate(const ResourcePaymentPrefab& prefab, const Ptr<BaseResourcePayData>& data,
                                           const Ref<SceneObject>& parent) const override;

    // These four are references too: whoever builds the unit keeps them alive for as long as it is
    // used.
    IResourceDataRepository& _resourceDataRepository;
    IPaymentService& _paymentService;
    IResourcesService& _resourcesService;
    IBigNumberFormatter& _bigNumberFormatter;
};

}  // namespace game

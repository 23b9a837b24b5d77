#pragma once

#include "game/economy/payment/PaymentPrefab.h"

namespace game {

using PaymentPrefabs = std::vector<Ref<IPaymentPrefab>>;

/// Shows prices: one widget for each entry, below a parent that lays them out.
class IPaymentPrefabCreatorService {
public:
    virtual ~IPaymentPrefabCreatorService() = default;
    virtual void Initialize() = 0;
    /// In the order of the templates, then of the entries. An entry for which there is no template isn't shown. The
    /// widgets belong to the caller.
    virtual PaymentPrefabs CreatePrefabs(const PaymentPrefabs& prefabs, const PayList& payData,
                                         const Ref<SceneObject>& parent) const = 0;
};

}  // namespace game

#pragma once

#include "game/interaction/inform/InformTriggerObjectController.h"

namespace game {

class IGachaSaveHandler;
class ISquadGachaController;
class IShopTabService;

/// A beacon that calls one certain unit for free, and leads to the shop from then on.
class PredictedGachaInformTriggerRoll final : public InformTriggerObjectController {
public:
    struct Services : Dependencies {
        Ref<SquadService> Squad;
        Optional<ISquadGachaController> Gacha;
        Optional<IGachaSaveHandler> Saves;
        Optional<IShopTabService> Shop;
    };
    void Construct(Services services) { _services = std::move(services); }
    Ptr<InformTriggerData> GetInformData() override;
    DECLARE_REFLECTION(PredictedGachaInformTriggerRoll, InformTriggerObjectController)

private:
    void ButtonClickAction() override;
    void EquipNewcomer();

    std::string _unitId;
    int _cardCount = 1;
    bool _autoEquip = false;
    Services _services;
};

}  // namespace game

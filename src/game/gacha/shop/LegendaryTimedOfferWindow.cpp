#include "game/gacha/LegendaryCharacterPackData.h"
#include "game/shop/offers/OfferWindow.h"

namespace game {

/// Whom it offers has left: somebody else is on sale now.
class LegendaryTimedOfferWindow final : public Component {
public:
    void Construct(ILegendaryOrderUpdater& orders) { _orders = &orders; }
    void OnWake() override {
        _orders->OnCharacterOrderUpdated.Add(Bind(this, [this](int) { Owner().Get<OfferWindow>()->Close(); }));
    }

private:
    ILegendaryOrderUpdater* _orders = nullptr;
    REFLECT(LegendaryTimedOfferWindow)
};
REGISTER_TYPE(LegendaryTimedOfferWindow);

}  // namespace game

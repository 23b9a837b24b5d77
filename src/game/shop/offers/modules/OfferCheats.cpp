/*
 * Lets a tester step through the values of OfferType on the debug panel and show the selected one.
 * The name and the show button both go through the same index, which wraps at either end.
 */
#include "game/core/ICheatService.h"
#include "game/shop/offers/modules/BaseOfferModule.h"

namespace game {
namespace {

/// A page of the debug panel: shows any offer that the player may have.
class OfferSRCheats final : public BaseOfferModule {
public:
    OfferSRCheats(const Services& services, ICheatService& cheats) : BaseOfferModule(services), _cheats(cheats) {}
    void Initialize() override { _cheats.RegisterDebugObject(this); }

    std::string OfferName() const { return std::string(NameOf(Selected())); }
    // The size is added first because the index is unsigned: from 0 in a list of 5 it gives (0 + 5
    // - 1) % 5 = 4.
    void PrevOffer() { _selected = (_selected + _offers.size() - 1) % _offers.size(); }
    void NextOffer() { _selected = (_selected + 1) % _offers.size(); }
    void ShowOffer() { services.Offers.ShowOffer(Selected(), {}); }

private:
    OfferType Selected() const { return _offers[_selected]; }

    std::vector<OfferType> _offers = ValuesOf<OfferType>();
    size_t _selected = 0;
    ICheatService& _cheats;
};
PROPERTY(OfferSRCheats, OfferName);
CALLABLE(OfferSRCheats, PrevOffer, NextOffer, ShowOffer);

}  // namespace

void BindOfferCheats(Container& container) { container.Bind<IOfferModule>().To<OfferSRCheats>().Single(); }

}  // namespace game

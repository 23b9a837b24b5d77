/*
 * Binds the services behind purchases for money, the shop's offers for gems and the offer windows.
 * The purchase core comes first: what was bought, what products give, and the broadcaster. The
 * reward families follow, then the remaining shop services and last the offer system with its
 * modules. Nothing is bought or computed here; the code only says which class stands behind which
 * interface.
 */
#include "game/shop/IAPInstaller.h"

#include "game/lootbox/rewards/IRewardService.h"
#include "game/shop/RWButtonsSaveService.h"
#include "game/shop/gems/ShopOffersService.h"
#include "game/shop/noads/AdSkipStateService.h"
#include "game/shop/noads/NoAdsPurchaseLogic.h"
#include "game/shop/offers/OfferBlockerServices.h"
#include "game/shop/offers/modules/BaseOfferModule.h"
#include "game/shop/purchases/FixedPurchases.h"
#include "game/shop/purchases/FuelMaxPurchases.h"
#include "game/shop/purchases/GemPurchases.h"
#include "game/shop/purchases/IAPPurchaseBroadcaster.h"
#include "game/shop/purchases/IAPRewardMap.h"
#include "game/shop/purchases/NoAdsPurchases.h"
#include "game/shop/purchases/PackPurchases.h"
#include "game/shop/purchases/PurchasedProducts.h"
#include "game/shop/purchases/TimedResourcePurchases.h"
#include "game/shop/purchases/TowerDefensePurchases.h"
#include "game/shop/screen/ShopTabService.h"

namespace game {

namespace {

// In the order in which they are asked for a product.
void InstallFamilies(Container& container) {
    // The order of these bindings is a rule of the game: if two families handle the same product,
    // the earlier one decides what it gives. A new family belongs before any that would also claim
    // its products.
    container.Bind<IAPRewardSource, IGemPurchasesContext>().To<GemPurchasesService>().Single();
    // One object serves under all three types, so the family that names the rewards is also the
    // one that executes them and shares its state.
    container.Bind<IAPRewardSource, IRewardExecuter, NoAdsPurchasesService>().To<NoAdsPurchasesService>().Single();
    container.Bind<IAPRewardSource, IRewardExecuter, ITowerDefensePurchasesContext>()
        .To<TowerDefensePurchasesService>()
        .Single();
    container.Bind<IAPRewardSource, PackPurchases>().To<PackPurchases>().Single();
    container.Bind<IAPRewardSource, IRewardExecuter, FuelMaxPurchasesService>().To<FuelMaxPurchasesService>().Single();
    // The last family bound here, so a product that one of those above handles doesn't get its
    // rewards from this one.
    container.Bind<IAPRewardSource>().To<FixedPurchases>().Single();
}

void InstallOffers(Container& container) {
    container.Bind<OfferRemoteConfig>().ToSelf().Single();
    container.Bind<OfferSystemGeneralData>().ToSelf().Single();
    container.Bind<IOfferService, OfferPopupService>().To<OfferPopupService>().Single();
    container.Bind<OfferModules>().ToSelf().Single();
    BindBlockerModules(container);
    BindAskedOfferModules(container);
    BindOwnOfferModules(container);
    BindOfferCheats(container);
}

}  // namespace

void IAPInstaller::Install(Container& container) {
    // Bound under the interface and under its own class, so both lead to the same single object
    // and the same list of purchases.
    container.Bind<IPurchasedProducts, PurchasedProducts>().To<PurchasedProducts>().Single();
    container.Bind<IIAPRewardMap, IAPRewardMap>().To<IAPRewardMap>().Single();
    container.Bind<IIAPPurchaseBroadcaster, IAPPurchaseBroadcaster>().To<IAPPurchaseBroadcaster>().Single();
    InstallFamilies(container);

    container.Bind<IAdSkipStateService>().To<AdSkipStateService>().Single();
    container.Bind<INoAdsPurchaseLogic>().To<NoAdsPurchaseLogic>().Single();
    // Bound only under its context and not as an IAPRewardSource, so it isn't asked as a family of
    // its own.
    container.Bind<ITimedResourcePurchasesContext>().To<TimedResourcePurchasesService>().Single();
    container.Bind<IPurchasedOfferBlockerService>().To<PurchasedOfferBlockerService>().Single();
    container.Bind<IDailyOfferShownBlockerService>().To<DailyOfferShownBlockerService>().Single();
    container.Bind<IRWButtonsSaveService>().To<RWButtonsSaveService>().Single();
    container.Bind<IShopOffersService>().To<ShopOffersService>().Single();
    container.Bind<IShopTabService>().To<ShopTabService>().Single();
    InstallOffers(container);
}

}  // namespace game

/*
 * Binds the currency interfaces to their services, and the initializer to itself. Binding does not
 * start them: CurrencyServicesInitializer::Initialize still has to be called.
 */
#include "game/economy/currency/CurrencyServicesProjectInstaller.h"

#include "game/economy/currency/CurrencyServices.h"
#include "game/economy/currency/HardCurrencyService.h"

namespace game {

void CurrencyServicesProjectInstaller::Install(Container& container) {
    container.Bind<IGemCurrencyService>().To<GemCurrencyService>().Single();
    container.Bind<ISoftCurrencyService>().To<SoftCurrencyService>().Single();
    container.Bind<IGachaCurrencyService>().To<GachaCurrencyService>().Eager();
    // Built from the three interfaces above, to which it passes its calls.
    container.Bind<IHardCurrencyService>().To<HardCurrencyService>().Single();
    container.Bind<CurrencyServicesInitializer>().ToSelf().Single();
}

}  // namespace game

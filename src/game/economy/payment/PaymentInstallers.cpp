/*
 * Binds the interfaces for paying, price widgets and merging to their classes. Where an interface
 * is bound twice, its classes are used side by side, each found by the kind it names. The payment
 * classes also ask for IResourcesService and IHardCurrencyService, which aren't bound here.
 */
#include "game/economy/payment/PaymentInstallers.h"

#include "game/economy/payment/PayService.h"
#include "game/economy/payment/PaySummarizer.h"
#include "game/economy/payment/PaymentPrefabCreatorService.h"

namespace game {

REGISTER_TYPE(PayServiceProjectInstaller);
REGISTER_TYPE(PaymentPrefabCreatorInstaller);
REGISTER_TYPE(PaySummarizerInstaller);

void PayServiceProjectInstaller::Install(Container& container) {
    container.Bind<IPaymentService>().To<PayService>().Single();
    // PayService receives both modules in its constructor and registers them; a second module for
    // either kind would make it throw.
    container.Bind<IPaymentModule>().To<PaymentGemModule>().Single();
    container.Bind<IPaymentModule>().To<PaymentResourceModule>().Single();
}

void PaymentPrefabCreatorInstaller::Install(Container& container) {
    container.Bind<IPaymentPrefabCreatorUnit>().To<ResourcePaymentPrefabCreatorUnit>().Single();
    container.Bind<IPaymentPrefabCreatorUnit>().To<GemPaymentPrefabCreatorUnit>().Single();
    container.Bind<IPaymentPrefabCreatorService>().To<PaymentPrefabCreatorService>().Single();
}

void PaySummarizerInstaller::Install(Container& container) {
    container.Bind<IPaySummarizerUnit>().To<GemPaySummarizerUnit>().Single();
    container.Bind<IPaySummarizerUnit>().To<ResourcePaySummarizerUnit>().Single();
    container.Bind<IPaySummarizer>().To<PaySummarizer>().Single();
}

}  // namespace game

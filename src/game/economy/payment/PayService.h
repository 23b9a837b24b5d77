/*
 * Declares the payment service and its modules for gems and for resources. CanPay, CanPayAll and
 * both ways of paying rest on GetUnpayableData, so they share one rule for what is affordable. The
 * modules keep no state of their own between check and payment.
 */
#pragma once

#include "game/economy/payment/IPaymentService.h"

namespace game {

class PayService final : public Object, public IPaymentService {
public:
    PayService(All<IPaymentModule> modules, IResourcesService& resourcesService);

    // Judges the entry alone. Two entries may each get a yes and still be too much together, so a
    // whole price belongs in CanPayAll.
    bool CanPay(const Ptr<IPayData>& payData) const override { return CanPayAll({payData}); }
    bool CanPayAll(const PayList& payData) const override { return GetUnpayableData(payData).empty(); }
    bool TryPayAll(const PayList& payData) override { return TryPayAllDetailed(payData).Success(); }
    PaymentResult TryPayAllDetailed(const PayList& payData) override;
    PayList GetUnpayableData(const PayList& payData) const override;
    void RegisterModule(IPaymentModule& module) override;

private:
    IResourcesService& _resourcesService;
    // Plain pointers that own nothing: a registered module must live as long as the service uses
    // it.
    std::unordered_map<std::type_index, IPaymentModule*> _modules;  // by the kind that they take
};

class PaymentGemModule final : public Object, public IPaymentModule {
public:
    explicit PaymentGemModule(IHardCurrencyService& hardCurrencyService) : _hardCurrencyService(hardCurrencyService) {}
    const std::type_info& IdentificationType() const override;
    bool CanPay(const PayList& payData) const override;
    void Pay(const PayList& payData) override;

private:
    IHardCurrencyService& _hardCurrencyService;
};

class PaymentResourceModule final : public Object, public IPaymentModule {
public:
    PaymentResourceModule(IResourcesService& resourcesService, IHardCurrencyService& hardCurrencyService)
        : _resourcesService(resourcesService), _hardCurrencyService(hardCurrencyService) {}
    const std::type_info& IdentificationType() const override;
    bool CanPay(const PayList& payData) const override;
    void Pay(const PayList& payData) override;

private:
    IResourcesService& _resourcesService;
    // Needed only for the ID of the gem resource, to count gems that a price asks for in both
    // ways.
    IHardCurrencyService& _hardCurrencyService;
};

}  // namespace game

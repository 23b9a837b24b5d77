/*
 * Pays a price in two steps: first each kind of entry is checked by its module, and only if none
 * fails are the modules told to pay. PayService finds modules by kind and hands them the whole
 * price, from which they pick their own entries. The modules check against totals but spend entry
 * by entry, so Pay relies on the check made just before it.
 */
#include "game/economy/payment/PayService.h"

#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/payment/PayData.h"
#include "game/economy/resources/IResourcesService.h"

namespace game {

PayService::PayService(All<IPaymentModule> modules, IResourcesService& resourcesService)
    : _resourcesService(resourcesService) {
    for (IPaymentModule& module : modules) RegisterModule(module);
}

void PayService::RegisterModule(IPaymentModule& module) {
    const std::type_info& kind = module.IdentificationType();
    // try_emplace leaves the first module in place when the kind is taken, so a refused
    // registration changes nothing.
    if (!_modules.try_emplace(kind, &module).second) {
        throw std::logic_error(Format("Payment module for type '{0}' is already registered.", NameOfType(kind)));
    }
}

PayList PayService::GetUnpayableData(const PayList& payData) const {
    PayList unpayable;
    for (const auto& [kind, entries] : GroupedByKind(payData)) {
        const auto module = _modules.find(kind);
        // The module sees the whole price, not just its group, because the resource module also
        // has to count the gem entries.
        if (module != _modules.end() && module->second->CanPay(payData)) continue;
        // A kind fails as a whole: with 100 gems in hand, two entries of 60 both come back, though
        // either could be paid alone.
        unpayable.insert(unpayable.end(), entries.begin(), entries.end());
    }
    return unpayable;
}

PaymentResult PayService::TryPayAllDetailed(const PayList& payData) {
    const PayList price = payData;  // whoever hears of the payment may change the list
    if (PayList unpayable = GetUnpayableData(price); !unpayable.empty()) {
        std::string missing;
        for (const Ptr<IPayData>& entry : unpayable) missing += (missing.empty() ? "" : "; ") + entry->ToDebugLog();
        return {std::move(unpayable), "Unable to pay: " + missing};
    }
    _resourcesService.ChangeTogether([&] {
        // at() finds a module for each kind here, since GetUnpayableData would have returned the
        // entries of a kind without one.
        for (const auto& [kind, entries] : GroupedByKind(price)) _modules.at(kind)->Pay(price);
    });
    return {{}, "Payment successful."};
}

const std::type_info& PaymentGemModule::IdentificationType() const { return typeid(BaseGemPayData); }

bool PaymentGemModule::CanPay(const PayList& payData) const {
    const int64_t gems = GemsIn(payData);
    // The range is tested before the cast, which could otherwise turn a huge sum into a small or
    // negative amount that passes.
    return gems <= INT_MAX && _hardCurrencyService.IsGemsEnough(static_cast<int>(gems));
}
void PaymentGemModule::Pay(const PayList& payData) {
    for (const Ptr<BaseGemPayData>& entry : EntriesOf<BaseGemPayData>(payData)) {
        // Spent one by one so that each entry keeps its own place in the analytics.
        _hardCurrencyService.SpendGems(entry->GetAmount(), entry->Place());
    }
}

const std::type_info& PaymentResourceModule::IdentificationType() const { return typeid(BaseResourcePayData); }

bool PaymentResourceModule::CanPay(const PayList& payData) const {
    OrderedMap<int, int64_t> needed = ResourcesIn(payData);
    // Gems are a resource too: a price that asks for them in both ways needs them twice.
    if (const int64_t gems = GemsIn(payData); gems > 0) {
        // Example: 30 gems as a gem entry and 40 as a resource make this total 70. Without a
        // resource entry for gems nothing is added, as PaymentGemModule checks them by itself.
        const auto again = needed.find(_hardCurrencyService.GemsData()->ID);
        if (again != needed.end()) again->second += gems;
    }
    return std::ranges::all_of(needed, [&](const auto& resource) {
        const auto& [id, amount] = resource;
        return amount <= INT_MAX && _resourcesService.IsResourceEnough(id, static_cast<int>(amount));
    });
}
void PaymentResourceModule::Pay(const PayList& payData) {
    for (const Ptr<BaseResourcePayData>& entry : EntriesOf<BaseResourcePayData>(payData)) {
        // Skips what ResourcesIn counted as 0 in the check.
        if (entry->GetAmount() > 0) _resourcesService.RemoveResource(entry->GetResource(), entry->GetAmount());
    }
}

}  // namespace game

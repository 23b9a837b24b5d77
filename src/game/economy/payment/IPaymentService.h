#pragma once

#include "game/economy/payment/IPayData.h"

namespace game {

/// Takes one kind of price entries. Both operations get whole prices and look at the entries of their kind only.
class IPaymentModule {
public:
    virtual ~IPaymentModule() = default;
    virtual const std::type_info& IdentificationType() const = 0;
    virtual bool CanPay(const PayList& payData) const = 0;
    /// Only after CanPay said yes.
    virtual void Pay(const PayList& payData) = 0;
};

struct PaymentResult {
    PayList UnpayableData;  // of a kind that can't be paid all entries
    std::string Message;
    bool Success() const { return UnpayableData.empty(); }
};

/// Pays prices: everything or nothing. An entry of a kind that nobody takes can't be paid.
class IPaymentService {
public:
    virtual ~IPaymentService() = default;
    virtual bool CanPay(const Ptr<IPayData>& payData) const = 0;
    virtual bool CanPayAll(const PayList& payData) const = 0;
    virtual bool TryPayAll(const PayList& payData) = 0;
    /// Says what was missing.
    virtual PaymentResult TryPayAllDetailed(const PayList& payData) = 0;
    virtual PayList GetUnpayableData(const PayList& payData) const = 0;
    /// For the whole run. Throws std::logic_error if the kind has its module already.
    virtual void RegisterModule(IPaymentModule& module) = 0;
};

}  // namespace game

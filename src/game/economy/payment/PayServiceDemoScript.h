#pragma once

#include "game/economy/payment/IPayData.h"

namespace game {

class IPaymentService;

/// Pays a price by hand and logs what came of it.
class PayServiceDemoScript final : public Component {
public:
    void Construct(IPaymentService& paymentService) { _paymentService = &paymentService; }
    void Pay();

private:
    PayList _payData;
    IPaymentService* _paymentService = nullptr;

public:
    REFLECT(PayServiceDemoScript, _payData)
};

}  // namespace game

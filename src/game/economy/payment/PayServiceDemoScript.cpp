/*
 * Tries to pay the price set on the component and logs the message, paid or not.
 */
#include "game/economy/payment/PayServiceDemoScript.h"

#include "game/economy/payment/IPaymentService.h"

namespace game {

REGISTER_TYPE(PayServiceDemoScript);
CALLABLE(PayServiceDemoScript, Pay);

void PayServiceDemoScript::Pay() { Log::Info(_paymentService->TryPayAllDetailed(_payData).Message, this); }

}  // namespace game

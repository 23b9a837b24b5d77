/*
 * Fills price widgets with an amount and colours it by whether the player can pay. Initialize sets
 * the content, Bind supplies the entry and the service, and Refresh picks the colour from both, so
 * it has to come after Bind to be right.
 */
#include "game/economy/payment/PaymentPrefab.h"

#include "game/economy/IBigNumberFormatter.h"
#include "game/economy/payment/IPaymentService.h"

namespace game {

DEFINE_REFLECTION(ClassicGemPaymentPrefab, NoBase, _countLabel, _affordableColor, _unaffordableColor);
DEFINE_REFLECTION(ClassicResourcePaymentPrefab, NoBase, _icon, _countLabel, _affordableColor, _unaffordableColor);
REGISTER_TYPE(ClassicGemPaymentPrefab);
REGISTER_TYPE(ClassicResourcePaymentPrefab);

void BasePaymentPrefab::Bind(Ptr<IPayData> payData, IPaymentService& paymentService) {
    _payData = std::move(payData);
    _paymentService = &paymentService;
}
// The entry is tested first, so the service pointer isn't used before Bind. Only this entry is
// judged, not the rest of the price.
bool BasePaymentPrefab::CanAfford() const { return _payData && _paymentService->CanPay(_payData); }

void ClassicGemPaymentPrefab::Initialize(const BaseGemPayData& data) {
    _countLabel->SetText(std::to_string(data.GetAmount()));
}
void ClassicGemPaymentPrefab::Refresh() { _countLabel->SetColor(CanAfford() ? _affordableColor : _unaffordableColor); }

// The current count has no name because only the required amount is shown.
void ClassicResourcePaymentPrefab::Initialize(const ResourceData& resource, int requiredAmount, int) {
    _icon->SetSprite(resource.Icon);
    _countLabel->SetText(BigNumberFormatter ? BigNumberFormatter->Format(requiredAmount)
                                            : std::to_string(requiredAmount));
}
void ClassicResourcePaymentPrefab::Refresh() {
    _countLabel->SetColor(CanAfford() ? _affordableColor : _unaffordableColor);
}

}  // namespace game

/*
 * Keeps the saved account of which payments have had their rewards. SetRewardsGiven notes how far
 * a payment has come, RewardsGiven reads that back, with 0 for one not begun, and MarkGiven closes
 * it.
 */
#include "game/shop/purchases/PurchasedProducts.h"

namespace game {

bool PurchasedProducts::IsGiven(const Product& purchase) const {
    return std::ranges::count(_record->Transactions, purchase.TransactionId()) > 0 ||
           (purchase.Kind() == ProductKind::NonConsumable && IsPurchased(purchase.Id()));
}

void PurchasedProducts::MarkGiven(const Product& purchase) {
    _record->Begun.erase(purchase.TransactionId());
    _record->Transactions.push_back(purchase.TransactionId());
    // A consumable bought twice leaves two transactions but one product.
    if (!IsPurchased(purchase.Id())) _record->Products.push_back(purchase.Id());
    _record.Save();
}

int PurchasedProducts::RewardsGiven(const Product& purchase) const {
    const auto begun = std::as_const(*_record).Begun.find(purchase.TransactionId());
    return begun == _record->Begun.end() ? 0 : begun->second;
}

void PurchasedProducts::SetRewardsGiven(const Product& purchase, int count) {
    _record->Begun[purchase.TransactionId()] = count;
    _record.Save();
}

}  // namespace game

/*
 * Keeps a saved record for each bought tank product and tells the fuel service the sum of their
 * bonuses. RewardsOf describes a purchase as a reward, and Execute turns that reward into a
 * record.
 */
#include "game/shop/purchases/FuelMaxPurchases.h"

#include "game/home/stations/IFuelService.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"
#include "game/shop/IPurchasedProducts.h"

namespace game {

REGISTER_TYPE(FuelMaxPurchasesConfig);

void FuelMaxPurchasesService::TellTank() const {
    int sum = 0;
    // Summed afresh from the records, so repeated calls don't add up. A sum too large for an int
    // stays at its limit.
    for (const auto& purchase : _record->Purchases) sum = AddSaturated(sum, purchase.AppliedMaxFuelBonus);
    _services.Fuel.SetAdditionalPurchasedMaxFuel(sum);
    _services.Fuel.SetPurchasedRegenBoostActive(!_record->Purchases.empty());
}

// What was paid for, but lost its record, is had again.
void FuelMaxPurchasesService::Initialize() {
    PurchaseFamily::Initialize();
    // Tuned before the loop below, so a restored record gets the tuned bonus.
    TuneBy(_services.Remote,
           [](Entry& entry, const FuelMaxPurchasesRemoteCell& cell) { Tune(entry.MaxFuelBonus, cell.MaxFuelBonus); });
    for (const Entry& entry : Entries()) {
        if (_services.Purchased.IsPurchased(entry.Product))
            AddMaxPurchasedFuel(entry.Product->Id(), entry.MaxFuelBonus);
    }
}

void FuelMaxPurchasesService::AddMaxPurchasedFuel(const std::string& productId, int bonus) {
    // One record for each product: a repeated reward changes nothing, and the bonus first sold
    // stays.
    if (std::ranges::count(_record->Purchases, productId, &FuelMaxPurchasesSaveData::PurchaseRecord::ProductId) > 0)
        return;
    _record->Purchases.push_back({productId, bonus});
    _record.Save();
    TellTank();
}

bool FuelMaxPurchasesService::IsFor(const IRewardData& reward) const {
    return dynamic_cast<const FuelMaxRewardData*>(&reward);
}
void FuelMaxPurchasesService::Execute(const IRewardData& reward) {
    const auto& tank = dynamic_cast<const FuelMaxRewardData&>(reward);
    AddMaxPurchasedFuel(tank.ProductId(), tank.GetBonusAmount());
}

RewardList FuelMaxPurchasesService::RewardsOf(const Entry& entry) const {
    // The last argument is true only while no record exists, that is for the tank that will also
    // switch on the faster filling.
    return {New<FuelMaxRewardData>(entry.Product->Id(), entry.MaxFuelBonus, _record->Purchases.empty())};
}

}  // namespace game

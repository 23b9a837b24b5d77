/*
 * Gathers reading, adding, spending and testing of the single balances, so that a caller such as
 * the payment modules needs one dependency. Gems and coins take a place for the analytics, while
 * tokens and gacha coins don't. There is no Initialize here, and there are no icons or silent
 * additions either; those stand at the single services.
 */
#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// All money of the game behind one interface; what each operation does stands at the services of the single
/// currencies. Keys are draw tokens: silver are the basic, gold the advanced ones.
class IHardCurrencyService {
public:
    virtual ~IHardCurrencyService() = default;
    virtual Ptr<ResourceData> MoneyData() const = 0;
    // PaymentResourceModule compares the ID of this resource with those in a price, to find gems
    // that are asked for as a resource.
    virtual Ptr<ResourceData> GemsData() const = 0;
    virtual Ptr<ResourceData> SilverGachaKeysData() const = 0;
    virtual Ptr<ResourceData> GoldGachaKeysData() const = 0;
    virtual int GemsCount() const = 0;
    virtual int CoinsCount() const = 0;
    virtual int SilverGachaKeysCount() const = 0;
    virtual int GoldGachaKeysCount() const = 0;
    virtual int PremiumGachaKeysCount() const = 0;
    virtual int GachaCoinsCount() const = 0;

    virtual void AddGems(int value, std::string_view place, float updateDelay) = 0;
    // Returns nothing, so PaymentGemModule relies on an earlier IsGemsEnough for the sum of all
    // gem entries.
    virtual void SpendGems(int value, std::string_view place) = 0;
    virtual void AddCoins(int value, std::string_view place, float updateDelay) = 0;
    virtual void SpendCoins(int value, std::string_view place) = 0;
    virtual bool IsCoinsEnough(int amount) const = 0;
    virtual void AddDrawTokenDefault(int value, float updateDelay) = 0;
    virtual void SpendDrawTokenDefault(int value) = 0;
    virtual void AddDrawTokenAdvanced(int value, float updateDelay) = 0;
    virtual void SpendDrawTokenAdvanced(int value) = 0;
    virtual void AddDrawTokenPremium(int value, float updateDelay) = 0;
    virtual void SpendDrawTokenPremium(int value) = 0;
    virtual void AddGachaCoins(int value, float updateDelay) = 0;
    virtual void SpendGachaCoins(int value) = 0;
    virtual bool IsGemsEnough(int amount) const = 0;
    virtual bool IsDrawTokenBasicEnough(int amount) const = 0;
    virtual bool IsDrawTokenAdvancedEnough(int amount) const = 0;
    virtual bool IsIsDrawTokenPremiumEnough(int amount) const = 0;
    virtual bool IsGachaCoinsEnough(int amount) const = 0;
};

}  // namespace game

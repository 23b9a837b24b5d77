/*
 * Declares the same seven operations for each of four balances: reading the count, the resource
 * data and the icon, adding, adding silently, spending, and testing for enough. Unlike gems and
 * coins, these take no place. A caller that wants to buy something asks the matching test first
 * and spends afterwards.
 */
#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// What calls for new units and their training cost: three kinds of draw tokens, and gacha coins. The rules are those
/// of IGemCurrencyService, but the analytics don't hear of it.
class IGachaCurrencyService {
public:
    virtual ~IGachaCurrencyService() = default;
    virtual int BasicDrawTokensCount() const = 0;
    virtual int AdvancedDrawTokensCount() const = 0;
    virtual int PremiumDrawTokensCount() const = 0;
    virtual int GachaCoinsCount() const = 0;
    virtual Ptr<ResourceData> BasicDrawTokensData() const = 0;
    virtual Ptr<ResourceData> AdvancedDrawTokensData() const = 0;
    virtual Ptr<ResourceData> PremiumDrawTokensData() const = 0;
    virtual Ptr<ResourceData> GachaCoinsData() const = 0;
    virtual Ptr<Sprite> BasicDrawTokenIcon() const = 0;
    virtual Ptr<Sprite> AdvancedDrawTokenIcon() const = 0;
    virtual Ptr<Sprite> PremiumDrawTokenIcon() const = 0;
    virtual Ptr<Sprite> GachaCoinIcon() const = 0;
    virtual void Initialize() = 0;

    // The delay holds back the counters only: after adding 10 with a delay of 1.5, the count is 10
    // higher at once and the display follows 1.5 seconds later.
    virtual void AddBasicDrawTokens(int value, float updateDelay) = 0;
    virtual void AddAdvancedDrawTokens(int value, float updateDelay) = 0;
    virtual void AddPremiumDrawTokens(int value, float updateDelay) = 0;
    virtual void AddGachaCoins(int value, float updateDelay) = 0;
    virtual void AddBasicDrawTokensSilent(int value) = 0;
    virtual void AddAdvancedDrawTokensSilent(int value) = 0;
    virtual void AddPremiumDrawTokensSilent(int value) = 0;
    virtual void AddGachaCoinsSilent(int value) = 0;
    // No result tells of a shortfall: spending 5 with 3 in hand leaves 0.
    virtual void SpendBasicDrawTokens(int value) = 0;
    virtual void SpendAdvancedDrawTokens(int value) = 0;
    virtual void SpendPremiumDrawTokens(int value) = 0;
    virtual void SpendGachaCoins(int value) = 0;
    // An amount of 0 or less gets a yes, even with no tokens in hand.
    virtual bool IsBasicDrawTokensEnough(int amount) const = 0;
    virtual bool IsAdvancedDrawTokensEnough(int amount) const = 0;
    virtual bool IsPremiumDrawTokensEnough(int amount) const = 0;
    virtual bool IsGachaCoinsEnough(int amount) const = 0;
};

}  // namespace game

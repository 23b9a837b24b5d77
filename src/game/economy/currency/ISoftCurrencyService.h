/*
 * Declares how coins are read, added, spent and tested. SpendCoins has no result, so IsCoinsEnough
 * must be asked first, with the whole sum if several amounts are spent in a row.
 */
#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// Coins, the everyday money. The rules are those of IGemCurrencyService.
class ISoftCurrencyService {
public:
    virtual ~ISoftCurrencyService() = default;
    virtual int CoinsCount() const = 0;
    virtual Ptr<ResourceData> CoinsData() const = 0;
    virtual Ptr<Sprite> CoinIcon() const = 0;
    virtual void Initialize() = 0;
    virtual void AddCoins(int value, std::string_view place, float updateDelay) = 0;
    virtual void AddCoinsSilent(int value, std::string_view place) = 0;
    virtual void SpendCoins(int value, std::string_view place) = 0;
    virtual bool IsCoinsEnough(int amount) const = 0;
};

}  // namespace game

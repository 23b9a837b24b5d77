/*
 * Assets that tell the currency services which resource holds each currency. They are read once,
 * in Initialize, and a reference left empty there makes the constructor of Currency throw.
 */
#pragma once

#include "game/economy/resources/ResourceData.h"

// Which resources are money. No id of one stands in code.

namespace game {

class GemCurrencyConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "GemCurrencyConfig";
    Ptr<ResourceData> Gems;
    REFLECT(GemCurrencyConfig, Gems)
};

class SoftCurrencyConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "SoftCurrencyConfig";
    Ptr<ResourceData> Coins;
    REFLECT(SoftCurrencyConfig, Coins)
};

// Four resources in one asset, because a single service runs them all and tells them apart by
// GachaResourceType.
class GachaCurrencyConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "GachaCurrencyConfig";
    Ptr<ResourceData> BasicDrawTokens;
    Ptr<ResourceData> AdvancedDrawTokens;
    Ptr<ResourceData> PremiumDrawTokens;
    Ptr<ResourceData> GachaCoins;
    REFLECT(GachaCurrencyConfig, BasicDrawTokens, AdvancedDrawTokens, PremiumDrawTokens, GachaCoins)
};

}  // namespace game

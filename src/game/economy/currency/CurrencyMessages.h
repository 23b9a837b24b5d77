/*
 * Messages with the new count of a currency, published when the store reports an update.
 */
#pragma once

namespace game {

struct GemsChangedMessage {
    int NewValue = 0;
};

struct SoftCurrencyChangedMessage {
    int NewValue = 0;
};

enum class GachaResourceType { BasicDrawToken = 0, AdvancedDrawToken = 1, PremiumDrawToken = 2, GachaCoins = 3 };
REFLECT_ENUM(GachaResourceType, BasicDrawToken, AdvancedDrawToken, PremiumDrawToken, GachaCoins);

// Shared by four resources; ResourceType says which one changed.
struct GachaCurrencyChangedMessage {
    GachaResourceType ResourceType = GachaResourceType::BasicDrawToken;
    int NewValue = 0;
};

}  // namespace game

#pragma once

#include "game/economy/currency/CurrencyMessages.h"

namespace game {

enum class GachaBoxType { Basic, Advanced, Premium };
REFLECT_ENUM(GachaBoxType, Basic, Advanced, Premium);

/// What one call costs. Whoever has too few shards may pay gems for one more, where that is allowed.
struct BoxOpenPrice {
    GachaResourceType ResourceType = GachaResourceType::BasicDrawToken;
    int PrevValue = 0;  // before a discount
    int Value = 0;
    bool CanBeChangedByGem = false;
    int GemExtraValueBefore = 0;  // before a discount
    int GemExtraValueAfter = 0;

    bool IsBasicDrawToken() const { return ResourceType == GachaResourceType::BasicDrawToken; }
    bool IsPremiumDrawToken() const { return ResourceType == GachaResourceType::PremiumDrawToken; }
    bool operator==(const BoxOpenPrice&) const = default;
    REFLECT(BoxOpenPrice, ResourceType, PrevValue, Value, CanBeChangedByGem, GemExtraValueBefore, GemExtraValueAfter)
};

/// A kind of call. Who can answer, and how likely, tells the table of chances under its id.
class BoxData final : public Asset {
public:
    std::string BoxId;                           // stored in saves
    GachaBoxType BoxType = GachaBoxType::Basic;  // its pod
    bool IsNextRollPrice = false;                // one more may be sold at the price below
    ::game::BoxOpenPrice BoxOpenPrice;
    REFLECT(BoxData, BoxId, BoxType, IsNextRollPrice, BoxOpenPrice)
};

}  // namespace game

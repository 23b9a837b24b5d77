/*
 * Registers the reward classes that can be created and builds their log lines. The bases
 * CountedRewardData and MoneyRewardData aren't registered, since their protected constructors
 * leave them to derived classes.
 */
#include "game/lootbox/rewards/RewardData.h"

namespace game {

REGISTER_TYPE(GemRewardData);
REGISTER_TYPE(SoftCurrencyRewardData);
REGISTER_TYPE(BasicDrawTokenRewardData);
REGISTER_TYPE(AdvancedDrawTokenRewardData);
REGISTER_TYPE(PremiumDrawTokenRewardData);
REGISTER_TYPE(GachaCoinRewardData);
REGISTER_TYPE(ResourceRewardData);
REGISTER_TYPE(InventoryItemRewardData);
REGISTER_TYPE(UnitCardsRewardData);
REGISTER_TYPE(SquadPlaceRewardData);
REGISTER_TYPE(Toolx2RewardData);
REGISTER_TYPE(Weaponx2RewardData);

// TypeName gets the object itself, so derived classes can share this text.
std::string CountedRewardData::ToDebugLog() const { return Format("{0} Count:{1}", TypeName(*this), GetCount()); }
std::string MoneyRewardData::ToDebugLog() const {
    // For 5 gems from "shop" the base gives the name and " Count:5", and this adds " Place:shop".
    return CountedRewardData::ToDebugLog() + Format(" Place:{0}", Place());
}
std::string ResourceRewardData::ToDebugLog() const {
    return Format("{0} Id:{1} Count:{2}", TypeName(*this), Id(), GetCount());
}
std::string UnitCardsRewardData::ToDebugLog() const {
    return Format("{0} Unit:{1} Count:{2}", TypeName(*this), _unitId, GetCount());
}
std::string InventoryItemRewardData::ToDebugLog() const {
    return Format("InventoryItemRewardData {0} Rarity:{1}.{2}", _itemId, NameOf(_rarity.Type), _rarity.Level);
}

}  // namespace game

#pragma once

#include "game/gacha/GachaDropResult.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/shop/IAPProductSO.h"

namespace game {

/// A call whose answer is known.
class PredefineGachaDrop final : public Asset {
public:
    Ptr<const UnitSquadData> Character;
    int Count = 0;
    int Coins = 0;
    Ptr<const UnitSquadData> BonusCharacter;  // may be missing
    int BonusCount = 0;

    CardDropSquad DropSquad() const { return {Ref<const UnitSquadData>(Character), Count}; }
    GachaDropResult GetDropResult() const {
        return {DropSquad(), {Ref<const UnitSquadData>(BonusCharacter), BonusCount}, Coins};
    }
    DECLARE_REFLECTION(PredefineGachaDrop)
};

/// A pack that brings a certain person. One is on sale at a time, for as long as its rotation lasts.
class LegendaryCharacterPackData final : public Asset {
public:
    int PackOrder = 0;
    Ptr<IAPProductSO> PropositionProduct;
    Ptr<IAPProductSO> PropositionProductConsumable;  // sold in its place once that one is owned
    Ptr<::game::GemRewardData> GemReward;
    Ptr<SoftCurrencyRewardData> CoinReward;
    Ptr<PredefineGachaDrop> PredefineDrop;
    Ptr<Sprite> Background;
    Ptr<Sprite> PackImage;
    Ptr<LocalizationTextSetter> NameLocalization;
    DECLARE_REFLECTION(LegendaryCharacterPackData)
};

/// Says which of these packs is on sale. The next one comes after its time, or at once when it was bought.
class ILegendaryOrderUpdater {
public:
    virtual ~ILegendaryOrderUpdater() = default;
    virtual int CharacterOrder() const = 0;
    /// Until the next one comes.
    virtual TimeSpan TimeLeft() const = 0;
    /// After each change, also to the same one.
    Event<int> OnCharacterOrderUpdated;
};

}  // namespace game

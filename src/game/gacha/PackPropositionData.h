#pragma once

#include "game/localization/LocalizationTextSetter.h"
#include "game/lootbox/rewards/IRewardData.h"
#include "game/shop/IAPProductSO.h"

namespace game {

/// A pack of shards. One is on sale at a time, and buying it makes room for the next.
class PackPropositionData final : public Asset {
public:
    int PackOrder = 0;
    Ptr<IAPProductSO> PropositionProduct;
    RewardList PackRewards;
    Ptr<Sprite> Background;
    Ptr<Sprite> PackImage;
    Ptr<LocalizationTextSetter> NameLocalization;
    REFLECT(PackPropositionData, PackOrder, PropositionProduct, PackRewards, Background, PackImage, NameLocalization)
};

/// Remembers which pack of shards is on sale.
class IGachaKeyPropositionStateService {
public:
    virtual ~IGachaKeyPropositionStateService() = default;
    Event<> OnPropositionOrderReset;
    virtual int GachaKeyPropositionOrder() const = 0;
    virtual void SetGachaKeyPropositionOrder(int order) = 0;
    virtual void ResetGachaKeyPropositionOrder() = 0;
};

}  // namespace game

#include "game/publisher/QuorvelHandler.h"

#include "engine/events/EventHolder.h"
#include "game/core/UIEvents.h"
#include "game/publisher/PellmarkAds.h"
#include "game/publisher/QuorvelEvents.h"

namespace game {

void QuorvelHandler::ShowReward(std::string_view placement, const Delegate<void(bool)>& onResult) {
    const Ref<PellmarkAds> adverts = PellmarkAds::Current();
    if (!adverts || !adverts->RewardedAvailable()) {
        EventHolder<UIEvents::OnNoAds>::CallEvent({});
        return onResult(false);
    }
    adverts->ShowRewarded(placement, Bind([onResult](bool isWatched) {
                              onResult(isWatched);
                              EventHolder<QuorvelEvents::OnRewardAdsShowed>::CallEvent({});
                              EventHolder<QuorvelEvents::OnRewardAdvWasShowed>::CallEvent({});
                          }));
}

}  // namespace game

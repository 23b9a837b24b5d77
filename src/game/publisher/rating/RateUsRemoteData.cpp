#include "game/publisher/rating/RateUsRemoteData.h"

#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkRemoteUtility.h"

namespace game {

Task<RateUsRemoteData> RateUsRemoteData::LoadAsync(RateUsRemoteData local) {
    if (!Pellmark::initialized) co_await Until([] { return Pellmark::initialized; });
    co_return PellmarkRemoteUtility::GetRemote<RateUsRemoteData>(PellmarkManager::remoteConfig.RateUsRemoteData,
                                                                 CustomLogger("[RateUsRemote] "), local);
}

}  // namespace game

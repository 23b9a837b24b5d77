/*
 * Waits for the publisher's SDK, then reads the rating values from its remote config, with the
 * caller's own passed along as the local ones.
 */
#include "game/publisher/rating/RateUsRemoteData.h"

#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

Task<RateUsRemoteData> RateUsRemoteData::LoadAsync(RateUsRemoteData local) {
    // No timeout here: callers stay suspended until the SDK is initialized.
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    co_return PublisherRemoteUtility::GetRemote<RateUsRemoteData>(PublisherTuning::remoteConfig.RateUsRemoteData,
                                                                  CustomLogger("[RateUsRemote] "), local);
}

}  // namespace game

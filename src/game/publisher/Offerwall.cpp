/*
 * Looks up the level's token in a list from the publisher's remote tuning and passes it on to the
 * attribution service as an event.
 */
#include "game/publisher/Offerwall.h"

#include "engine/phone/IAttribution.h"
#include "game/publisher/EventTokens.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

// The lookup key is the number as text, "7" for level 7; without a token or an attribution service
// nothing is sent.
void Track(const std::vector<std::string>& tokens, int level) {
    const std::string token = EventTokens::Find(tokens, std::to_string(level));
    const Ref<IAttribution> attribution = ProjectContainer().TryResolve<IAttribution>();
    if (token.empty() || !attribution) return;
    attribution->Track(token, {}, std::nullopt, "");
    Log::Info("[Offerwall] SendAttributionEvent " + token);
}

}  // namespace

void Offerwall::SendProgressionAttributionEvent(int level) {
    Track(PublisherTuning::remoteConfig.OfferwallProgressionData, level);
}
void Offerwall::SendLevelUpAttributionEvent(int level) {
    Track(PublisherTuning::remoteConfig.OfferwallLevelUpData, level);
}

}  // namespace game

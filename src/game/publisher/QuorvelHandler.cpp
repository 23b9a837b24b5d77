#include "game/publisher/QuorvelHandler.h"

#include "engine/events/EventHolder.h"
#include "game/core/UIEvents.h"

namespace game {

void QuorvelHandler::ShowReward(std::string_view /*placement*/, const Delegate<void(bool)>& onResult) {
    EventHolder<UIEvents::OnNoAds>::CallEvent({});
    onResult(false);
}

}  // namespace game

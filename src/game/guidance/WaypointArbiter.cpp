/*
 * Keeps one target per priority and sends the trail to the highest that is set. Claims, releases
 * and the unloading of a scene all end in Refresh, which sends a start or a stop only when the
 * winner differs from the one last announced.
 */
#include "game/guidance/WaypointArbiter.h"

#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"

#include <ranges>

namespace game {

WaypointArbiter::WaypointArbiter(IMessagingService& messagingService) {
    messagingService.Subscribe<SceneUnloadingMessage>(Bind<&WaypointArbiter::ReleaseAll>(this),
                                                      SubscriptionType::Permanent);
    // A trail that was switched off for a scene has forgotten where it led.
    _subscriptions.Hear<TaskEvents::WayPoint::OnLoopActivated>(Bind(this, [this] {
        if (_isShown) EventHolder<TaskEvents::WayPoint::OnStartLoop>::CallEvent({_shownTarget});
    }));
}

void WaypointArbiter::Claim(WaypointClaimPriority priority, const Ref<Transform>& target) {
    _claims[static_cast<size_t>(priority)] = target;
    Refresh();
}
void WaypointArbiter::Release(WaypointClaimPriority priority) { Claim(priority, {}); }
void WaypointArbiter::ReleaseAll() {
    _claims = {};
    Refresh();
}

void WaypointArbiter::Refresh() {
    // Claims are stored by enum value, so the search from the back tries ManualTaskObject first.
    // When that is released, a waiting ResourceFollow takes over.
    const auto highestFirst = std::views::reverse(_claims);
    const auto found = std::ranges::find_if(highestFirst, [](const Ref<Transform>& target) { return bool(target); });
    const bool isAnyClaimed = found != highestFirst.end();
    const Ref<Transform> winner = isAnyClaimed ? *found : Ref<Transform>();
    // A claim below the present winner ends here and doesn't restart the trail.
    if (isAnyClaimed == _isShown && winner == _shownTarget) return;
    // Stored before the event goes out, so that a claim made in answer is compared with the new
    // state.
    _isShown = isAnyClaimed;
    _shownTarget = winner;
    if (isAnyClaimed) {
        EventHolder<TaskEvents::WayPoint::OnStartLoop>::CallEvent({winner});
    } else {
        EventHolder<TaskEvents::WayPoint::OnStopLoop>::CallEvent({});
    }
}

}  // namespace game

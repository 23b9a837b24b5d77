#pragma once

#include "game/guidance/IWaypointArbiter.h"

namespace game {

/// Tells the trail only when its target changes. Whoever forgets to release a target that has gone hides nothing: the
/// next lower one is shown, from the next change on.
class WaypointArbiter final : public Object, public IWaypointArbiter {
public:
    explicit WaypointArbiter(IMessagingService& messagingService);

    void Claim(WaypointClaimPriority priority, const Ref<Transform>& target) override;
    void Release(WaypointClaimPriority priority) override;
    void ReleaseAll() override;

private:
    void Refresh();

    std::array<Ref<Transform>, 3> _claims;  // by priority
    Subscriptions _subscriptions;
    Ref<Transform> _shownTarget;
    bool _isShown = false;
};

}  // namespace game

#pragma once

#include "engine/container/Injection.h"
#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "game/base/stations/CraftEvent.h"
#include "game/core/Subscriptions.h"

namespace game {

class CraftData;
class CraftSwapController;
class JobPanel;
class StationPlace;

/// Floats over a crafting station and shows what it tells: an offer while it is free, its job while it works.
class CraftCanvasController final : public Component {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(CraftCanvasController)

private:
    template <class T>
    void Follow(void (CraftCanvasController::*handle)(const T&));
    void HandleActivation(const CraftEvent::OnActivation& event);
    void HandleDeactivation(const CraftEvent::OnDeactivation& event);
    void HandlePosition(const CraftEvent::OnUpdatePosition& event);
    void HandleOffer(const CraftEvent::OnSwapInit& event);
    void HandleTimer(const CraftEvent::OnTimerInit& event) { ShowTimer(event.Timer); }
    void HandleRestoredTimer(const CraftEvent::OnTimerRestoredInit& event) { ShowTimer(event.Timer); }
    void HandleSkips(const CraftEvent::OnSkipActivate&) { SetNear(true); }
    void HandleNoSkips(const CraftEvent::OnSkipDeactivate&) { SetNear(false); }
    void HandleClaim(const CraftEvent::OnClaim&) { ShowDone(true); }
    void HandleReturn(const CraftEvent::OnBlendProgress&) { ShowDone(true); }
    void HandleLeave(const CraftEvent::OnBlendComplete&) { ShowDone(false); }
    void HandleRestoredClaim(const CraftEvent::OnClaimRestore&) { ShowDone(false); }

    void ShowJob();
    void ShowTimer(const Ref<ITimer>& timer);
    void ShowDone(bool isNear);
    void SetNear(bool isNear);
    void Claim();
    void Skip();

    Ptr<CraftData> _craft;
    Ref<SceneObject> _canvas;
    Ref<StationPlace> _place;
    Ref<CraftSwapController> _offer;
    Ref<JobPanel> _job;
    Subscriptions _subscriptions;
};

}  // namespace game

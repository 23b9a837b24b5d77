/*
 * Asks for the squad panel by message when pressed, brings the button up when the task helper
 * calls back, and keeps a dot for things to do. The subscriptions made in OnWake are not dropped
 * on disabling, unlike those of SquadAutoActionsController. Construct must come before OnWake,
 * which already uses the services.
 */
#include "game/ui/squad/SquadPanelOpenButtonController.h"

#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/squad/SquadAutoActionsController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/buttons/RedDot.h"

namespace game {

DEFINE_REFLECTION(SquadPanelOpenButtonController, NoBase, _openPanelButton, _squadOpenDot,
                  AS(_activeAfterTaskHelper, "ActiveAfterTask"))
REGISTER_TYPE(SquadPanelOpenButtonController);

void SquadPanelOpenButtonController::OnWake() {
    _openPanelButton->Subscribe(Bind(this, [this] { _services->Messages.Publish(AskSquadPanelOpen{}); }));
    FollowAutoActions(_followed, _services->Squad, _services->Messages,
                      Bind<&SquadPanelOpenButtonController::RefreshDot>(this));
}

void SquadPanelOpenButtonController::OnStart() {
    using Self = SquadPanelOpenButtonController;
    // The task provider is optional; without one the helper is not started and nothing here calls
    // ShowButton.
    if (_services->Tasks) _activeAfterTaskHelper.Init(*_services->Tasks, Bind<&Self::ShowButton>(this));
    RefreshDot();
}

void SquadPanelOpenButtonController::ShowButton() {
    SetActiveWithAnimation(Ref<SceneObject>(_openPanelButton->Owner()));
    RefreshDot();
    // Ends here when the feature is unlocked already, so OnFeatureUnlocked is not published again.
    if (_services->Squad.IsFeatureUnlocked()) return;
    _services->Squad.SetFeatureUnlocked();
    _services->Messages.Publish(SquadEvents::OnFeatureUnlocked{});
}

void SquadPanelOpenButtonController::RefreshDot() {
    const SquadAutoActionsHelper& actions = *_services->Squad.AutoActionsHelper;
    // One more reason than the two automatic actions: an affordable place also lights the dot.
    const bool canDo =
        actions.IsAutoEquipAvailable() || actions.IsAutoUpgradeAvailable() || actions.IsPlaceAffordable();
    canDo ? _squadOpenDot->Show() : _squadOpenDot->Hide();
}

}  // namespace game

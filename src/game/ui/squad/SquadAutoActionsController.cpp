/*
 * Runs the two automatic squad actions from buttons, and keeps each button and its dot in step
 * with whether its action is available. A press only calls the helper of the squad service; the
 * new state comes back through the events that FollowAutoActions listens to. Those subscriptions
 * last from OnEnable to OnDisable, while the button handlers are added in OnWake. Construct must
 * come before OnEnable, which already uses the service.
 */
#include "game/ui/squad/SquadAutoActionsController.h"

#include "game/economy/currency/CurrencyMessages.h"
#include "game/economy/resources/ResourceData.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/entities/squad/SquadService.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/buttons/RedDot.h"

namespace game {

DEFINE_REFLECTION(SquadAutoActionsController, NoBase, _autoEquipButton, _autoUpgradeButton, _autoEquipDot,
                  _autoUpgradeDot)
REGISTER_TYPE(SquadAutoActionsController);

void FollowAutoActions(Subscriptions& followed, SquadService& squad, IMessagingService& messages,
                       const Delegate<void()>& refresh) {
    // The delegate is copied into each handler, so the caller may pass a temporary, but what it
    // points at must outlive the subscriptions in followed.
    followed.Add(squad.OnUnitCardDataChanged, Bind(&squad, [refresh] { refresh(); }));
    followed.Add(squad.OnSelectorDataChanged, Bind(&squad, [refresh] { refresh(); }));
    const auto followPrice = [&squad, refresh](const ResourceValueUpdatedMessage& message) {
        // Asked anew for each message, so a change of the upgrade resource is respected; without
        // one, or for another resource, nothing is refreshed.
        const Ptr<ResourceData> price = squad.AutoActionsHelper->GetUpgradeResource();
        if (price && message.ResourceId == price->ID) refresh();
    };
    followed.Hear<ResourceValueUpdatedMessage>(messages, Bind(&squad, followPrice));
    followed.Hear<GemsChangedMessage>(messages, Bind(&squad, [refresh] { refresh(); }));
}

void SquadAutoActionsController::Construct(SquadService& squad, IMessagingService& messages) {
    _squad = &squad;
    _messages = &messages;
}

void SquadAutoActionsController::OnWake() {
    _autoEquipButton->Subscribe(Bind(this, [this] { _squad->AutoActionsHelper->AutoEquipBestUnits(); }));
    _autoUpgradeButton->Subscribe(Bind(this, [this] { _squad->AutoActionsHelper->AutoUpgradeEquippedUnits(); }));
}

void SquadAutoActionsController::OnEnable() {
    FollowAutoActions(_followed, *_squad, *_messages, Bind<&SquadAutoActionsController::RefreshButtons>(this));
    // The state may have changed while nothing was followed.
    RefreshButtons();
}

void SquadAutoActionsController::RefreshButtons() {
    const auto refresh = [](BaseButton& button, RedDot& dot, bool isAvailable) {
        button.SetInteractable(isAvailable);
        isAvailable ? dot.Show() : dot.Hide();
    };
    refresh(*_autoEquipButton, *_autoEquipDot, _squad->AutoActionsHelper->IsAutoEquipAvailable());
    refresh(*_autoUpgradeButton, *_autoUpgradeDot, _squad->AutoActionsHelper->IsAutoUpgradeAvailable());
}

}  // namespace game

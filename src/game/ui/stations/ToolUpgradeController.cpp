/*
 * Fills the offer with the tool one level above the present one, and sends OnProgress when its
 * order reports OnOrdered. OnWake has to run before OnEnable, which uses the text setter made
 * there. OnEnable keeps the level it found in _next, and ShowPrice works from that until the next
 * OnEnable.
 */
#include "game/ui/stations/ToolUpgradeController.h"

#include "game/assets/SOLoader.h"
#include "game/config/GameConfig.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/ui/stations/PricedOrder.h"

namespace game {

DEFINE_REFLECTION(ToolUpgradeController, NoBase, _name, _icon, _levels, _order)
REGISTER_TYPE(ToolUpgradeController);

Ptr<ToolData> ToolUpgradeController::NextLevel() const {
    return GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(_services.ToolProgress->Level() + 1);
}

void ToolUpgradeController::OnWake() {
    _nameText = New<LocalizationTextSetter>();
    _order->OnOrdered.Add(Bind(this, [] { EventHolder<UpgradeToolEvents::OnProgress>::CallEvent({}); }));
}

void ToolUpgradeController::OnEnable() {
    // Resource changes can alter how the price has to look. OnDisable clears this, so enabling
    // again leaves one subscription, not two.
    _subscriptions.Hear<ResourceValueUpdatedMessage>(*_services.Messages,
                                                     Bind<&ToolUpgradeController::ShowPrice>(this));
    _next = NextLevel();
    if (!_next) return;
    _nameText->LocalizationObject = _services.Loader->Load<LocalizationObject>("Texts/" + _next->ID());
    _nameText->SetupText(_name);
    _icon->SetSprite(_next->Icon);
    // A next level of 5 reads "4 → 5".
    _levels->SetText(Format("{0} → {1}", _next->Level - 1, _next->Level));
    ShowPrice();
}

void ToolUpgradeController::ShowPrice() {
    // The message can arrive while there is no next level, hence the check.
    if (_next) _order->Show(_next->ID(), _services.Perks->ModifyToolPriceByPerks(_next->Resources()));
}

}  // namespace game

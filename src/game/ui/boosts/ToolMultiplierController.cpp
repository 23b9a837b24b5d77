/*
 * Offers the tool's boost when the player hits something with the tool, and gives way to the gun.
 * FollowDeeds() ties the base's TryOffer() and EndOffer() to messages while the display is shown,
 * and IsBlocked() asks the gun's controller whether its button, its badge or a wave is in the way.
 * A lesson goes round the usual conditions through ForceShowButton(), which sets the base's
 * isOfferKept.
 */
#include "game/ui/boosts/ToolMultiplierController.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/ui/boosts/WeaponMultiplierController.h"

namespace game {

DEFINE_REFLECTION(ToolMultiplierController, MultiplierController, _gun)
REGISTER_TYPE(ToolMultiplierController);
DEFINE_REFLECTION(TutorialByMultiplierNotifier, TutorialPartBase, _multiplierView)
REGISTER_TYPE(TutorialByMultiplierNotifier);

// The tuning is given as pointers to members, so the base reads the numbers from the current
// remote config at each use.
const MultiplierController::Terms ToolMultiplierController::ToolTerms{
    .TimerId = "ToolMultiplyTimer",
    .FirstUse = MultiplierMilestones::ToolFirstUsed,
    .Placement = "rew_tool_multiplier",
    .MultiplyValue = &RemoteGameConfigVariant::ToolMultiplyValue,
    .EffectDuration = &RemoteGameConfigVariant::ToolMultiplyEffectDuration,
    .SessionStartDelay = &RemoteGameConfigVariant::ToolMultiplierSessionStartDelay,
    .RefreshCooldown = &RemoteGameConfigVariant::ToolMultiplierRefreshCooldown,
};

ToolMultiplierController::ToolMultiplierController() : MultiplierController(ToolTerms) {}

void ToolMultiplierController::Construct(ToolServices services) {
    _tool.emplace(services);
    // Heard behind the workshop's windows, too: a better tool is to be tried.
    services.Tool.OnLevelChanged.Add(Bind(this, [this](int) {
        // The next hit needn't wait out the pause between offers, though the start delay still
        // holds.
        ForgetLastOffer();
        RefreshIcon();
    }));
}

IX2BoostService& ToolMultiplierController::Boost() const { return _tool->Boost; }
int ToolMultiplierController::ProlongedByPerks(int seconds) const {
    return _tool->Perks.ModifyToolBoostTimeByPerks(seconds);
}
Ptr<Sprite> ToolMultiplierController::Icon() const {
    const Ptr<ToolData> tool = GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(_tool->Tool.Level());
    // With null the view keeps the icon it has.
    return tool ? tool->Icon : nullptr;
}

void ToolMultiplierController::FollowDeeds() {
    IMessagingService& messages = _tool->Messages;
    const auto makeWay = Bind(this, [this] {
        // Asked when the event comes, since a start elsewhere needn't mean that the gun is in the
        // way. The pause begins anew.
        if (IsBlocked()) EndOffer(true);
    });
    subscriptions.Hear<LootableEvents::OnPlayerToolHit>(messages, Bind<&ToolMultiplierController::TryOffer>(this));
    subscriptions.Hear<TDWaveStartedBroadcast>(messages, makeWay);
    subscriptions.Add(_tool->GunBoost.OnBoostStarted, makeWay);
    subscriptions.Add(_tool->GunBoost.OnBoostCompleted, Bind(this, [this] {
                          // A lesson that found the gun in the way gets its button now.
                          if (isOfferKept) ForceShowButton();
                      }));
}

// At level 0 there is no offer, except through ForceShowButton(), which doesn't ask here.
bool ToolMultiplierController::IsOfferAllowed() const { return _tool->Tool.Level() > 0 && !IsBlocked(); }
bool ToolMultiplierController::IsBlocked() const {
    return _gun->IsAnyMultiplierUiVisible() || _gun->IsWaveInProgress();
}

void ToolMultiplierController::ForceShowButton() {
    // Set even when blocked, because the end of the gun's boost looks at it to try again. It also
    // renews the offer each time its 60 seconds are over.
    isOfferKept = true;
    if (!IsBlocked()) Offer();
}

}  // namespace game

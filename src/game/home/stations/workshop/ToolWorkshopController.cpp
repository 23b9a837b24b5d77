/*
 * Sells the next tool level and leads its order through the progress types Await, Upgrade and
 * Claim. Buy starts the icon flight and a delayed Pay, which takes the price, moves the progress
 * on and starts the timer; FinishOrder sets Claim. Events from the panels arrive through the
 * subscriptions, and the Tell methods answer them. Level and progress type live in the progress
 * service, from which Restore brings the model back to the right phase at the start.
 */
#include "game/home/stations/workshop/ToolWorkshopController.h"

#include "game/config/GameConfig.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/home/stations/workshop/PriceFlightView.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

REGISTER_TYPE(ToolWorkshopController);

namespace {

template <class T>
void Tell(const T& event = {}) {
    EventHolder<T>::CallEvent(event);
}

}  // namespace

// Rules

Ptr<ToolData> ToolWorkshopController::NextLevel() const {
    return GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(_services.ToolProgress->Level() + 1);
}
std::vector<ResourceCapacity> ToolWorkshopController::Price() const {
    const Ptr<ToolData> next = NextLevel();
    // Perks are applied here, so the check, the icons and the payment work with the same rule. An
    // empty price means that there is no next level, not that it is free.
    return next ? _services.PerksBonusProvider->ModifyToolPriceByPerks(next->Resources())
                : std::vector<ResourceCapacity>();
}

bool ToolWorkshopController::CanBuy() const {
    const IToolProgressService& tool = *_services.ToolProgress;
    // Any type but Await means that an order is being made or waits to be taken. NextLevel is
    // asked for separately, since the empty price of a missing level wouldn't tell.
    return tool.Level() > 0 && tool.ProgressType() == UpgradeProgressType::Await && NextLevel() &&
           _services.Resources->IsResourcesEnough(Price());
}
void ToolWorkshopController::Buy() {
    // The progress type stays Await until Pay runs, so CanBuy alone would let a second press
    // through during the flight.
    if (_payment.IsPending() || !CanBuy()) return;
    const auto icons = GetView<PriceFlightView>();
    icons->Play(Price());
    _payment = After(icons->Duration(), Bind<&ToolWorkshopController::Pay>(this));
}
void ToolWorkshopController::Pay() {
    // Asked again, because the resources may have changed during the flight. Nothing has been
    // taken yet, so the order can simply be dropped.
    if (!CanBuy()) return;
    _services.Resources->ChangeTogether([this] {
        _services.Resources->RemoveResource(Price());
        _services.ToolProgress->SetProgressType(UpgradeProgressType::Upgrade);
        GetOrStartTimer();
    });
    model.OnOrdered();
}

Ptr<Sprite> ToolWorkshopController::ProductIcon() const {
    const Ptr<ToolData> next = NextLevel();
    return next ? next->Icon : nullptr;
}

Ptr<ITimer> ToolWorkshopController::GetOrStartTimer() {
    // The id names the level in the making: at level 2 it is ToolUpgrade_Level_3. A timer found
    // under it is kept, so Pay and TellTimer share one for the same order.
    const std::string id = "ToolUpgrade_Level_" + std::to_string(_services.ToolProgress->Level() + 1);
    if (const Ptr<ITimer> timer = _services.Timers->TryGetTimer(id)) return timer;
    const Ptr<ToolData> next = NextLevel();
    // With no next level the duration starts from zero.
    const TimeSpan duration = next ? next->Duration() : TimeSpan();
    return _services.Timers->StartTimer(id, _services.PerksBonusProvider->ModifyToolCraftingSpeedByPerks(duration),
                                        true);
}

void ToolWorkshopController::FinishOrder() { _services.ToolProgress->SetProgressType(UpgradeProgressType::Claim); }

// To the panels

void ToolWorkshopController::TellPanelShown(bool isShown) {
    isShown ? Tell<UpgradeToolEvents::OnActivation>() : Tell<UpgradeToolEvents::OnDeactivation>();
}

void ToolWorkshopController::TellPhase(StationPhase phase) {
    // Claim and AwaitClaim share one event and differ in its flag. Phases not named here tell the
    // panels nothing.
    switch (phase) {
        case StationPhase::Offer:
            return Tell<UpgradeToolEvents::OnUpgrade>();
        case StationPhase::Claim:
            return Tell<UpgradeToolEvents::OnClaim>({true});
        case StationPhase::AwaitClaim:
            return Tell<UpgradeToolEvents::OnClaim>({false});
        case StationPhase::Result:
            return Tell<UpgradeToolEvents::OnResultShow>();
        default:
            return;
    }
}

// This can start the timer too, when none is found under the id.
void ToolWorkshopController::TellTimer() { Tell<UpgradeToolEvents::OnTimerInit>({GetOrStartTimer()}); }
void ToolWorkshopController::TellSkipOffered(bool isOffered) {
    isOffered ? Tell<UpgradeToolEvents::OnSkipActivate>() : Tell<UpgradeToolEvents::OnSkipDeactivate>();
}
void ToolWorkshopController::TellPanelPosition(Vector3 position) {
    Tell<UpgradeToolEvents::OnUpdatePosition>({position});
}

// From the panels

void ToolWorkshopController::HandleSkip() {
    // The event doesn't say which place it is for, so it counts only while the hero stands here.
    if (!model.IsCharacterInTrigger) return;
    GetView<TimerStationView>()->Skip({.Placement = "rew_skip_tool_upgrade",
                                       .MaxFreeSeconds = PublisherTuning::remoteConfig.Current().MaxFreeSkipSeconds});
}

// She has her first tool, or has taken the one that was ready here.
void ToolWorkshopController::HandleLevelChanged() {
    // Runs on every level change, so the first tool opens the workshop by the same way as a
    // finished one is taken.
    model.SetInteractionBlocked(_services.ToolProgress->Level() == 0);
    model.OnTaken();
}

// Life

void ToolWorkshopController::OnControllerEnable() {
    StationController::OnControllerEnable();
    subscriptions.Hear<UpgradeToolEvents::OnProgress>(Bind(this, [this] {
        if (model.IsCharacterInTrigger) Buy();
    }));
    subscriptions.Hear<UpgradeToolEvents::OnTimerSkip>(Bind<&ToolWorkshopController::HandleSkip>(this));
    subscriptions.Hear<UpgradeToolEvents::OnResultComplete>(Bind(this, [this] { model.OnResultSeen(); }));
    // The level that comes with the event is dropped; the handler reads it from the service.
    subscriptions.Add(_services.ToolProgress->OnLevelChanged, Bind(this, [this](int) { HandleLevelChanged(); }));
}

void ToolWorkshopController::OnControllerStart() { Restore().Forget(); }

Task<> ToolWorkshopController::Restore() {
    co_await At(FramePoint::End);  // all panels are there by then
    // HandleLevelChanged sets this only on a change, so the level found at the start needs it
    // here.
    model.SetInteractionBlocked(_services.ToolProgress->Level() == 0);
    switch (_services.ToolProgress->ProgressType()) {
        case UpgradeProgressType::Upgrade:
            model.OnUpgradeRestore();
            break;
        case UpgradeProgressType::Claim:
            model.OnClaimRestore();
            break;
        // Nothing was ordered, so there is no phase to bring back.
        case UpgradeProgressType::Await:
            break;
    }
}

}  // namespace game

/*
 * Runs the panels of a repair, from paying its price through the timed work to the claim. An
 * activation event binds the panel to one repair; progress events then fill the request windows,
 * single payments update one of them, and the repair's timer decides whether work or completion is
 * shown. Leaving the zone hides the price, and deactivation hides the canvas and announces that
 * the panel is free.
 */
#include "game/ui/stations/FixPanelController.h"

#include "game/config/GameConfig.h"
#include "game/economy/timers/ITimerService.h"
#include "game/home/repairs/RepairableData.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/lootbox/piles/ResourcePileRequester.h"
#include "game/ui/skips/InstantSkips.h"
#include "game/ui/stations/JobPanel.h"
#include "game/ui/stations/RequestWindowController.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

DEFINE_REFLECTION(FixPanelController, StationCanvas, _header, _windows)
REGISTER_TYPE(FixPanelController);

// Wraps handlers that need no event data and runs them for the bound repair, so before the first
// activation nothing gets through.
template <class T>
void FixPanelController::HearOwn(void (FixPanelController::*handle)()) {
    subscriptions.Hear<T>(Bind(this, [this, handle](const T& event) {
        // A repair that goes with its scene still tells.
        if (_data && event.RepairableData == _data && !IsDoomed()) (this->*handle)();
    }));
}

void FixPanelController::OnEnable() {
    using Self = FixPanelController;
    // Not filtered by repair, since activation is what binds one.
    subscriptions.Hear<FixableEvents::OnActivation>(Bind<&Self::Appear>(this));
    subscriptions.Hear<FixableEvents::OnRefreshProgressUIInfo>(Bind<&Self::HandleProgress>(this));
    subscriptions.Hear<FixableEvents::OnUpdateSingleProgression>(Bind<&Self::HandlePayment>(this));
    subscriptions.Hear<FixableEvents::OnProgressionComplete>(Bind<&Self::HandleDone>(this));
    subscriptions.Hear<FixableEvents::OnUpdatePosition>(
        Bind(this, [this](const FixableEvents::OnUpdatePosition& event) { Follow(event.WorldPosition); }));
    HearOwn<FixableEvents::OnTimerInit>(&Self::ShowWork);
    HearOwn<FixableEvents::OnTimerComplete>(&Self::HandleDone);
    HearOwn<FixableEvents::OnInteractionZoneEntered>(&Self::Enter);
    HearOwn<FixableEvents::OnInteractionZoneExit>(&Self::Leave);
    HearOwn<FixableEvents::OnDeactivation>(&Self::Disappear);
}

Ptr<ITimer> FixPanelController::Timer() const { return _data ? _timers->TryGetTimer(_data->ID) : nullptr; }

void FixPanelController::Appear(const FixableEvents::OnActivation& event) {
    // Panels and nearness of another repair mustn't carry over; a repeated activation of the same
    // one keeps them.
    if (_data != event.RepairableData) {
        HidePanels();
        SetNear(false);
    }
    _data = event.RepairableData;
    if (_data->HeaderText) _data->HeaderText->SetupText(_header);
    if (_data->CompleteButtonText) Job().SetClaimText(_data->CompleteButtonText);
    Job().Owner().Get<InstantSkips>()->SetPrice(_data->IsStaticRvAndGem ? _data->StaticGemPrice : 0,
                                                "rew_skip_" + _data->ID);
    Show();
    // Work may have begun before this activation; its timer is then picked up here.
    ShowWork();
}
void FixPanelController::Leave() {
    SetNear(false);
    Offer().SetActive(false);
}
void FixPanelController::Disappear() {
    Hide();
    EventHolder<FixableEvents::OnPanelFree>::CallEvent({});
}

// The price

void FixPanelController::HandleProgress(const FixableEvents::OnRefreshProgressUIInfo& progress) {
    // Once a timer is set the price is settled, so late progress mustn't bring the offer back.
    if (!_data || progress.IsTimerSet || Timer()) return;
    const auto& parts = progress.RepairableProgressions;
    if (_piles) {
        std::vector<ResourceCapacity> missing;
        for (const RepairableProgression& part : parts) {
            missing.push_back({part.Data, part.LeftProgression(), part.IsAbleForRv});
        }
        _piles->TryPublish(_data->ID, missing);
    }
    // An empty list passes all_of, so a repair without parts counts as paid.
    const bool isPaid = std::ranges::all_of(parts, &RepairableProgression::IsCompleted);
    if (!isPaid) return ShowRequests(parts, progress.IsFirstRefresh);
    Offer().SetActive(false);
    // With work to do, ShowWork takes over when the timer starts.
    if (!_data->IsTimeNeed) HandleDone();
}

void FixPanelController::ShowRequests(const std::vector<RepairableProgression>& progressions, bool isFirst) {
    if (progressions.size() > _windows.size()) {
        Log::Error(Format("{0} asks for {1} resources, but its panel has room for {2}.", _data->ID, progressions.size(),
                          _windows.size()),
                   *this);
    }
    // Must be read before ShowOffer, after which the offer no longer tells whether it was just
    // opened.
    const bool isOpening = isFirst || !Offer().IsActive();
    ShowOffer();
    const float popUp = GameConfig::Instance->UITweens->InformationPanelAnimationBlock.ResourceAppearanceDuration;
    for (size_t i = 0; i < _windows.size(); ++i) {
        RequestWindowController& window = *_windows[i];
        window.Owner().SetActive(i < progressions.size());
        if (i >= progressions.size()) continue;
        window.Show(progressions[i]);
        window.SetButtonText(_data->ButtonText);
        // They come one after another: with a duration of 0.2 the first three windows get 0, 0.2
        // and 0.4.
        if (isOpening) window.PopUp(popUp * static_cast<float>(i));
    }
}

void FixPanelController::HandlePayment(const FixableEvents::OnUpdateSingleProgression& payment) {
    const auto window = std::ranges::find_if(_windows, [&](const Ref<RequestWindowController>& each) {
        // Inactive windows may still hold the resource of an earlier repair.
        return each->Owner().IsActive() && each->Data() == payment.RepairableProgression.Data;
    });
    if (window == _windows.end()) return;
    (*window)->Show(payment.RepairableProgression);
    (*window)->Jump();
}

// The work

void FixPanelController::ShowWork() {
    const Ptr<ITimer> timer = Timer();
    if (!timer) return;
    // A timer that has already run out goes straight to the claim.
    timer->IsCompleted() ? HandleDone() : ShowTimer(timer, _data->Icon);
}
void FixPanelController::HandleDone() {
    // May be called before an activation has bound a repair.
    if (_data) ShowDone(_data->Icon);
}

}  // namespace game

/*
 * Drives the panel over a dead unit, which offers either ways to shorten a running timer or a
 * button to revive. Initialize fills it, picks one of the two sets by whether there is a timer,
 * and leaves it invisible until Fade. While the panel is enabled, each tick of the timer refreshes
 * the ads button. Reviving itself is left to those who listen for the event.
 */
#include "game/entities/squad/units/ReviveSquadUI.h"

#include "game/config/GameConfig.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/panels/TimerProgressUI.h"
#include "game/ui/skips/TimerSkip.h"
#include "game/ui/skips/TimerSkipButtons.h"

namespace game {

DEFINE_REFLECTION(ReviveSquadUI, NoBase, _reviveButton, _timerUI, _gemSkipButton, _adsSkipButton, _icon, _canvasGroup)
REGISTER_TYPE(ReviveSquadUI);

namespace {
const RemoteGameConfigVariant& Remote() { return PublisherTuning::remoteConfig.Current(); }
}  // namespace

void ReviveSquadUI::OnWake() {
    _reviveButton->Subscribe(Bind<&ReviveSquadUI::Revive>(this));
    _adsSkipButton->Subscribe(Bind<&ReviveSquadUI::Skip>(this));
}

void ReviveSquadUI::OnEnable() { FollowTimer(); }

void ReviveSquadUI::Initialize(const Ptr<ITimer>& timer, const UnitSquadData& cardData) {
    _squadID = cardData.Id;
    _reviveTimer = timer;
    const Ptr<Sprite> kind = GameConfig::Instance->SquadsConfig->Gacha.ResolveRaceIcon(cardData.Race);
    // The race icon stands in for a unit without a card picture.
    _icon->SetSprite(cardData.CardSprite ? cardData.CardSprite : kind);
    _timerUI->SetTimer(timer);
    _gemSkipButton->ActivateAndInitialize(timer, Remote().MaxFreeSkipSeconds);
    timer ? _timerUI->Activate() : _timerUI->Deactivate();
    timer ? _adsSkipButton->Activate() : _adsSkipButton->Deactivate();
    timer ? _reviveButton->Deactivate() : _reviveButton->Activate();
    FollowTimer();

    // A fade that still runs would go on writing its alpha over the zero set below.
    _fadeTween.Kill();
    _canvasGroup->SetAlpha(0);
    _canvasGroup->SetInteractable(false);
    _canvasGroup->SetBlocksRaycasts(false);
}

void ReviveSquadUI::Fade(bool isShown) {
    constexpr float Duration = 0.25f;
    _fadeTween.Kill();
    // Starts from the present alpha, so a fade turned back halfway doesn't jump: hidden at 0.4, it
    // goes from 0.4 to 0, still in 0.25 s.
    _fadeTween = Tween::Value(_canvasGroup->Alpha(), isShown ? 1.f : 0.f, Duration,
                              Bind(this, [this](float alpha) { _canvasGroup->SetAlpha(alpha); }))
                     .SetEase(isShown ? Ease::InOutQuint : Ease::InOutSine);
    _canvasGroup->SetInteractable(isShown);
    _canvasGroup->SetBlocksRaycasts(isShown);
}

void ReviveSquadUI::FollowTimer() {
    _countdown.Clear();
    // Initialize and OnEnable may come in either order, so both call this, and the one that finds
    // the timer set and the panel enabled subscribes. Clearing first prevents a double
    // subscription.
    if (!_reviveTimer || !IsActiveAndEnabled()) return;
    _countdown.Add(_reviveTimer->OnTick, Bind<&ReviveSquadUI::Tick>(this));
    // Otherwise the ads button would show old values until the next tick.
    Tick();
}

void ReviveSquadUI::Tick() { _adsSkipButton->Initialize(_reviveTimer->TimeInSeconds(), Remote().MaxFreeSkipSeconds); }

void ReviveSquadUI::Skip() {
    if (!_reviveTimer) return;
    SkipTimer(*_timerService, _reviveTimer,
              {.Placement = "rew_squad_revive_skip", .MaxFreeSeconds = Remote().MaxFreeSkipSeconds});
}

void ReviveSquadUI::Revive() { EventHolder<NPCEvents::SquadUnit::OnReviveClick>::CallEvent({_squadID}); }

}  // namespace game

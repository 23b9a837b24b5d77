/*
 * Ties a station's model to the scene: the hero's trigger, the anchor of the panel, the timer of
 * what is being made, and the animation of the work. The parts don't call each other; they raise
 * and hear events of the one StationModel they share. A timer has to be handed over with Watch
 * before ticks and skips have an effect. When it is over, the model hears of it first, and only
 * then does the timer service drop it.
 */
#include "game/home/stations/StationViews.h"

#include "game/economy/timers/ITimerService.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/publisher/InteractiveNotificationProxy.h"

namespace game {

DEFINE_REFLECTION(TriggerStationView, NoBase, _trigger)
REGISTER_TYPE(TriggerStationView);
DEFINE_REFLECTION(PanelStationView, NoBase, _anchor)
REGISTER_TYPE(PanelStationView);
REGISTER_TYPE(TimerStationView);
DEFINE_REFLECTION(WorkStationView, NoBase, _animator, _workingEffect)
REGISTER_TYPE(WorkStationView);

// Presence

void TriggerStationView::OnSubscribeEvents() {
    subscriptions.Add(_trigger->OnEnter, Bind<&TriggerStationView::Enter>(this));
    subscriptions.Add(_trigger->OnExit, Bind<&TriggerStationView::Exit>(this));
    // Covers a hero who was already inside before this view began to listen.
    if (_trigger->IsInside()) Enter();
}
void TriggerStationView::OnUnsubscribeEvents() {
    _enterDelay.Cancel();
    if (Model->IsCharacterInTrigger && !IsDoomed()) Exit();  // the panels may have gone with the scene
}

void TriggerStationView::Enter() {
    constexpr double Delay = 0.1;
    // Exit cancels this delay, so a hero who leaves after 0.05 seconds never sets
    // IsCharacterInTrigger. OnTriggerExit is raised even then, without an OnTriggerEnter before
    // it.
    _enterDelay = After(Delay, Bind(this, [this] { Model->SetCharacterInTrigger(true); }));
}
void TriggerStationView::Exit() {
    _enterDelay.Cancel();
    Model->SetCharacterInTrigger(false);
}

// Panel

void PanelStationView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnShowPanel, Bind<&PanelStationView::Follow>(this));
    subscriptions.Add(Model->OnHidePanel, Bind(this, [this] { _positioner.Stop(); }));
}
void PanelStationView::Follow() {
    _positioner.Start(Bind<&PanelStationView::Tell>(this));
    // Gives the panel its place at once, without relying on when the positioner first calls back.
    Tell();
}
void PanelStationView::Tell() { Model->OnPanelMoved(_anchor->Position()); }

// Timer

void TimerStationView::OnSubscribeEvents() {
    // A timer that is still watched when the view subscribes again needs its events hooked up
    // anew.
    if (_timer) Listen();
}

void TimerStationView::Watch(Ptr<ITimer> timer, std::string notificationId) {
    _timer = std::move(timer);
    _notificationId = std::move(notificationId);
    Listen();
    Remind();
    // A timer that ran out while the game was closed completes here, without waiting for a tick.
    HandleTick();
}

void TimerStationView::Listen() {
    subscriptions.Add(_timer->OnTick, Bind<&TimerStationView::HandleTick>(this));
    subscriptions.Add(_timer->OnTimeSkip, Bind<&TimerStationView::HandleSkip>(this));
}

void TimerStationView::HandleTick() {
    if (!_timer || !_timer->IsCompleted()) return;
    // Emptied before the model is told, so listeners already get none from Timer(), and a tick
    // raised meanwhile returns early. The local pointer keeps the timer for RemoveTimer.
    const Ptr<ITimer> over = std::exchange(_timer, {});
    Model->OnTimerComplete();
    _services.Timers->RemoveTimer(over);
    if (_services.Notifications) _services.Notifications->TryClearNotification(_notificationId);
}

void TimerStationView::HandleSkip() {
    Remind();
    // A skip to the very end isn't told as a skip: HandleTick reports the completion instead.
    if (_timer && !_timer->IsCompleted()) Model->OnTimerSkipped();
}

void TimerStationView::Remind() {
    if (_timer && _services.Notifications) {
        _services.Notifications->ScheduleNotification(_notificationId, _timer->TimeInSeconds());
    }
}

void TimerStationView::Skip(const TimerSkipRule& rule) {
    if (_timer) SkipTimer(*_services.Timers, _timer, rule);
}

// Work

void WorkStationView::OnInitializing() {
    if (_workingEffect) _workingEffect->SetActive(false);
}
void WorkStationView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStartWork, Bind<&WorkStationView::Start>(this));
    subscriptions.Add(Model->OnCompleteWork, Bind<&WorkStationView::Stop>(this));
}
void WorkStationView::Start() {
    if (_animator) _animator->SetTrigger("Start");
    if (_workingEffect) _workingEffect->SetActive(true);
}
void WorkStationView::Stop() {
    if (_animator) _animator->SetTrigger("Stop");
    if (_workingEffect) _workingEffect->SetActive(false);
}

}  // namespace game

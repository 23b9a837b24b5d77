/*
 * Shows a repair in the scene through views that share one model and otherwise talk by
 * FixableEvents. The trigger view turns the hero's presence into ShowRequests and HideRequests,
 * which the panel and plate views follow. When the model asks for a timer, the timer view fetches
 * or starts it, hands it to the model and reports its end with CompleteTimer. The replacer view
 * answers the model's repair events by putting the repaired object in place. Events of other
 * repairs arrive here too, so several handlers compare RepairableData with their own.
 */
#include "game/home/repairs/RepairableViews.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/economy/timers/ITimerService.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/home/repairs/RepairedObject.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/interaction/plates/IInteractionPlateService.h"
#include "game/publisher/InteractiveNotificationProxy.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/skips/TimerSkip.h"

namespace game {

DEFINE_REFLECTION(TriggerRepairableView, NoBase, _trigger)
REGISTER_TYPE(TriggerRepairableView);
DEFINE_REFLECTION(PanelRepairableView, NoBase, _anchor)
REGISTER_TYPE(PanelRepairableView);
DEFINE_REFLECTION(PlateRepairableView, NoBase, _anchor)
REGISTER_TYPE(PlateRepairableView);
DEFINE_REFLECTION(TimerRepairableView, NoBase, _work)
REGISTER_TYPE(TimerRepairableView);
DEFINE_REFLECTION(ReplacerRepairableView, NoBase, _broken, _alsoRepaired, _effect)
REGISTER_TYPE(ReplacerRepairableView);

namespace {

template <class T>
void Tell(const T& event = {}) {
    EventHolder<T>::CallEvent(event);
}

}  // namespace

// Presence

void TriggerRepairableView::OnSubscribeEvents() {
    subscriptions.Add(_trigger->OnEnter, Bind<&TriggerRepairableView::Enter>(this));
    subscriptions.Add(_trigger->OnExit, Bind<&TriggerRepairableView::Exit>(this));
    subscriptions.Add(Model->OnRepair, Bind(this, [this] { _trigger->DisableTrigger(); }));
    subscriptions.Add(Model->OnImmediatelyRepair, Bind(this, [this] { _trigger->DisableTrigger(); }));
    // She stands in A and walks into B: B announces itself after its delay, and A steps back. The
    // view hears its own event as well, which the comparison leaves out.
    subscriptions.Hear<FixableEvents::OnInteractionZoneEntered>(
        Bind(this, [this](const FixableEvents::OnInteractionZoneEntered& zone) {
            if (zone.RepairableData != Model->RepairableData) StepBack();
        }));
    // When she leaves B but is still inside A, A enters again, with the usual delay. IsActivated
    // keeps a repair that is already showing from starting over.
    subscriptions.Hear<FixableEvents::OnInteractionZoneExit>(Bind(this, [this] {
        if (_trigger->IsInside() && !Model->IsActivated()) Enter();
    }));
    if (_trigger->IsInside()) Enter();
}
void TriggerRepairableView::OnUnsubscribeEvents() {
    if (_enterDelay.IsPending() || Model->IsActivated()) Exit();
}

// The call is held back for 0.1 seconds; Exit or StepBack within that time cancels it, and the
// requests don't show.
void TriggerRepairableView::Enter() {
    constexpr double Delay = 0.1;
    _enterDelay = After(Delay, Bind(this, [this] {
                            Model->ShowRequests();
                            Tell<FixableEvents::OnInteractionZoneEntered>({Model->RepairableData});
                        }));
}
void TriggerRepairableView::Exit() {
    _enterDelay.Cancel();
    Model->HideRequests();
    Tell<FixableEvents::OnInteractionZoneExit>({Model->RepairableData});
}
// Unlike Exit, this sends no OnInteractionZoneExit: she is still inside, and the event would make
// other repairs around her try to enter.
void TriggerRepairableView::StepBack() {
    _enterDelay.Cancel();
    if (Model->IsActivated()) Model->HideRequests();
}

// Panel

void PanelRepairableView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnShowRequests, Bind<&PanelRepairableView::Show>(this));
    subscriptions.Add(Model->OnHideRequests, Bind<&PanelRepairableView::Hide>(this));
    subscriptions.Add(Model->OnTimerSet, Bind<&PanelRepairableView::ShowWork>(this));  // she may have gone by then
    subscriptions.Hear<FixableEvents::OnActivation>(Bind(this, [this](const FixableEvents::OnActivation& other) {
        // Its own activation clears the flag and another's sets it. Tracking stops without
        // OnDeactivation, since the panel already belongs to the other repair.
        _isTaken = other.RepairableData != Model->RepairableData;
        if (_isTaken) _positioner.Stop();
    }));
    subscriptions.Hear<FixableEvents::OnPanelFree>(Bind(this, [this] {
        _isTaken = false;
        ShowWork();
    }));
}
void PanelRepairableView::OnUnsubscribeEvents() {
    if (_positioner.IsTracking()) GiveBack();
}
void PanelRepairableView::Show() {
    Tell<FixableEvents::OnActivation>({Model->RepairableData});
    _positioner.Start(Bind<&PanelRepairableView::TellPosition>(this));
    TellPosition();
}
void PanelRepairableView::Hide() {
    // After she walks away, a panel with running or finished work stays up; one that only asked
    // for resources is given back.
    if (!HasWork()) GiveBack();
}
void PanelRepairableView::ShowWork() {
    // Reached from a new timer as well as from a freed panel, so it has to do nothing when the
    // panel is taken, already tracked or without work.
    if (!_isTaken && !_positioner.IsTracking() && HasWork()) Show();
}
void PanelRepairableView::GiveBack() {
    _positioner.Stop();
    Tell<FixableEvents::OnDeactivation>({Model->RepairableData});
}
bool PanelRepairableView::HasWork() const {
    return !Model->IsRepaired() && (Model->IsTimerSet() || Model->IsTimerCompleted());
}
void PanelRepairableView::TellPosition() { Tell<FixableEvents::OnUpdatePosition>({_anchor->Position()}); }

// Plate

void PlateRepairableView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnShowRequests, Bind<&PlateRepairableView::Show>(this));
    subscriptions.Add(Model->OnHideRequests, Bind<&PlateRepairableView::Hide>(this));
    subscriptions.Add(Model->OnTimerSet, Bind<&PlateRepairableView::Hide>(this));
}
void PlateRepairableView::Show() {
    // Hide ran when the timer was set; this keeps a later OnShowRequests from bringing the icon
    // back.
    if (!_plates || Model->IsTimerSet()) return;
    const RepairableData& data = *Model->RepairableData;
    _plates->SetSuppressed(data.ID, false);
    _plates->ShowOrUpdateIcon(data.ID, _anchor, data.Icon);
}
void PlateRepairableView::Hide() {
    if (_plates) _plates->Hide(Model->RepairableData->ID);
}

// Timer

void TimerRepairableView::OnInitializing() {
    if (_work) _work->SetActive(false);
}
void TimerRepairableView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnTimerAsked, Bind<&TimerRepairableView::Start>(this));
    subscriptions.Hear<FixableEvents::OnTimerSkipClick>(
        Bind(this, [this](const FixableEvents::OnTimerSkipClick& click) {
            if (click.RepairableData == Model->RepairableData) Skip();
        }));
    if (Model->IsTimerSet()) subscriptions.Add(Model->Timer()->OnTimeSkip, Bind<&TimerRepairableView::Remind>(this));
}

void TimerRepairableView::Start() {
    const Ptr<RepairableData> data = Model->RepairableData;
    Ptr<ITimer> timer = _services.Timers->TryGetTimer(data->ID);
    // A timer found under the repair's ID was started earlier and goes on, without the start
    // sound. Only a new one gets the full duration.
    if (!timer) {
        timer = _services.Timers->StartTimer(data->ID, data->Duration(), true);
        if (const auto& sounds = _services.SoundHandler) {
            sounds->PlayInGame3D(sounds->Config().RepairableStartSound, Owner().Transform().Position());
        }
    }
    // The model needs the timer before Remind, which returns at once while none is set.
    Model->SetTimer(timer);
    subscriptions.Add(timer->OnTimeSkip, Bind<&TimerRepairableView::Remind>(this));
    Remind();
    if (_work) _work->SetActive(true);
    Tell<FixableEvents::OnTimerInit>({data});
    // The last step: a timer that is over completes inside this call.
    timer->AddCallback(Bind<&TimerRepairableView::Finish>(this));
}

void TimerRepairableView::Finish() {
    if (_work) _work->SetActive(false);
    if (_services.Notifications) _services.Notifications->TryClearNotification(Model->RepairableData->ID);
    Tell<FixableEvents::OnTimerComplete>({Model->RepairableData});
    Model->CompleteTimer();
}

void TimerRepairableView::Remind() {
    if (!Model->IsTimerSet() || !_services.Notifications) return;
    // Called anew after each skip, so the reminder follows the timer's changed time instead of the
    // one it had at the start.
    _services.Notifications->ScheduleNotification(Model->RepairableData->ID, Model->Timer()->TimeInSeconds());
}

void TimerRepairableView::Skip() {
    if (!Model->IsTimerSet()) return;
    SkipTimer(*_services.Timers, Model->Timer(),
              {.Placement = "rew_skip_" + Model->RepairableData->ID,
               .MaxFreeSeconds = PublisherTuning::remoteConfig.Current().MaxFreeSkipSeconds});
}

// Replacement

void ReplacerRepairableView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnRepair, Bind<&ReplacerRepairableView::Repair>(this));
    subscriptions.Add(Model->OnImmediatelyRepair,
                      Bind(this, [this] { Replace(&RepairedObject::OnImmediatelyRepair); }));
}

// The pointer to member lets a repair that happens now and one restored from earlier share this
// path; it names which of the two methods each repaired object gets. The other scene objects are
// told even if the repair has no BaseRepaired to build.
void ReplacerRepairableView::Replace(Call call) {
    for (const Ref<RepairedObject>& other : _alsoRepaired) {
        if (other) (*other.*call)();
    }
    const Ptr<SceneObject>& repaired = Model->RepairableData->BaseRepaired;
    if (!repaired) return;
    if (_broken) _broken->SetActive(false);
    const Transform& place = Owner().Transform();
    _repaired = _container->Instantiate(
        *repaired, {.Parent = Owner().Parent(), .Position = place.Position(), .Rotation = place.Rotation()});
    if (const Ref<RepairedObject> object = _repaired->Get<RepairedObject>()) (*object.*call)();
}

void ReplacerRepairableView::Repair() {
    Replace(&RepairedObject::OnRepair);
    // Without BaseRepaired nothing was built, so there is no effect, no pulse and no OnDestroy
    // from here.
    if (!_repaired) return;
    if (_effect) _effect->Play();
    _pulse.Pulse(Ref<Transform>(&_repaired->Transform()));
    // Until effects and sounds are over.
    After(3, Bind(this, [this] { Model->OnDestroy(); }));
}

}  // namespace game

/*
 * Runs the steps of a station job: start it, wait for it, take the result, with a guided amount
 * for crafts. Job and timer events end in CheckSoon, which asks IsDone a frame later and completes
 * the step. Teach sets which tutorial belongs to the moment, and RefreshTutorial shows it only
 * while the hero is there and CanPress agrees. Dispose has to cancel the frame waits, which would
 * otherwise reach a step that has ended.
 */
#include "game/tasks/steps/StationSubtasks.h"

#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/ITimerService.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/home/stations/CraftEvent.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/StationTaskObjects.h"

namespace game {

// All steps

void StationSubtask::Initialize() {
    job->Follow(Heard, Bind<&StationSubtask::CheckSoon>(this));
    if (const Ptr<Sprite> icon = job->ChosenIcon()) SetIcon(icon);
}

void StationSubtask::CheckSoon() {
    // Several events in one frame share one check. The step may be completed in another way before
    // it runs, hence the test inside.
    if (_check.IsPending()) return;
    _check = AfterFrames(1, Bind(this, [this] {
                             if (!IsComplete() && IsDone()) Complete();
                         }));
}

void StationSubtask::Dispose() {
    _check.Cancel();
    // An empty ID hides the hand and doesn't start following the hero.
    Teach("");
    BaseSubtask::Dispose();
}

void StationSubtask::Teach(const std::string& tutorialID, const std::string& messageText) {
    _tutorialID = tutorialID;
    _messageText = messageText;
    // The hero is followed from the first real tutorial on, and only once; later calls just change
    // ID and text. Both are stored before this, because FollowHero calls back at once and that
    // already refreshes the hand.
    if (!tutorialID.empty() && !std::exchange(_isFollowingHero, true)) {
        job->FollowHero(Heard, Bind(this, [this](bool isThere) {
                            _isHeroThere = isThere;
                            RefreshTutorial();
                        }));
        Heard.Hear<ResourceValueUpdatedMessage>(*services.Messages, Bind<&StationSubtask::RefreshTutorial>(this));
    }
    RefreshTutorial();
}

void StationSubtask::RefreshTutorial() {
    _isHeroThere&& CanPress() ? _hand.Show(_tutorialID, _messageText) : _hand.Hide();
}

// Start

void StationStartSubtask::Initialize() {
    StationSubtask::Initialize();
    // The job's Follow leaves out what timers tell, so the start is heard here. Timers of other
    // jobs pass by as well, hence the comparison of IDs.
    Heard.Add(services.Timers->OnTimerStart, Bind(this, [this](const Ptr<ITimer>& timer) {
                  if (timer->ID() == job->TimerId()) CheckSoon();
              }));
}

void StationStartSubtask::Select() {
    if (IsDone()) return CheckSoon();
    // Remembered so that Complete can tell whether the job's place has changed since.
    _shown = job->Place();
    Hint(TaskHintType::Progress);
    if (!lessonID.empty()) Teach(lessonID);
}

void StationStartSubtask::Complete() {
    if (_shown && _shown != job->Place()) Hint(TaskHintType::Retarget);  // she has begun elsewhere
    StationSubtask::Complete();
}

// Start of a repair

void RepairStartSubtask::Initialize() {
    StationStartSubtask::Initialize();
    ShowLesson();
    Heard.Hear<FixableEvents::OnInteractionZoneEntered>(Bind<&RepairStartSubtask::ShowLesson>(this));
    Heard.Hear<FixableEvents::OnUpdateSingleProgression>(Bind<&RepairStartSubtask::ShowLesson>(this));
    Heard.Hear<FixableEvents::OnFixPayment>(Bind(this, [this] { Teach(""); }));
}

// Wait

void StationWaitSubtask::Initialize() {
    StationSubtask::Initialize();
    if (!IsDone()) Teach(lessonID);
    Heard.Add(services.Timers->OnTimerStart, Bind<&StationWaitSubtask::HandleTimer>(this));
    // The timer may have been running before this step began, and then no start event comes for
    // it.
    if (const Ptr<ITimer> timer = services.Timers->TryGetTimer(job->TimerId())) HandleTimer(timer);
}

void StationWaitSubtask::HandleTimer(const Ptr<ITimer>& timer) {
    if (timer->ID() != job->TimerId()) return;
    // Stored before OnTimerInitialized, so that whoever is called finds the timer in place.
    _timer = timer;
    timer->AddCallback(Bind<&StationWaitSubtask::CheckSoon>(this));
    OnTimerInitialized(*this);
}

// Take

void StationClaimSubtask::Initialize() {
    StationSubtask::Initialize();
    if (!IsDone()) Teach(lessonID);
}

// How much to craft

namespace {
// Bounds both the slider and the amount asked for: with 20 left and 18 affordable, GuidedCount
// gives 15.
constexpr int MaxGuidedCount = 15;
}

CraftStartSubtask::CraftStartSubtask(TaskInfo info, std::optional<CraftLesson> lesson, const Ptr<const CraftJob>& job,
                                     StepServices services)
    : StationStartSubtask(std::move(info), job, std::move(services)), _job(job), _lesson(std::move(lesson)) {}

/// Enough for now: what is left, or all that she can pay.
int CraftStartSubtask::GuidedCount() const { return std::min({_job->Left(), _job->Affordable(), MaxGuidedCount}); }

void CraftStartSubtask::Select() {
    StationStartSubtask::Select();
    // Select may come again; the flag keeps the handlers below from being added twice.
    if (!_lesson || _isGuiding) return;
    _isGuiding = true;
    AllowOrder(false);
    Heard.Hear<CraftEvent::OnSwapInit>(Bind(this, [this](const CraftEvent::OnSwapInit& panel) {
        if (panel.CraftId == CraftId()) PrepareSlider();
    }));
    Heard.Hear<CraftEvent::OnSliderValueChanged>(*services.Messages,
                                                 Bind(this, [this](const CraftEvent::OnSliderValueChanged& slider) {
                                                     // Values that arrive while the slider is being
                                                     // prepared don't count. Afterwards the order is
                                                     // allowed from GuidedCount on: with 6 left and 4
                                                     // affordable, from 4.
                                                     if (slider.CraftId == CraftId() && _isSliderReady)
                                                         AllowOrder(slider.ResourceSwap >= GuidedCount());
                                                 }));
    const Ref<CraftTaskObject> place = Cast<CraftTaskObject>(job->Place());
    if (!place) return;
    auto& station = place->Station()->Model();
    if (station.IsCharacterInTrigger) PrepareSlider();  // its panel is open
    Heard.Add(station.OnTriggerExit, Bind(this, [this] {
                  _isSliderReady = false;
                  // Without this a pending preparation would bring the tutorial back after she has
                  // left.
                  _sliderStep.Cancel();
                  Teach("");
              }));
}

// The panel sets its slider up in the frame of the event.
void CraftStartSubtask::PrepareSlider() {
    _isSliderReady = false;
    _sliderStep.Cancel();
    _sliderStep =
        AfterFrames(1, Bind(this, [this] {
                        services.Messages->Publish(CraftEvent::OnForceSliderToMinimum{CraftId()});
                        services.Messages->Publish(CraftEvent::OnForceSliderMaximum{CraftId(), MaxGuidedCount});
                        // The second wait takes over the same handle, so one Cancel stops
                        // whichever is pending.
                        _sliderStep = AfterFrames(1, Bind(this, [this] {
                                                      _isSliderReady = true;
                                                      // With at most one to order there is nothing to
                                                      // slide, so the order is allowed right away.
                                                      AllowOrder(GuidedCount() <= 1);
                                                  }));
                    }));
}

void CraftStartSubtask::AllowOrder(bool isAllowed) {
    services.Messages->Publish(CraftEvent::OnSetCraftButtonInteractable{CraftId(), isAllowed});
    // The order's mask covers the amount, so it waits until that is right.
    if (!_isGuiding || !_isSliderReady) return;
    // With 10 wanted and none in stock or ordered, GuidedCount is 10 if she can pay, and the line
    // fits. With 3 in stock it is 7, and the text stays empty.
    const bool isWhole = GuidedCount() == _job->Count();  // the line names that number
    Teach(isAllowed ? _lesson->OrderTutorialID : _lesson->AmountTutorialID, isWhole ? _lesson->MessageText : "");
}

void CraftStartSubtask::Dispose() {
    StationStartSubtask::Dispose();
    _sliderStep.Cancel();
    // The flag is cleared before AllowOrder, which then only frees the button and teaches nothing.
    // A step that never guided has nothing to undo.
    if (!std::exchange(_isGuiding, false)) return;
    services.Messages->Publish(CraftEvent::OnResetSliderMaximum{CraftId()});
    AllowOrder(true);
}

}  // namespace game

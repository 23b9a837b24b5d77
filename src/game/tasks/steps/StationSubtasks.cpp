#include "game/tasks/steps/StationSubtasks.h"

#include "game/base/stations/CraftEvent.h"
#include "game/economy/timers/ITimerService.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/StationTaskObjects.h"

namespace game {

// All steps

void StationSubtask::Initialize() { job->Follow(Heard, Bind<&StationSubtask::CheckSoon>(this)); }

void StationSubtask::CheckSoon() {
    if (_check.IsPending()) return;
    _check = AfterFrames(1, Bind(this, [this] {
                             if (!IsComplete() && IsDone()) Complete();
                         }));
}

void StationSubtask::Dispose() {
    _check.Cancel();
    BaseSubtask::Dispose();
}

// Start

void StationStartSubtask::Initialize() {
    StationSubtask::Initialize();
    Heard.Add(services.Timers->OnTimerStart, Bind(this, [this](const Ptr<ITimer>& timer) {
                  if (timer->ID() == job->TimerId()) CheckSoon();
              }));
}

void StationStartSubtask::Select() {
    if (!IsDone()) Hint(TaskHintType::Progress);
}

// Wait

void StationWaitSubtask::Initialize() {
    StationSubtask::Initialize();
    Heard.Add(services.Timers->OnTimerStart, Bind<&StationWaitSubtask::HandleTimer>(this));
    if (const Ptr<ITimer> timer = services.Timers->TryGetTimer(job->TimerId())) HandleTimer(timer);
}

void StationWaitSubtask::HandleTimer(const Ptr<ITimer>& timer) {
    if (timer->ID() != job->TimerId()) return;
    _timer = timer;
    timer->AddCallback(Bind<&StationWaitSubtask::CheckSoon>(this));
    OnTimerInitialized(*this);
}

// How much to craft

namespace {
constexpr int MaxGuidedCount = 15;
}

CraftStartSubtask::CraftStartSubtask(TaskInfo info, std::string craftId, int count, std::optional<CraftLesson> lesson,
                                     Ptr<const StationJob> job, StepServices services)
    : StationStartSubtask(std::move(info), std::move(job), std::move(services)),
      _craftId(std::move(craftId)),
      _count(count),
      _lesson(std::move(lesson)) {}

void CraftStartSubtask::Select() {
    StationStartSubtask::Select();
    if (!_lesson || _isGuiding) return;
    _isGuiding = true;
    AllowOrder(false);
    Heard.Hear<CraftEvent::OnSwapInit>(Bind(this, [this](const CraftEvent::OnSwapInit& panel) {
        if (panel.CraftId == _craftId) PrepareSlider();
    }));
    Heard.Hear<CraftEvent::OnSliderValueChanged>(
        *services.Messages, Bind(this, [this](const CraftEvent::OnSliderValueChanged& slider) {
            if (slider.CraftId != _craftId || !_isSliderReady) return;
            AllowOrder(slider.ResourceSwap >= std::min(_count, MaxGuidedCount));
        }));
    const Ref<CraftTaskObject> place = Cast<CraftTaskObject>(job->Place());
    if (!place) return;
    auto& station = place->Station()->Model();
    if (station.IsCharacterInTrigger) PrepareSlider();  // its panel is open
    Heard.Add(station.OnTriggerExit, Bind(this, [this] {
                  _isSliderReady = false;
                  _sliderStep.Cancel();
                  ShowTutorial("");
              }));
}

// The panel sets its slider up in the frame of the event.
void CraftStartSubtask::PrepareSlider() {
    _isSliderReady = false;
    _sliderStep.Cancel();
    _sliderStep =
        AfterFrames(1, Bind(this, [this] {
                        services.Messages->Publish(CraftEvent::OnForceSliderToMinimum{_craftId});
                        services.Messages->Publish(CraftEvent::OnForceSliderMaximum{_craftId, MaxGuidedCount});
                        _sliderStep = AfterFrames(1, Bind(this, [this] {
                                                      _isSliderReady = true;
                                                      AllowOrder(_count <= 1);
                                                  }));
                    }));
}

void CraftStartSubtask::AllowOrder(bool isAllowed) {
    services.Messages->Publish(CraftEvent::OnSetCraftButtonInteractable{_craftId, isAllowed});
    // The order's mask covers the amount, so it waits until that is right.
    if (_isGuiding && _isSliderReady) ShowTutorial(isAllowed ? _lesson->OrderTutorialID : _lesson->AmountTutorialID);
}

void CraftStartSubtask::ShowTutorial(const std::string& id) {
    if (!services.Tutorials || id == _shownTutorial) return;
    if (!_shownTutorial.empty()) services.Tutorials->HideTutorial(_shownTutorial);
    _shownTutorial = id;
    if (id.empty()) return services.Tutorials->HideMessage();
    services.Tutorials->ShowTutorial(id, true);
    services.Tutorials->ShowMessage(_lesson->MessageText);
}

void CraftStartSubtask::Dispose() {
    StationStartSubtask::Dispose();
    _sliderStep.Cancel();
    if (!std::exchange(_isGuiding, false)) return;
    ShowTutorial("");
    services.Messages->Publish(CraftEvent::OnResetSliderMaximum{_craftId});
    AllowOrder(true);
}

}  // namespace game

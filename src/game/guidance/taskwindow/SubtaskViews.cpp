/*
 * Chooses the kind of row for a step and keeps that row up to date. Initialize does what the kinds
 * share, which is the step, the press and the icon, and then calls Follow for what differs. A
 * counter redraws itself whole on each event, and a timer row waits for a timer if the step has
 * none, then follows its ticks. Both cast the step to their own interface, so a row must get a
 * step for which RowFor gave its kind.
 */
#include "game/guidance/taskwindow/SubtaskViews.h"

#include "game/economy/resources/ResourceData.h"
#include "game/economy/timers/ITimer.h"
#include "game/localization/LocalizationService.h"
#include "game/tasks/ISubtask.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

// The order decides for a step that is of several kinds. A counter without a resource ends at
// None, even if it is a timer too.
SubtaskRow RowFor(const ISubtask& subtask) {
    if (dynamic_cast<const ICounterSubtask*>(&subtask)) {
        return dynamic_cast<const IResourceSubtask*>(&subtask) ? SubtaskRow::Counter : SubtaskRow::None;
    }
    if (dynamic_cast<const ITimerSubtask*>(&subtask)) return SubtaskRow::Timer;
    if (dynamic_cast<const IClaimSubtask*>(&subtask)) return SubtaskRow::Claim;
    if (dynamic_cast<const IToolRequirementSubtask*>(&subtask)) return SubtaskRow::ToolRequirement;
    return SubtaskRow::None;
}

DEFINE_REFLECTION(SubtaskView, NoBase, _hintButton, _pointerTarget, _icon, _clickPulser)

void SubtaskView::Initialize(const Ptr<ISubtask>& step) {
    subtask = step;
    _pulser = PulseAnimator(_clickPulser);
    _hintButton->Subscribe(Bind<&SubtaskView::Hint>(this));
    ShowIcon();
    // Comes last, as the overrides read the step and may draw at once.
    Follow();
}

bool SubtaskView::IsComplete() const { return subtask->IsComplete(); }
void SubtaskView::SetInteractable(bool isInteractable) { _hintButton->SetInteractable(isInteractable); }

void SubtaskView::ShowIcon() {
    if (!_icon) return;
    Ptr<Sprite> icon = subtask->Info().Icon();
    const auto* about = dynamic_cast<const IResourceSubtask*>(subtask.Get());
    // The step's own icon wins, then that of its resource. With neither, the image keeps the
    // sprite it has.
    if (!icon && about && about->Resource()) icon = about->Resource()->Icon;
    if (icon) _icon->SetSprite(icon);
}

void SubtaskView::Hint() {
    subtask->Hint(TaskHintType::Manual);
    _pulser.Pulse();
}

// ---- So much of something

DEFINE_REFLECTION(SubtaskCounterView, SubtaskView, _counterText, _counterTextFormat, _uncompletedColor, _completedColor,
                  _enabledOnProgress, _enabledOnComplete)
REGISTER_TYPE(SubtaskCounterView);

void SubtaskCounterView::Follow() {
    subscriptions.Add(subtask->OnProgress, Bind(this, [this](ISubtask&) { Redraw(); }));
    subscriptions.Add(subtask->OnComplete, Bind(this, [this](ISubtask&) { Redraw(); }));
    Redraw();
}

// Counts what is left: with the format "{0}", 3 left reads "3" and can be pressed, while 0 left
// gives the completed look and takes no press.
void SubtaskCounterView::Redraw() {
    const int left = dynamic_cast<const ICounterSubtask&>(*subtask).LeftProgress();
    const bool isComplete = left == 0;
    _counterText->SetText(Format(_counterTextFormat, left));
    _counterText->SetColor(isComplete ? _completedColor : _uncompletedColor);
    SetInteractable(!isComplete);
    for (const Ref<SceneObject>& object : _enabledOnProgress) object->SetActive(!isComplete);
    for (const Ref<SceneObject>& object : _enabledOnComplete) object->SetActive(isComplete);
}

// ---- Something takes its time

DEFINE_REFLECTION(SubtaskTimerView, SubtaskView, _content, _fillBar, _timeText)
REGISTER_TYPE(SubtaskTimerView);

void SubtaskTimerView::Follow() {
    // Throws for a step that is no timer step.
    auto& step = dynamic_cast<ITimerSubtask&>(*subtask);
    if (step.Timer()) return ShowTimer(step.Timer());
    if (_content) _content->Owner().SetActive(false);
    subscriptions.Add(step.OnTimerInitialized, Bind(this, [this](ITimerSubtask& started) {
                          if (_content) _content->Owner().SetActive(true);
                          ShowTimer(started.Timer());
                      }));
}

void SubtaskTimerView::ShowTimer(const Ref<ITimer>& timer) {
    // Ends the wait for a timer, or the ticks of an earlier one, so that one timer at most writes
    // to this row.
    subscriptions.Clear();
    _timer = timer;
    if (!_timer) return;
    // Written now, or the row would keep its old text until the first tick.
    ShowTime(_timer->Time());
    subscriptions.Add(_timer->OnTick, Bind<&SubtaskTimerView::ShowTime>(this));
}

void SubtaskTimerView::ShowTime(TimeSpan left) {
    if (_timer) _fillBar->SetFillAmount(_timer->Progress());
    _timeText->SetText(_timerTextConverter.GetFormatedText(left));
}

// ---- Take it, and a better tool

DEFINE_REFLECTION(SubtaskClaimView, SubtaskView)
REGISTER_TYPE(SubtaskClaimView);

DEFINE_REFLECTION(SubtaskToolRequirementView, SubtaskView, _levelText)
REGISTER_TYPE(SubtaskToolRequirementView);

void SubtaskToolRequirementView::Follow() {
    // The level is taken from the step's description, so a step of this kind has to carry it
    // there.
    _levelText->SetText(Localization::Text("common.level", "Level {0}", subtask->Info().Description()));
}

}  // namespace game

/*
 * Holds the parts of the task window that tell of one task: its text, icon, hint button, progress
 * and reward. The parts share no state; each gets the same calls, one when a task is presented and
 * one when its end is. What a part shows of the last task is replaced at the next start, and
 * tweens and subscriptions that would still write for the old task are dropped first. Between the
 * two calls the progress bar also listens to the task itself, and the reward is paid with the
 * second one.
 */
#include "game/guidance/taskwindow/TaskViews.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/audio/SoundHandler.h"
#include "game/localization/LocalizationService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/tweens/ScrambledText.h"

namespace game {

DEFINE_REFLECTION(TaskView, NoBase)

// ---- What is to be done

DEFINE_REFLECTION(TaskDescriptionView, TaskView, _description, _scrambleChars, _textAnimationSet)
REGISTER_TYPE(TaskDescriptionView);

void TaskDescriptionView::OnWake() {
    Localization::Instance()->SubscribeToLanguageChangeEvent("", "", "",
                                                             Bind<&TaskDescriptionView::FollowLanguage>(this));
}
// The typing has to stop first, or it would go on writing the old language over the new text.
void TaskDescriptionView::FollowLanguage() {
    if (!_task) return;
    _textTween.Kill();
    _description->SetText(_task->Info().Description());
}

void TaskDescriptionView::OnTaskStart(ITask& task) {
    _task = Ref<ITask>(task);
    _textTween.Kill();
    const std::string text = task.Info().Description();
    // Without a text nothing is typed, so the sound below doesn't play either.
    if (text.empty()) return _description->SetText("");
    _textTween = TypeScrambled(_description, text, _textAnimationSet, _scrambleChars).OnStart(Bind(this, [this] {
        if (_soundHandler) _soundHandler->PlayTaskTextAnimationStart();
    }));
}

// ---- Icon and hint

DEFINE_REFLECTION(TaskIconView, TaskView, _icon)
REGISTER_TYPE(TaskIconView);

// Has to run before the first task, whose icon may overwrite the sprite that is kept here.
void TaskIconView::OnWake() { _usual = _icon->Sprite(); }
void TaskIconView::OnTaskStart(ITask& task) {
    const Ptr<Sprite>& own = task.Info().Icon();
    _icon->SetSprite(own ? own : _usual);
}

DEFINE_REFLECTION(TaskHintButtonView, TaskView, _button, _pulsePreset, _completePreset)
REGISTER_TYPE(TaskHintButtonView);

void TaskHintButtonView::OnWake() {
    _pulseAnimator = PulseAnimator(_pulsePreset);
    _button->Subscribe(Bind<&TaskHintButtonView::Hint>(this));
}
void TaskHintButtonView::OnTaskStart(ITask& task) { _task = Ref<ITask>(task); }
// Pulses with the preset for the end, while a press uses the one given in OnWake.
void TaskHintButtonView::OnTaskComplete(ITask&) { _pulseAnimator.Pulse(_completePreset); }

void TaskHintButtonView::Hint() {
    // While no task is held, a press does nothing, not even the pulse.
    if (!_task) return;
    _task->Hint(TaskHintType::Manual);
    _pulseAnimator.Pulse();
}

// ---- Progress

DEFINE_REFLECTION(ProgressMoveXItem, NoBase, Transform, FromTo)
DEFINE_REFLECTION(TaskProgressBarView, TaskView, _progressBar, _progressText, _progressTextFormat, _fillTime,
                  _fillCurve, _extraItems, _previewFillingFX)
REGISTER_TYPE(TaskProgressBarView);

namespace {

// The casts keep the fraction: 3 of 4 gives 0.75, where whole numbers would give 0. A target of 0
// gives 0 instead of a division by zero. Progress past the target gives more than 1.
float FillOf(const ITask& task) {
    const int target = task.GetTargetProgress();
    return target > 0 ? static_cast<float>(task.GetCurrentProgress()) / static_cast<float>(target) : 0;
}
// With FromTo (10, 110) a fill of 0.75 gives 10 + 0.75 * 100 = 85. The clamp holds the item at 110
// when progress goes past the target.
float PlaceAt(const ProgressMoveXItem& item, float fill) {
    return item.FromTo.X + std::clamp(fill, 0.f, 1.f) * (item.FromTo.Y - item.FromTo.X);
}

}  // namespace

// Puts the bar and its items in place without animation, since the fill of the last task is no
// place to start from. The old subscription and tween go first, or they could still move the bar
// for that task.
void TaskProgressBarView::OnTaskStart(ITask& task) {
    _task.Clear();
    _fillTween.Kill();
    WriteCounter(task);
    const float fill = FillOf(task);
    _progressBar->SetFillAmount(fill);
    for (const ProgressMoveXItem& item : _extraItems) {
        if (item.Transform) {
            item.Transform->SetAnchoredPosition({PlaceAt(item, fill), item.Transform->AnchoredPosition().Y});
        }
    }
    if (_previewFillingFX) _previewFillingFX->Stop();
    _task.Add(task.OnProgress, Bind<&TaskProgressBarView::ShowProgress>(this));
}
// The tween is left alone, so the last bit of progress can still fill the bar.
void TaskProgressBarView::OnTaskComplete(ITask&) { _task.Clear(); }

void TaskProgressBarView::ShowProgress(ITask& task) {
    Animate(FillOf(task));
    WriteCounter(task);
}

void TaskProgressBarView::Animate(float fill) {
    // Two tweens at once would pull the same bar to different ends.
    _fillTween.Kill();
    // An effect that already plays is left as it is. Otherwise it starts 0.2 into its run, so that
    // it doesn't begin empty.
    if (_previewFillingFX && !_previewFillingFX->IsPlaying()) {
        constexpr float FxWarmup = 0.2f;
        _previewFillingFX->Clear();
        _previewFillingFX->Simulate(FxWarmup);
        _previewFillingFX->Play();
    }
    Sequence filling = NewSequence();
    filling.Append(Tween::Fill(_progressBar, fill, _fillTime).SetEase(_fillCurve));
    for (const ProgressMoveXItem& item : _extraItems) {
        if (item.Transform) {
            // Joined with the same time and curve, so that the items keep pace with the end of the
            // bar.
            filling.Join(Tween::AnchoredMoveX(item.Transform, PlaceAt(item, fill), _fillTime).SetEase(_fillCurve));
        }
    }
    filling.OnComplete(Bind(this, [this] {
        if (_previewFillingFX) _previewFillingFX->Stop();
    }));
    _fillTween = filling;
}

// In the default format a task at 3 of 10 reads "3/10".
void TaskProgressBarView::WriteCounter(const ITask& task) {
    const int current = task.GetCurrentProgress();
    const int target = task.GetTargetProgress();
    _progressText->SetText(target > 1 ? Format(_progressTextFormat, current, target) : "");  // 0 of 1 tells nothing
}

// ---- Reward

DEFINE_REFLECTION(TaskRewardView, TaskView, _rewardRoot, _rewardIcon, _rewardAmountText)
REGISTER_TYPE(TaskRewardView);

void TaskRewardView::OnTaskStart(ITask& task) {
    // Without a provider nothing is known of rewards, so the root is hidden just as for a task
    // without one. An amount of 50 reads "+50".
    const bool hasReward = _taskProvider && _taskProvider->HasTaskReward(task.ID());
    if (hasReward) {
        const ResourceCapacity reward = _taskProvider->GetTaskReward(task.ID());
        _rewardIcon->SetSprite(reward.Data->Icon);
        _rewardAmountText->SetText("+" + std::to_string(reward.Capacity));
    }
    _rewardRoot->SetActive(hasReward);
}

void TaskRewardView::OnTaskComplete(ITask& task) {
    // Asked for each task whose end is presented, whether or not its start found a reward to show.
    if (_taskProvider) _taskProvider->GrantTaskReward(task.ID(), Owner().Transform().Position());
    _rewardRoot->SetActive(false);
}

}  // namespace game

/*
 * Fills a panel with rows for those steps of the current task that can be displayed and have a row
 * kind. Construct has to come first, since it loads the templates that CreateView copies. A task
 * start draws the rows and, if the task has stages, follows them; each new stage replaces the
 * rows. Clear destroys them again, for a new stage and for the end of the task alike.
 */
#include "game/guidance/taskwindow/SubtaskPanelController.h"

#include "game/assets/IAssetProvider.h"
#include "game/guidance/taskwindow/SubtaskViews.h"
#include "game/tasks/StagedTask.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(SubtaskPanelController, NoBase, _content, _layoutGroup)
REGISTER_TYPE(SubtaskPanelController);

void SubtaskPanelController::Construct(IAssetProvider& assetProvider, Container& container) {
    _container = Ref<Container>(container);
    const auto load = assetProvider.LoadAll<SubtaskView>("UI/Subtasks");
    _templates = load->Result();
    if (!_templates.empty()) assetProvider.Release(*load);  // they are held here
}

void SubtaskPanelController::Show() { SetActiveWithAnimation(_content); }
void SubtaskPanelController::Hide() { SetInactiveWithAnimation(_content); }

void SubtaskPanelController::OnTaskStart(ITask& task) {
    OnTaskComplete();  // of one whose end was never presented
    if (const auto* provider = dynamic_cast<ISubtasksProvider*>(&task)) Redraw(provider->Subtasks());
    if (auto* stages = dynamic_cast<ITaskStageProvider*>(&task)) {
        // Stays through all stages of the task: a change swaps only the rows, and OnTaskComplete
        // drops the subscription.
        _task.Add(stages->OnStageChanged, Bind(this, [this](TaskStage& stage) {
                      Clear();
                      Redraw(stage.Subtasks());
                  }));
    }
}
void SubtaskPanelController::OnTaskComplete() {
    Clear();
    _task.Clear();
}

void SubtaskPanelController::Redraw(const std::vector<Ptr<ISubtask>>& subtasks) {
    for (const Ptr<ISubtask>& subtask : subtasks) {
        if (dynamic_cast<IDisplayableSubtask*>(subtask.Get())) CreateView(subtask);
    }
}

void SubtaskPanelController::CreateView(const Ptr<ISubtask>& subtask) {
    const SubtaskRow row = RowFor(*subtask);
    // A step without a row kind is passed over in silence, while a kind without a template is
    // logged below.
    if (row == SubtaskRow::None) return;
    const auto found = std::ranges::find(_templates, row, [](const Ptr<SubtaskView>& view) { return view->Row(); });
    if (found == _templates.end()) {
        return Log::Error("There is no template in UI/Subtasks for rows of the kind " + std::string(NameOf(row)));
    }
    const Ref<SubtaskView> view = _container->Instantiate(**found, {.Parent = Ref<SceneObject>(_layoutGroup->Owner())});
    // The step is set before the row can be reached through Views, because IsComplete reads it.
    view->Initialize(subtask);
    _views.push_back(view);
}

void SubtaskPanelController::Clear() {
    for (const Ref<SubtaskView>& view : _views) {
        // A row may be gone already, and then there is nothing to destroy.
        if (view) Destroy(view->Owner());
    }
    _views.clear();
}

}  // namespace game

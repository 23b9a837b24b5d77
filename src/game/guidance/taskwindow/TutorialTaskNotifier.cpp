#include "game/guidance/taskwindow/SubtaskPanelController.h"
#include "game/guidance/taskwindow/SubtaskViews.h"
#include "game/guidance/tutorial/TutorialNotifier.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/stations/JobPanel.h"

namespace game {

/// For who hesitates: again and again a hand on what she can claim where she stands, else on the first step that is
/// still open, while nothing else shows the way.
class TutorialTaskNotifier final : public TutorialNotifier {
public:
    void Construct(Optional<ITaskProvider> tasks) { _tasks = tasks; }

    Ref<RectTransform> PointerTarget() const override {
        for (const Ref<JobPanel>& job : FindAll<JobPanel>()) {
            if (const Ref<RectTransform> claim = job->ClaimInReach()) return claim;
        }
        for (const Ref<SubtaskView>& row : _subtaskPanelController->Views()) {
            if (row && !row->IsComplete()) return row->PointerTarget();
        }
        return TutorialNotifier::PointerTarget();
    }

    void OnEnable() override {
        if (!_tasks) return;
        _heard.Hear<HintRequest>(Bind<&TutorialTaskNotifier::WaitAgain>(this));
        _heard.Add(_tasks->OnTaskStart, Bind<&TutorialTaskNotifier::WaitAgain>(this));
        _heard.Add(_tasks->OnTaskComplete, Bind(this, [this] { Stop(); }));
        WaitAgain();
    }
    void OnDisable() override {
        _heard.Clear();
        Stop();
    }

private:
    void WaitAgain() { _tasks->CurrentTask() ? Restart() : Stop(); }
    void OnHandHidden() override { WaitAgain(); }

    Ref<SubtaskPanelController> _subtaskPanelController;
    Ref<ITaskProvider> _tasks;
    Subscriptions _heard;

public:
    REFLECT_DERIVED(TutorialTaskNotifier, TutorialNotifier, _subtaskPanelController)
};
REGISTER_TYPE(TutorialTaskNotifier);

}  // namespace game

/*
 * Shows the movement lesson after the first cutscene and ends the task at the first drag. While
 * the lesson is up, the task window and the character panel are hidden, and Dispose brings them
 * back. The flag _isVisualActivated records whether there is anything to bring back.
 */
#include "game/tasks/kinds/MovementTutorialTask.h"

#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/guidance/tutorial/MovementTutorialWindow.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/UIEvents.h"

namespace game {

DEFINE_REFLECTION(MovementTutorialTaskData, TaskData, _movementTutorialTemplate)
REGISTER_TYPE(MovementTutorialTaskData);

namespace {
constexpr std::string_view TaskWindowRequester = "MovementTutorialTask";
}

MovementTutorialTask::MovementTutorialTask(std::string id, TaskInfo info, Ref<MovementTutorialWindow> window,
                                           IMessagingService& messagingService)
    : BaseTask(std::move(id), std::move(info)), _window(std::move(window)), _messagingService(messagingService) {
    // Out of sight until the cutscene is over. The window must not be null here.
    _window->HideSimple();
}

void MovementTutorialTask::Initialize() {
    // Heard from the start, not just from the lesson on, so a drag before the cutscene's message
    // ends the task too.
    _drag.Hear<InputDragMessage>(_messagingService, Bind(this, [this] { Complete(false); }));
    _beginning.Hear<LevelEvents::FirstCutscenePlayed>(_messagingService, Bind<&MovementTutorialTask::ShowLesson>(this));
}

void MovementTutorialTask::ShowLesson() {
    // One showing is enough: a second cutscene message must not hide everything again.
    _beginning.Clear();
    _isVisualActivated = true;
    EventHolder<TaskWindowHideRequest>::CallEvent({std::string(TaskWindowRequester)});
    // The display shows all its panels in the frame in which she gets the control.
    _hidePanel = AfterFrames(1, Bind(this, [] { EventHolder<UIEvents::CharacterPanelHideAsk>::CallEvent({}); }));
    if (_window) _window->Show();
}

void MovementTutorialTask::Complete(bool) { BaseTask::Complete(true); }

// The pending hide is cancelled before the panel is shown again, or it could hide it one frame
// later. The exchanges reset the flag and the window, so a second call neither sends the show
// requests nor hides the window again.
void MovementTutorialTask::Dispose() {
    _beginning.Clear();
    _drag.Clear();
    _hidePanel.Cancel();
    if (std::exchange(_isVisualActivated, false)) {
        EventHolder<UIEvents::CharacterPanelShowAsk>::CallEvent({});
        EventHolder<TaskWindowShowRequest>::CallEvent({std::string(TaskWindowRequester)});
    }
    if (const Ref<MovementTutorialWindow> window = std::exchange(_window, nullptr)) window->Hide();
}

Ptr<ITask> MovementTutorialTaskData::CreateTask(Container& container) const {
    const Ref<SceneObject> window = container.Instantiate(*_movementTutorialTemplate);
    return New<MovementTutorialTask>(Id(), Info(), window->GetBelow<MovementTutorialWindow>(),
                                     container.Resolve<IMessagingService>());
}

}  // namespace game

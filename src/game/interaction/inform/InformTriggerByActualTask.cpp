/*
 * Writes the current task's description and icon into the place's own data and keeps the panel up
 * to date during a visit. Changes of language or task lead to UpdateInfo, which calls Activation a
 * little later, and that asks GetInformData again.
 */
#include "game/interaction/inform/InformTriggerByActualTask.h"

#include "game/interaction/inform/InformTriggerData.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

DEFINE_REFLECTION(InformTriggerByActualTask, InformTriggerObjectController)
REGISTER_TYPE(InformTriggerByActualTask);

Ptr<InformTriggerData> InformTriggerByActualTask::GetInformData() {
    // Between two tasks the last one stays.
    if (const ITask* task = TaskProvider() ? TaskProvider()->CurrentTask() : nullptr) {
        const TaskInfo& info = task->Info();
        Data()->Description = New<EmptyLocalizationTextSetter>(info.Description());
        // A task without an icon leaves the earlier one standing.
        if (info.Icon()) Data()->MainSprite = info.Icon();
    }
    return Data();
}

void InformTriggerByActualTask::EnterAction() {
    Localization::Instance()->SubscribeToLanguageChangeEvent("", "", "",
                                                             Bind<&InformTriggerByActualTask::UpdateInfo>(this));
    if (TaskProvider()) {
        _tasks.Add(TaskProvider()->OnTaskIndexUpdate, Bind<&InformTriggerByActualTask::UpdateInfo>(this));
    }
}
void InformTriggerByActualTask::ExitAction() {
    // This subscription isn't held by _tasks, so it is taken back by itself.
    Localization::Instance()->UnsubscribeToLanguageChangeEvent(Bind<&InformTriggerByActualTask::UpdateInfo>(this));
    _tasks.Clear();
    // A pending update would otherwise activate the panel after the visit.
    _update.Cancel();
}

void InformTriggerByActualTask::UpdateInfo() {
    constexpr double UntilNextTask = 0.1;  // seconds
    // Each call starts the wait anew, so changes that follow each other within 0.1 seconds lead to
    // one Activation.
    _update.Cancel();
    _update = After(UntilNextTask, Bind(this, [this] { Activation(); }), ClockKind::Unscaled);
}

}  // namespace game

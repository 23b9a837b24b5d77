/*
 * Loads the tools panel and instantiates it through the container when PublisherSdk::debug is set,
 * and writes the global task index into a label.
 */
#include "game/devtools/performance/DeveloperTools.h"

#include "game/publisher/PublisherSdk.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

REGISTER_TYPE(DeveloperTools);
DEFINE_REFLECTION(LevelInfo, NoBase, _levelName)
REGISTER_TYPE(LevelInfo);

void DeveloperTools::OnStart() {
    if (!PublisherSdk::debug) return;
    if (const Ptr<SceneObject> tools = Assets::Load<SceneObject>("UI/DeveloperTools")) _container->Instantiate(*tools);
}

void LevelInfo::OnStart() {
    // Without a task provider the label stays at lv:0.
    if (_taskController) _taskController->OnTaskIndexUpdate.Add(Bind<&LevelInfo::Refresh>(this));
    Refresh();
}

void LevelInfo::Refresh() {
    _levelName->SetText(Format("lv:{0}", _taskController ? _taskController->GlobalTaskIndex() : 0));
}

}  // namespace game

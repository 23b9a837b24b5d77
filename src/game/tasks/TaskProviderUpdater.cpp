/*
 * Switches between a scene's task provider and the fallback, and tells listeners of a change.
 */
#include "game/tasks/TaskProviderUpdater.h"

#include "game/tasks/ITaskProvider.h"

namespace game {

DEFINE_REFLECTION(TaskProviderSceneUpdater, NoBase)
REGISTER_TYPE(TaskProviderSceneUpdater);

void TaskProviderUpdater::UpdateProvider(const Ref<ITaskProvider>& provider) {
    const ITaskProvider* before = &Current();
    _currentProvider = provider;
    // Compares what Current gives, so clearing the provider while the fallback already serves
    // tells nobody.
    if (&Current() != before) OnProviderChanged(Current());
}

void TaskProviderSceneUpdater::Construct(ITaskProviderUpdater& updater, Ref<ITaskProvider> sceneTaskProvider) {
    _updater = &updater;
    _sceneTaskProvider = std::move(sceneTaskProvider);
}

}  // namespace game

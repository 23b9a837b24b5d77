#pragma once

#include "game/tasks/ITaskProviderUpdater.h"

namespace game {

class TaskProviderUpdater final : public Object, public ITaskProviderUpdater {
public:
    explicit TaskProviderUpdater(ITaskProvider& fallbackProvider) : _fallbackProvider(fallbackProvider) {}
    ITaskProvider& Current() const override { return _currentProvider ? *_currentProvider : _fallbackProvider; }
    void UpdateProvider(const Ref<ITaskProvider>& provider) override;

private:
    ITaskProvider& _fallbackProvider;
    Ref<ITaskProvider> _currentProvider;  // of a scene, with which it goes
};

/// In a scene: its chain of tasks counts as long as the scene.
class TaskProviderSceneUpdater final : public Component {
public:
    void Construct(ITaskProviderUpdater& updater, Ref<ITaskProvider> sceneTaskProvider);
    void OnWake() override { _updater->UpdateProvider(_sceneTaskProvider); }
    void OnDestroy() override { _updater->UpdateProvider({}); }

private:
    ITaskProviderUpdater* _updater = nullptr;
    Ref<ITaskProvider> _sceneTaskProvider;
    DECLARE_REFLECTION(TaskProviderSceneUpdater)
};

}  // namespace game

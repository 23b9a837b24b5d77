#pragma once

namespace game {

/// Brings up the developers' tools in a debug game; players never load them.
class DeveloperTools final : public Component {
public:
    void Construct(Container& container) { _container = &container; }
    void OnStart() override;
    REFLECT(DeveloperTools)

private:
    Container* _container = nullptr;
};

/// The number of the present task.
class LevelInfo final : public Component {
public:
    void Construct(Optional<ITaskProvider> taskController) { _taskController = taskController; }
    void OnStart() override;
    DECLARE_REFLECTION(LevelInfo)

private:
    void Refresh();

    Ref<Label> _levelName;
    Ref<ITaskProvider> _taskController;
};

}  // namespace game

#pragma once

namespace game {

/// A key completes the current task, for developers only.
class KeyboardCheating final : public Component {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }
    void OnUpdate() override;

private:
    ITaskProvider* _taskProvider = nullptr;

public:
    REFLECT(KeyboardCheating)
};

}  // namespace game

#pragma once

#include "game/core/ObjectUniqueId.h"

namespace game {

class ExtraObjectsSaveHandler;

/// Switches its object on or off when the scene begins, by whether it is saved. It is saved by a call, or when a task
/// completes.
class SaveObjectHelper final : public Component {
public:
    SaveObjectHelper();
    ~SaveObjectHelper() override;
    void Construct(ExtraObjectsSaveHandler& objectSaveHelper, Ref<ITaskProvider> taskProvider);

    void Save();
    bool IsSaved() const;
    void ResetSave();
    void DebugSave() const;

private:
    void ApplyStartRule();
    void OnTaskComplete();
    void Unregister();

    ObjectUniqueId _id;
    bool _disabledOnStartIfSaved = false;
    bool _enabledOnStartIfSaved = false;
    bool _disabledOnStartIfNotSaved = false;
    bool _enabledOnStartIfNotSaved = false;
    bool _doActionWhenSaved = false;
    bool _saveAfterTaskComplete = false;
    Ptr<TaskData> _taskId;
    ExtraObjectsSaveHandler* _objectSaveHelper = nullptr;
    Ref<ITaskProvider> _taskProvider;

    DECLARE_REFLECTION(SaveObjectHelper)
};

}  // namespace game

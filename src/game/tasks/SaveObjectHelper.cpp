/*
 * Sets whether its object is active by whether its id is saved, and saves that id on a call or
 * when a task completes. Construct has to run before the other calls, since it sets the save
 * handler they use.
 */
#include "game/tasks/SaveObjectHelper.h"

#include "game/save/ExtraObjectsSaveHandler.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(SaveObjectHelper, NoBase, _id, _disabledOnStartIfSaved, _enabledOnStartIfSaved,
                  _disabledOnStartIfNotSaved, _enabledOnStartIfNotSaved, _doActionWhenSaved, _saveAfterTaskComplete,
                  _taskId)
REGISTER_TYPE(SaveObjectHelper);
CALLABLE(SaveObjectHelper, Save, ResetSave, DebugSave);

/// Here rather than when it wakes: an object that is switched off wouldn't wake to switch itself on.
void SaveObjectHelper::Construct(ExtraObjectsSaveHandler& objectSaveHelper, Ref<ITaskProvider> taskProvider) {
    if (_id.ID.empty()) Log::Error("Nothing is saved for an object without an Id", Ref<Object>(this));
    _objectSaveHelper = &objectSaveHelper;
    _taskProvider = std::move(taskProvider);
    ApplyStartRule();
    // What is saved already has nothing to wait for, so no action is registered.
    if (_saveAfterTaskComplete && _taskId && !IsSaved()) {
        _taskProvider->AddOnTaskCompleteAction(_taskId->Id(), Bind<&SaveObjectHelper::OnTaskComplete>(this), true);
    }
}

void SaveObjectHelper::ApplyStartRule() {
    if (IsSaved()) {
        // Disabled wins if both flags are set. With neither, the object stays as it was.
        if (_disabledOnStartIfSaved || _enabledOnStartIfSaved) Owner().SetActive(!_disabledOnStartIfSaved);
    } else {
        if (_disabledOnStartIfNotSaved || _enabledOnStartIfNotSaved) Owner().SetActive(!_disabledOnStartIfNotSaved);
    }
}

void SaveObjectHelper::OnTaskComplete() {
    Save();
    Unregister();
}

void SaveObjectHelper::Unregister() {
    // The destructor comes here too, even if Construct never ran, so the provider may be null.
    if (!_saveAfterTaskComplete || !_taskId || !_taskProvider) return;
    // Found by comparison, so it has to bind the same method and object as Construct did.
    _taskProvider->RemoveOnTaskCompleteAction(_taskId->Id(), Bind<&SaveObjectHelper::OnTaskComplete>(this));
}

SaveObjectHelper::SaveObjectHelper() = default;
// Here, since one on an inactive object never wakes, and so never hears of its destruction.
SaveObjectHelper::~SaveObjectHelper() { Unregister(); }

void SaveObjectHelper::Save() {
    _objectSaveHelper->SaveObject(_id.ID);
    // The id is saved by now, so the flags for saved objects apply.
    if (_doActionWhenSaved) ApplyStartRule();
}
bool SaveObjectHelper::IsSaved() const { return _objectSaveHelper->IsSaved(_id.ID); }
void SaveObjectHelper::ResetSave() { _objectSaveHelper->ResetObject(_id.ID); }
void SaveObjectHelper::DebugSave() const { Log::Info(Format("IsSaved {0}", IsSaved())); }

}  // namespace game

/*
 * Runs a task that ends once a certain lootbox has been opened in the world and the window with
 * its contents is closed. Initialize subscribes to messages and to the lootbox service, and the
 * subscriptions in _heard drive the rest until Dispose drops them. The save handler tells whether
 * the box was collected earlier.
 */
#include "game/tasks/kinds/LootboxTask.h"

#include "game/lootbox/ILootboxService.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/objects/PlaceTaskObjects.h"

namespace game {

DEFINE_REFLECTION(LootboxTaskData, TaskData, _lootboxSaveID, _clickTutorialID)
REGISTER_TYPE(LootboxTaskData);

LootboxTask::LootboxTask(std::string id, TaskInfo info, std::string lootboxID, std::string clickTutorialID,
                         Container& container)
    : BaseTask(std::move(id), std::move(info)),
      _lootboxID(std::move(lootboxID)),
      _clickTutorialID(std::move(clickTutorialID)),
      _registry(container.Resolve<ITaskObjectsRegistry>()),
      _messagingService(container.Resolve<IMessagingService>()),
      _hand(container.Resolve<ITutorialProvider>()),
      _saves(container.Resolve<LootboxSpawnerSaveHandler>()),
      _lootboxes(container.Resolve<ILootboxService>()) {}

// A box collected before the task came up can't be opened again, so the save decides.
bool LootboxTask::CanAutoComplete() { return _saves.IsCollected(_lootboxID); }

void LootboxTask::Initialize() {
    _heard.Hear<LootboxWorldUIShowMessage>(_messagingService, Bind(this, [this] { _hand.Show(_clickTutorialID); }));
    _heard.Hear<LootboxWorldUIHideMessage>(_messagingService, Bind(this, [this] { _hand.Hide(); }));
    _heard.Add(_lootboxes.OnWorldLootboxOpen,
               Bind(this, [this](const std::string& lootboxID, const LootboxData&, const LootboxDrop&) {
                   // The closing of the window is listened for only after the right box has
                   // opened. Closing the window of another box before that doesn't end the task.
                   if (lootboxID != _lootboxID) return;
                   _heard.Hear<LootboxWindowClosedMessage>(_messagingService, Bind(this, [this] { Complete(false); }));
               }));
}

void LootboxTask::Dispose() {
    _heard.Clear();
    // The message that hides the hand is no longer heard by now, so it is hidden directly.
    _hand.Hide();
}

void LootboxTask::Hint(TaskHintType type) { RequestHint(type, _registry.TryGetObject<LootboxTaskObject>(_lootboxID)); }

Ptr<ITask> LootboxTaskData::CreateTask(Container& container) const {
    return New<LootboxTask>(Id(), Info(), _lootboxSaveID, _clickTutorialID, container);
}

}  // namespace game

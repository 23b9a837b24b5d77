/*
 * Brings messages about breakable things onto a canvas. The controller hears them from the
 * messaging service and passes them to the model's events, which the two views listen to: one
 * hangs health bars on the canvas, the other hands out messages about the needed tool level. That
 * second view keeps a fixed set of messages and a queue of the free ones; a message leaves the
 * queue when shown and returns through OnFree.
 */
#include "game/ui/lootables/LootableCanvasController.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/loot/LootableEvents.h"
#include "game/loot/LootableHealthBar.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/lootables/LevelFailMessage.h"

namespace game {

DEFINE_REFLECTION(LootableCanvasController, ControllerBase, _canvas)
DEFINE_REFLECTION(HealthBarsLootablesCanvasView, NoBase, AS(_canvasRT, "CanvasRect"))
DEFINE_REFLECTION(LevelFailLootableCanvasView, NoBase, AS(_canvasRT, "CanvasRect"), AS(_levelFailMessages, "Messages"))
REGISTER_TYPE(LootableCanvasController);
REGISTER_TYPE(HealthBarsLootablesCanvasView);
REGISTER_TYPE(LevelFailLootableCanvasView);

void LootableCanvasController::OnControllerEnable() {
    using Self = LootableCanvasController;
    subscriptions.Hear<LootableFailedHitMessage>(*_messagingService, Bind<&Self::HandleFailedHit>(this));
    subscriptions.Hear<LootableHealthBarSetMessage>(*_messagingService, Bind<&Self::HandleHealthBar>(this));
}
void LootableCanvasController::HandleFailedHit(const LootableFailedHitMessage& message) {
    // The canvas is switched on before the model speaks, and nothing in this class switches it off
    // again.
    _canvas->SetActive(true);
    model.OnLevelFailed(message.RequiredLevel, message.AnchorPoint);
}
void LootableCanvasController::HandleHealthBar(const LootableHealthBarSetMessage& message) {
    _canvas->SetActive(true);
    model.OnLootableSet(message.AnchorPoint, message.HealthBar);
}

// Health

void HealthBarsLootablesCanvasView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnLootableSet, Bind<&HealthBarsLootablesCanvasView::Place>(this));
}
void HealthBarsLootablesCanvasView::Place(Vector3 point, Ref<LootableHealthBar> bar) {
    bar->Owner().SetParent(Ref<SceneObject>(_canvasRT->Owner()), KeepWorld::No);
    // The bar comes from another parent, so its scale is set back to one under the canvas before
    // it is anchored.
    bar->Owner().Transform().SetLocalScale(Vector3::One);
    bar->SetAnchor(point, _canvasRT);
}

// Levels

void LevelFailLootableCanvasView::OnInitializing() {
    for (const Ref<LevelFailMessage>& message : _levelFailMessages) {
        message->OnFree.Add(Bind<&LevelFailLootableCanvasView::TakeBack>(this));
        // None has been shown yet, so switching them off doesn't raise OnFree, and the line below
        // puts each into the queue exactly once.
        message->Owner().SetActive(false);
        _messagesQueue.push_back(message);
    }
}
void LevelFailLootableCanvasView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnLevelFailed, Bind<&LevelFailLootableCanvasView::HandleLevelFailed>(this));
}

void LevelFailLootableCanvasView::HandleLevelFailed(int level, Ref<Transform> point) {
    if (!point) return;
    for (const Ref<LevelFailMessage>& message : _levelFailMessages) {
        // Free messages have no anchor and are passed over. A message that already fades still
        // matches, so the same thing doesn't get a second one beside it.
        if (message->AnchorPoint() && message->AnchorPoint() == point) return message->Extend();
    }
    if (_messagesQueue.empty()) return;
    const Ref<LevelFailMessage> message = _messagesQueue.front();
    _messagesQueue.pop_front();
    const ToolLevelContainer& tools = GameConfig::Instance->Tool->ToolLevelContainer;
    Ptr<ToolData> tool = tools.TryGetToolBy(level);
    // A level without a tool or icon of its own borrows the last tool's data. Just the icon is
    // borrowed: the text still names the level that was asked for.
    if (!tool || !tool->Icon) tool = tools.GetLastLevelData();
    // It must be active before Show, since its way back to the queue is OnDisable, which comes
    // when an active object is switched off.
    message->Owner().SetActive(true);
    message->Show(level, tool ? tool->Icon : nullptr, point, _canvasRT);
}

void LevelFailLootableCanvasView::TakeBack(Ref<LevelFailMessage> message) { _messagesQueue.push_back(message); }

}  // namespace game

#pragma once

#include "game/core/BaseController.h"

namespace game {

class LevelFailMessage;
class LootableHealthBar;
struct LootableFailedHitMessage;
struct LootableHealthBarSetMessage;

class LootableCanvasModel final : public BaseModel {
public:
    Event<Vector3, Ref<LootableHealthBar>> OnLootableSet;
    Event<int, Ref<Transform>> OnLevelFailed;  // the level that it takes, and over what
};

class LootableCanvasView : public Initiable<LootableCanvasModel> {};

/// Lies over the scene and shows what things to break have to say: how much is left of them, and why they don't break.
class LootableCanvasController final : public BaseController<LootableCanvasModel, LootableCanvasView> {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

private:
    void OnControllerEnable() override;
    void HandleFailedHit(const LootableFailedHitMessage& message);
    void HandleHealthBar(const LootableHealthBarSetMessage& message);

    Ref<SceneObject> _canvas;
    IMessagingService* _messagingService = nullptr;

public:
    DECLARE_REFLECTION(LootableCanvasController, ControllerBase)
};

class HealthBarsLootablesCanvasView final : public LootableCanvasView {
public:
    void OnSubscribeEvents() override;

private:
    void Place(Vector3 point, Ref<LootableHealthBar> bar);

    Ref<RectTransform> _canvasRT;

public:
    DECLARE_REFLECTION(HealthBarsLootablesCanvasView)
};

/// One message for each thing, and no more than designers placed. While all are busy, nothing is shown.
class LevelFailLootableCanvasView final : public LootableCanvasView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;

private:
    void HandleLevelFailed(int level, Ref<Transform> point);
    void TakeBack(Ref<LevelFailMessage> message);

    Ref<RectTransform> _canvasRT;
    std::vector<Ref<LevelFailMessage>> _levelFailMessages;
    std::deque<Ref<LevelFailMessage>> _messagesQueue;  // the free ones

public:
    DECLARE_REFLECTION(LevelFailLootableCanvasView)
};

}  // namespace game

#pragma once

#include "game/lootbox/LootboxType.h"

namespace game {

/// A chest that stands in the world. Who comes near sees what opening it costs.
class Lootbox final : public Component {
public:
    void Construct(IMessagingService& messages, Optional<HapticController> haptics);

    LootboxType Type() const { return _lootboxType; }
    void SetFree() { _isFree = true; }
    /// Some wait for a task.
    bool CanBeOpened() const;
    /// Over it hangs what tells of it.
    const Ref<Transform>& Head() const { return _head; }
    /// It was paid for. The chest opens once.
    Event<LootboxOpenContext> OnOpened;
    /// From then until its lid is up.
    static constexpr float SecondsToOpen = 0.6f;

    void OnWake() override;
    DECLARE_REFLECTION(Lootbox)

private:
    void ShowInterface();
    void HideInterface();
    void Open(LootboxOpenContext context);
    Task<> Leave();

    LootboxType _lootboxType = LootboxType::Common;
    int _gemPrice = 0;
    Ref<PlayerInteractionTrigger> _interactionTrigger;
    Ref<Transform> _head;
    Ref<Animator> _animator;
    Ref<SceneObject> _idle;   // its light, until it is opened
    Ref<SceneObject> _burst;  // what happens then

    IMessagingService* _messages = nullptr;
    Ref<HapticController> _haptics;
    bool _isFree = false;
    bool _isOpen = false;
};

}  // namespace game

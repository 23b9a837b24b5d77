#pragma once

#include "game/lootbox/LootboxDrop.h"

namespace game {

class IInventoryItemViewFactory;
class InventoryItemView;
class ResourceRewardView;
struct LootboxWindowOpenMessage;

/// Shows what was in a chest: it bursts open, and one thing after the other jumps out. A tap shows all at once.
class LootboxWindow final : public Component {
public:
    struct Services : Dependencies {
        Ref<IInventoryItemViewFactory> Items;
        Ref<IMessagingService> Messages;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = std::move(services); }

    void Show(const LootboxWindowOpenMessage& message);
    void Close();

    void OnWake() override;
    DECLARE_REFLECTION(LootboxWindow)

private:
    Task<> Reveal(LootboxDrop drop, float after);
    /// Each in its place in the row, unseen.
    std::vector<Ref<Transform>> Prepare(const LootboxDrop& drop);
    void JumpOut(const Ref<Transform>& thing);

    Services _services;
    bool _isSkipped = false;
    std::vector<Ref<InventoryItemView>> _cells;

    Ref<Animator> _animator;
    Ref<Label> _header;
    std::vector<Ref<Graphic>> _tinted;         // in the colour of its kind
    std::vector<Ref<SceneObject>> _splendour;  // each better kind has one more
    Ref<SceneObject> _things;
    Ptr<SceneObject> _slotTemplate;  // its child is what jumps
    Ptr<ResourceRewardView> _resourceTemplate;
    Ref<SceneObject> _flash;
    Ptr<AudioClip> _openSound;
    Ref<BaseButton> _skipButton;
    Ref<BaseButton> _closeButton;
};

}  // namespace game

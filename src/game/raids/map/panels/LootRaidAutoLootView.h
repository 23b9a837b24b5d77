#pragma once

#include "game/ui/toolkit/informer/UIInformerMessageType.h"

namespace game {

class CostButton;
class ILootRaidService;
class IRaidLootExtractionService;
class ITutorialRegistry;
class LootRaidInfo;
class TutorialPointerTarget;

/// Sends the ship to a raid on its own, once she has won that often enough: for a higher price all of its loot comes
/// home, and she chooses what fits the trunk.
class LootRaidAutoLootView final : public Component {
public:
    struct Services : Dependencies {
        Ref<ILootRaidService> Hauls;
        Ref<IRaidLootExtractionService> Extraction;
        Ref<IResourcesService> Resources;
        Ref<IMessagingService> Messages;
        Ref<ITutorialRegistry> Tutorials;
    };
    void Construct(Services services) { _services = std::move(services); }

    void Show(const Ptr<LootRaidInfo>& raid);

    void OnWake() override;
    DECLARE_REFLECTION(LootRaidAutoLootView)

private:
    int Required() const;
    int Completed() const;
    bool IsUnlocked() const { return Completed() >= Required(); }
    void Refresh();
    /// While she can send the ship there, a quest's hand may point at the button.
    void SetLessonTarget(bool isWanted);
    UIInformerMessageType ResolveInactiveClickMessage() const;
    Task<> ApplyAutoLootRewards();

    Ref<SceneObject> _panel;  // makes room for the trunk
    Ref<CostButton> _autoLootButton;
    Ref<Label> _progressText;
    Ref<Image> _progressFillImage;
    Ref<Label> _unlockHintText;
    Color _highlightColor{1, 235 / 255.f, 4 / 255.f, 1};

    Services _services;
    Ptr<LootRaidInfo> _raid;
    Ref<TutorialPointerTarget> _lessonTarget;
};

}  // namespace game

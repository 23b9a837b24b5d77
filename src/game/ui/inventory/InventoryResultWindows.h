#pragma once

#include "game/economy/payment/PaymentPrefab.h"
#include "game/inventory/IInventoryUpgradesService.h"

// What has become of her things, each over the window in which it happened.

namespace game {

class IInventoryItemViewFactory;
class IPaymentPrefabCreatorService;
class InventoryCatalogue;
class InventoryItemView;
class UISpawnItemAnimationWrapper;

class InventoryResultWindow : public Component {
public:
    void Construct(IInventoryItemViewFactory& itemViewFactory, InventoryCatalogue& catalogue,
                   Optional<SoundHandler> sounds);
    void Hide();
    bool IsShowing() const { return _isShowing; }
    /// For lessons, which point at it.
    const Ref<BaseButton>& CloseButton() const { return _closeButton; }

    void OnWake() override;

    DECLARE_REFLECTION(InventoryResultWindow)

protected:
    void Open();
    /// The player has seen it.
    virtual void OnCloseClick() = 0;

    IInventoryItemViewFactory* itemViewFactory = nullptr;
    InventoryCatalogue* catalogue = nullptr;

private:
    Ref<SceneObject> _content;
    Ref<BaseButton> _closeButton;
    Ptr<AudioClip> _openSound;
    Ref<SoundHandler> _sounds;
    bool _isShowing = false;
};

/// A thing whose place was improved, from which level to which.
class InventoryUpgradeResultItemSection final : public Component {
public:
    void Initialize(const InventoryUpgradeItemResult& result, IInventoryItemViewFactory& itemViewFactory);

private:
    Ref<SceneObject> _itemViewParent;
    Ref<Label> _nameText;
    Ref<Label> _previousLevelText;
    Ref<Label> _currentLevelText;
    Ref<InventoryItemView> _itemView;
    DECLARE_REFLECTION(InventoryUpgradeResultItemSection)
};

/// Everything that many steps at once have improved, and what they cost.
class InventoryUpgradeResultWindow final : public InventoryResultWindow {
public:
    void Construct(Container& container, IPaymentPrefabCreatorService& prices);
    /// Nothing happens without a change.
    void Show(const InventoryUpgradeOperationResult& result);

protected:
    void OnCloseClick() override { Hide(); }

private:
    Ref<SceneObject> _sectionsRoot;
    Ptr<InventoryUpgradeResultItemSection> _sectionTemplate;
    Ref<SceneObject> _totalSpent;
    Ptr<ResourcePaymentPrefab> _priceTemplate;

    Container* _container = nullptr;
    IPaymentPrefabCreatorService* _prices = nullptr;
    std::vector<Ref<InventoryUpgradeResultItemSection>> _sections;
    DECLARE_REFLECTION(InventoryUpgradeResultWindow, InventoryResultWindow)
};

/// The best moment of the day: light, and the thing that has come out.
class InventoryMergeResultWindow final : public InventoryResultWindow {
public:
    void Construct(IInventoryUpgradesService& upgrades) { _upgrades = &upgrades; }
    void Show(const Ref<IInventoryItem>& resultItem);

protected:
    void OnCloseClick() override;

private:
    void CountPower(const IInventoryItem& item);

    Ref<SceneObject> _itemViewParent;
    Ref<Label> _itemName;
    Ref<Label> _previousPowerText;
    Ref<Label> _nextPowerText;
    std::vector<Ref<Graphic>> _rarityColored;
    Ref<InterfaceParticles> _light;

    IInventoryUpgradesService* _upgrades = nullptr;
    Ref<InventoryItemView> _itemView;
    Tween _counting;
    DECLARE_REFLECTION(InventoryMergeResultWindow, InventoryResultWindow)
};

/// Everything that came out of many merges pops up, piece by piece.
class InventoryAutoMergeResultWindow final : public InventoryResultWindow {
public:
    void Construct(IMessagingService& messages) { _messages = &messages; }
    void Show(const InventoryItems& resultItems);

protected:
    void OnCloseClick() override;

private:
    Task<> Create(InventoryItems items, int visit);

    Ref<SceneObject> _itemsLayout;
    Ptr<UISpawnItemAnimationWrapper> _wrapperTemplate;
    float _delayBetweenItemsSpawn = 0.03f;

    IMessagingService* _messages = nullptr;
    int _visits = 0;
    DECLARE_REFLECTION(InventoryAutoMergeResultWindow, InventoryResultWindow)
};

}  // namespace game

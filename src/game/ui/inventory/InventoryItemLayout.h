#pragma once

#include "game/economy/payment/IPaymentPrefabCreatorService.h"
#include "game/inventory/InventoryItem.h"

// The parts of the window that shows one thing in full. Each is drawn by the window, and asks for what it needs.

namespace game {

class IInventoryService;
class IInventoryUpgradesService;
class InventoryCatalogue;
class InventoryItemBonusView;
class UpgradeStatDeltaRow;

class InventoryItemLayout : public Component {
public:
    /// `isAppearing`: the window has just opened. Otherwise the place was improved meanwhile.
    virtual void Redraw(const Ref<IInventoryItem>& item, bool isAppearing) = 0;
};

/// What it is called and what is said of it, typed as she reads, in the colour of its rarity.
class InventoryItemInfoLayout final : public InventoryItemLayout {
public:
    void Construct(InventoryCatalogue& catalogue) { _catalogue = &catalogue; }
    void Redraw(const Ref<IInventoryItem>& item, bool isAppearing) override;

private:
    Ref<Label> _nameText;
    Ref<Label> _infoText;
    Ref<Label> _rarityText;
    std::vector<Ref<Graphic>> _rarityColored;
    float _typingTime = 0.4f;

    InventoryCatalogue* _catalogue = nullptr;
    DECLARE_REFLECTION(InventoryItemInfoLayout)
};

/// What it gives: its own numbers, now and with the next step of its place, what never changes, and the bonuses of its
/// kind, those of higher rarities locked.
class InventoryItemStatsLayout final : public InventoryItemLayout {
public:
    struct Services : Dependencies {
        Container& Scene;
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        InventoryCatalogue& Catalogue;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }
    void Redraw(const Ref<IInventoryItem>& item, bool isAppearing) override;

private:
    void DrawMainStats(const IInventoryItem& item, bool isAppearing);
    void DrawConstantStats(const IInventoryItem& item);
    void DrawBonuses(const IInventoryItem& item);
    /// One row after the other.
    void BringIn();

    Ref<SceneObject> _mainStats;
    Ptr<UpgradeStatDeltaRow> _mainStatTemplate;
    Ref<SceneObject> _constantStats;
    Ref<SceneObject> _rarityStats;
    Ptr<InventoryItemBonusView> _bonusTemplate;

    std::optional<Services> _services;
    std::vector<Ref<UpgradeStatDeltaRow>> _mainRows;
    std::vector<Ref<InventoryItemBonusView>> _constantRows;
    std::vector<Ref<InventoryItemBonusView>> _bonusRows;
    std::vector<Tween> _arrivals;
    DECLARE_REFLECTION(InventoryItemStatsLayout)
};

/// Puts it on or takes it off, which also closes the window, so that the flight is seen.
class InventoryItemEquipButtonsLayout final : public InventoryItemLayout {
public:
    void Construct(IInventoryService& inventory) { _inventory = &inventory; }
    void Redraw(const Ref<IInventoryItem>& item, bool isAppearing) override;
    void OnWake() override;

private:
    /// To tap on it once more comes too late.
    void Press(void (IInventoryService::*deed)(const Ref<IInventoryItem>&));

    Ref<BaseButton> _equipButton;
    Ref<BaseButton> _unequipButton;

    IInventoryService* _inventory = nullptr;
    Ref<IInventoryItem> _item;
    DECLARE_REFLECTION(InventoryItemEquipButtonsLayout)
};

/// Improves the place in which it is worn: one step, or as many as she can pay for.
class InventoryItemUpgradeLayout final : public InventoryItemLayout {
public:
    struct Services : Dependencies {
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        IPaymentPrefabCreatorService& Prices;
        IResourcesService& Resources;
        IMessagingService& Messages;
        Optional<UIInformer> Informer;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }
    void Redraw(const Ref<IInventoryItem>& item, bool isAppearing) override;
    void OnWake() override;

private:
    using Deed = Delegate<void(const Ref<IInventoryItem>&)>;
    void Press(const Ref<BaseButton>& button, const Deed& deed);
    void ShowPrice(const Ref<SceneObject>& place, const PayList& price);
    /// And asks offers for it. They call `retry` if she takes one.
    void TellWhatIsMissing(Callback retry);

    Ref<Label> _levelText;
    Ref<SceneObject> _upgrades;  // all that only concerns a place that can still be improved
    Ref<BaseButton> _upgradeButton;
    Ref<BaseButton> _maxUpgradeButton;
    Ref<SceneObject> _price;     // of one step
    Ref<SceneObject> _maxPrice;  // of all
    Ptr<ResourcePaymentPrefab> _priceTemplate;
    Color _activeColor = Color::White;  // of the button, while she can pay
    Color _inactiveColor = Color::White;

    std::optional<Services> _services;
    Ref<IInventoryItem> _item;
    Tween _refusal;
    DECLARE_REFLECTION(InventoryItemUpgradeLayout)
};

/// A bonus, with what it is worth.
class InventoryItemBonusView final : public Component {
public:
    void Show(const Ptr<Sprite>& icon, std::string_view name, std::string_view value);
    /// It comes with this rarity, and isn't there yet.
    void SetRarity(const Color& color, bool isLocked);

private:
    Ref<Image> _icon;
    Ref<Label> _nameText;
    Ref<Label> _valueText;
    Ref<Graphic> _rarityMark;
    Ref<SceneObject> _lock;
    Ref<CanvasGroup> _content;
    DECLARE_REFLECTION(InventoryItemBonusView)
};

}  // namespace game

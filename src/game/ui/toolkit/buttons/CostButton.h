#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformerMessageType.h"

namespace game {

class IBigNumberFormatter;
class IRadiusToWorldMotionPlayer;
class IShopTabService;

/// A button with a price in a resource. It can be pressed while the player has enough of it; a press pays, lets the
/// icons fly to the button, and tells who sells. A tap in vain says what is missing.
///
///     _upgrade->OnSuccessBuy.Add(Bind<&Workshop::Upgrade>(this));
///     _upgrade->SetPrice({.Data = panels, .Capacity = 3});
class CostButton : public BaseButton {
public:
    struct Services : Dependencies {
        IResourcesService& Resources;
        IMessagingService& Messages;
        IRadiusToWorldMotionPlayer& Flights;
        Ref<::game::UIInformer> Informer;
        Optional<IBigNumberFormatter> Formatter;
    };
    void Construct(Services services);

    Event<> OnSuccessBuy;
    /// With listeners these are told what is missing, instead of the informer.
    Event<const Ptr<ResourceData>&> OnInsufficientResource;

    void SetPrice(const ResourceCapacity& price);
    const ResourceCapacity& Price() const { return _price; }
    bool CheckIsResourceEnough() const;

    /// Something besides the price that must hold. Ask RefreshInteractable whenever it may have changed.
    struct Condition {
        Delegate<bool()> Holds;
        Delegate<UIInformerMessageType()> Error = {};  // for every tap in vain; none: the button's own
        Delegate<std::string()> ErrorContext = {};
    };
    void SetExternalInteractableCondition(Condition condition);
    void ClearExternalInteractableCondition() { SetExternalInteractableCondition({}); }
    virtual void RefreshInteractable();

    void OnDestroy() override { OnUnsubscribe(); }

    DECLARE_REFLECTION(CostButton, BaseButton)

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void NonInteractableAction() override;
    virtual bool CanBuy() const;

    std::optional<Services> _services;

private:
    void FollowStock();
    void ShowPrice();
    void Follow(const ResourceValueUpdatedMessage& message);
    void Buy();
    bool IsConditionMet() const { return !_condition.Holds || _condition.Holds(); }
    void TellCondition();

    ResourceCapacity _price;
    Condition _condition;

    Ref<Image> _resourceImage;
    Ref<Label> _priceText;
    Color _enoughTextColor = Color::White;
    Color _notEnoughTextColor{1, 0.47f, 0.47f, 1};
    std::vector<Ref<GraphicEffect>> _grayEffects;  // switched on while the player has too little
    Optional<Image> _swapIconImage;                // shows one of the two, if set
    Ptr<Sprite> _enoughSprite;
    Ptr<Sprite> _notEnoughSprite;
    bool _isShowError = true;  // otherwise an offer is proposed
    UIInformerMessageType _errorMessageType = UIInformerMessageType::NoResources;
    bool _isStockShown = false;  // "7/13" instead of "13"
    bool _isPaidLater = false;   // who sells takes the price, as soon as the player has what it is for
};

/// Upgrades a card, if there is one to upgrade. What is missing can be had in the shop, which a tap in vain opens.
class UpgradeCardButton final : public CostButton {
public:
    void Construct(UISMController& screens, Optional<IShopTabService> shop) {
        _screens = &screens;
        _shop = shop;
    }
    void SetIsCanUpgrade(bool isCanUpgrade);

    REFLECT_DERIVED(UpgradeCardButton, CostButton)

protected:
    void NonInteractableAction() override;
    bool CanBuy() const override { return _isCanUpgrade && CheckIsResourceEnough(); }

private:
    bool _isCanUpgrade = false;
    UISMController* _screens = nullptr;
    Ref<IShopTabService> _shop;
};

}  // namespace game

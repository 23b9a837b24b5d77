#pragma once

#include "game/economy/payment/PayData.h"

// Widgets that show one entry of a price. PaymentPrefabCreatorService copies and fills in the templates that a screen
// names: UI/Toolkit/ResourcePrice and GemPrice, or its own.

namespace game {

class IBigNumberFormatter;
class IPaymentService;

class IPaymentPrefab {
public:
    virtual ~IPaymentPrefab() = default;
    /// What its screen places, and destroys when the price is gone.
    virtual SceneObject& Widget() const = 0;
    /// The class whose creator unit makes copies of this one.
    virtual const std::type_info& IdentificationType() const = 0;
    /// Shows whether the player can afford it now. Widgets don't follow the counts by themselves.
    virtual void Refresh() = 0;
};

/// Knows its entry of the price, and whether the player can pay it.
class BasePaymentPrefab : public Component, public IPaymentPrefab {
public:
    SceneObject& Widget() const final { return Owner(); }
    void Bind(Ptr<IPayData> payData, IPaymentService& paymentService);
    /// No before it was bound.
    bool CanAfford() const;

private:
    Ptr<IPayData> _payData;
    IPaymentService* _paymentService = nullptr;
};

class GemPaymentPrefab : public BasePaymentPrefab {
public:
    const std::type_info& IdentificationType() const override { return typeid(GemPaymentPrefab); }
    virtual void Initialize(const BaseGemPayData& data) = 0;
};

class ResourcePaymentPrefab : public BasePaymentPrefab {
public:
    const std::type_info& IdentificationType() const override { return typeid(ResourcePaymentPrefab); }
    virtual void Initialize(const ResourceData& resource, int requiredAmount, int currentAmount) = 0;
    /// For those that write large numbers short. Set before Initialize.
    IBigNumberFormatter* BigNumberFormatter = nullptr;
};

/// An amount in one colour or another.
class ClassicGemPaymentPrefab final : public GemPaymentPrefab {
public:
    void Initialize(const BaseGemPayData& data) override;
    void Refresh() override;

private:
    Ref<Label> _countLabel;
    Color _affordableColor{0, 1, 0, 1};
    Color _unaffordableColor{1, 0, 0, 1};

    DECLARE_REFLECTION(ClassicGemPaymentPrefab)
};

/// The same beside the resource's icon.
class ClassicResourcePaymentPrefab final : public ResourcePaymentPrefab {
public:
    void Initialize(const ResourceData& resource, int requiredAmount, int currentAmount) override;
    void Refresh() override;

private:
    Ref<Image> _icon;
    Ref<Label> _countLabel;
    Color _affordableColor{0, 1, 0, 1};
    Color _unaffordableColor{1, 0, 0, 1};

    DECLARE_REFLECTION(ClassicResourcePaymentPrefab)
};

}  // namespace game

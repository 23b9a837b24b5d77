#pragma once

#include "game/progression/choices/ChoiceOption.h"

namespace game {

class ChoicePanel;

/// A choice as designers describe it: the screen, and its cards in order.
class ChoiceScenarioAsset final : public Asset {
public:
    /// The name of its file. Stands in saves.
    std::string Id() const { return Key().substr(Key().rfind('/') + 1); }
    /// With the place in the list, from 0.
    std::string OptionId(size_t index) const { return Id() + "_" + std::to_string(index); }
    /// -1 for an id without a place.
    static int IndexOf(std::string_view optionId);

    Ptr<ChoicePanel> Panel;  // template
    std::vector<ChoiceOptionAsset> Options;
    DECLARE_REFLECTION(ChoiceScenarioAsset)
};

/// A choice that is being made, between its screen and whoever asked for it.
class IChoiceScenario : public Object {
public:
    Event<> OnClosed;  // it was made: the screen goes
    Event<const std::string&> OnOptionSelected;
    Event<const std::string&> OnOptionPreviewed;
    Event<const std::string&> OnSelectionConfirmed;

    virtual ChoiceContext& Context() const = 0;
    virtual const ChoiceScenarioAsset& Asset() const = 0;
    virtual void SelectOption(const std::string& optionId) = 0;
    virtual void PreviewOption(const std::string& optionId) = 0;
    /// False: it can't be had, and the choice goes on.
    virtual Task<bool> ConfirmSelectionAsync() = 0;
    /// The next payment is left out, whatever comes of the attempt.
    virtual void SetPaymentBypassOnce(bool bypassPayment) = 0;
    virtual bool IsNextPaymentBypassed() const = 0;
};

class ChoiceScenario final : public IChoiceScenario {
public:
    ChoiceScenario(Ptr<ChoiceScenarioAsset> asset, Ptr<ChoiceContext> context, Container& container)
        : _asset(std::move(asset)), _context(std::move(context)), _container(container) {}

    ChoiceContext& Context() const override { return *_context; }
    const ChoiceScenarioAsset& Asset() const override { return *_asset; }
    void SelectOption(const std::string& optionId) override;
    void PreviewOption(const std::string& optionId) override;
    Task<bool> ConfirmSelectionAsync() override;
    void SetPaymentBypassOnce(bool bypassPayment) override { _bypassPaymentOnce = bypassPayment; }
    bool IsNextPaymentBypassed() const override { return _bypassPaymentOnce; }
    /// None for an unknown id.
    const ChoiceOptionAsset* GetOption(const std::string& optionId) const;

private:
    Ptr<ChoiceScenarioAsset> _asset;
    Ptr<ChoiceContext> _context;
    Container& _container;
    std::string _currentSelectedId;
    bool _bypassPaymentOnce = false;
};

}  // namespace game

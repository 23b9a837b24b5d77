#pragma once

#include "game/economy/resources/ResourceData.h"

// What designers put an option together from.

namespace game {

class ChoiceCard;

/// What a choice is about. Each kind of choice brings its own.
class ChoiceContext : public Object {};

struct ChoiceOutcome {
    bool Success = true;
    std::string Error = {};
    static ChoiceOutcome Fail(std::string error) { return {false, std::move(error)}; }
};

/// Tested when the option is confirmed.
class ChoiceCondition : public Object {
public:
    virtual bool IsSatisfied(const ChoiceContext& context) const = 0;
    REFLECT(ChoiceCondition)
};

class ChoicePayment : public Object {
public:
    virtual Task<ChoiceOutcome> TryPayAsync(Container& container) const = 0;
    /// What was paid for couldn't be had.
    virtual void GiveBack(Container& container) const = 0;
    /// A video: such cards stand out.
    virtual bool RequiresAd() const { return false; }
    REFLECT(ChoicePayment)
};

/// What the option does when it is paid. Turrets and perks have none: whoever offers them does what was chosen.
class ChoiceAction : public Object {
public:
    virtual Task<> ExecuteAsync(Ref<ChoiceContext> context) const = 0;
    REFLECT(ChoiceAction)
};

class AlwaysTrueCondition final : public ChoiceCondition {
public:
    bool IsSatisfied(const ChoiceContext&) const override { return true; }
    REFLECT_DERIVED(AlwaysTrueCondition, ChoiceCondition)
};

class ResourcePayment final : public ChoicePayment {
public:
    Task<ChoiceOutcome> TryPayAsync(Container& container) const override;
    void GiveBack(Container& container) const override;
    DECLARE_REFLECTION(ResourcePayment, ChoicePayment)

private:
    std::vector<ResourceCapacity> _cost;
};

enum class RewardedAdPlacement { PlayerPerk = 0, Turret = 1 };
REFLECT_ENUM(RewardedAdPlacement, PlayerPerk, Turret)

class RewardedAdPayment final : public ChoicePayment {
public:
    Task<ChoiceOutcome> TryPayAsync(Container& container) const override;
    /// The next attempt is free.
    void GiveBack(Container&) const override { _isWatched = true; }
    bool RequiresAd() const override { return true; }
    DECLARE_REFLECTION(RewardedAdPayment, ChoicePayment)

private:
    RewardedAdPlacement _placement = RewardedAdPlacement::PlayerPerk;
    mutable bool _isWatched = false;  // and not paid out yet: there is one player
};

/// One card of a choice.
struct ChoiceOptionAsset {
    Ptr<ChoiceCard> Card;  // template
    std::vector<Ptr<ChoiceCondition>> Conditions;
    Ptr<ChoicePayment> Payment;  // none: free
    Ptr<ChoiceAction> Action;    // none: whoever asked does what is to be done
    bool SaveChoice = true;      // else only that something was chosen
    DECLARE_REFLECTION(ChoiceOptionAsset)

    bool RequiresAd() const { return Payment && Payment->RequiresAd(); }
    bool IsAvailable(const ChoiceContext& context) const;
    /// Tests, pays and acts. What was paid comes back when the action fails.
    static Task<ChoiceOutcome> ExecuteAsync(ChoiceOptionAsset option, Ptr<ChoiceContext> context, bool bypassPayment,
                                            Container& container);
};

}  // namespace game

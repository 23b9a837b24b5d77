#pragma once

namespace game {

class AdsButton;
class GemsPayButton;

/// Offers her to get up: for a video, for gems, or for nothing.
class ReviveLoseView final : public Component {
public:
    Event<> OnRevive;
    Event<> OnNoThanks;

    /// Videos are shown for `placement`, but only once in each raid.
    void Offer(const std::string& placement, bool isVideoLeft, int gems);
    /// There is nothing to think about: no price, and no way but up.
    void OfferForFree();
    /// Nothing on it can be pressed any more.
    void Hide();

    void OnWake() override;
    void OnUpdate() override;
    DECLARE_REFLECTION(ReviveLoseView)

private:
    void Show(bool isFree);

    Ref<AdsButton> _adsButton;
    Ref<Label> _adsLabel;
    Ref<GemsPayButton> _gemsButton;
    Ref<BaseButton> _freeReviveButton;
    Ref<BaseButton> _noThanksButton;
};

/// Asks again before she gives up. The other window stays open: it is the way back.
class ConfirmResetView final : public Component {
public:
    Event<> OnConfirm;

    void Show();
    void Hide();

    void OnWake() override;
    DECLARE_REFLECTION(ConfirmResetView)

private:
    Ref<BaseButton> _confirmButton;
};

/// What now? Asks her after each fall in a raid. Getting up costs more each time. A kind of raid says what her answer
/// means there, and hears it once.
class LoseUIController : public Component {
public:
    void OnWake() override;
    DECLARE_REFLECTION(LoseUIController)

protected:
    virtual std::string AdsPlacement() const = 0;
    virtual bool IsRevivalFree() const { return false; }
    /// In this raid.
    virtual int RevivalCount() const { return _revivalCount; }
    virtual void Ask();
    virtual void Revive() = 0;
    virtual void GiveUp() = 0;
    /// Without an answer. What is pressed now counts no more.
    void Close();

private:
    void Answer(bool isRevived);

    Ref<ReviveLoseView> _reviveView;
    Ref<ConfirmResetView> _confirmView;
    Subscriptions _subscriptions;
    int _revivalCount = 0;
    bool _isAsking = false;
};

class LootRaidLoseUIController final : public LoseUIController {
public:
    void Construct(Ref<IMessagingService> messages) { _messages = std::move(messages); }
    REFLECT_DERIVED(LootRaidLoseUIController, LoseUIController)

protected:
    std::string AdsPlacement() const override { return "rew_loot_raid_revive"; }
    void Revive() override;
    void GiveUp() override;

private:
    Ref<IMessagingService> _messages;
};

}  // namespace game

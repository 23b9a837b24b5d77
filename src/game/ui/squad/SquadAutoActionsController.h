#pragma once

namespace game {

class RedDot;
class ResourcePaymentPrefab;

/// Calls with whatever may change what can be done automatically.
void FollowAutoActions(Subscriptions& followed, SquadService& squad, IMessagingService& messages,
                       const Delegate<void()>& refresh);

/// Two buttons that do in one press what the player would do by hand: take the strongest along, and improve the squad.
/// They can be pressed, and have a dot, while there is something to do. What the second one costs stands on it.
class SquadAutoActionsController final : public Component {
public:
    void Construct(SquadService& squad, IMessagingService& messages);

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _followed.Clear(); }

private:
    void RefreshButtons();
    void ShowPrice();

    Ref<BaseButton> _autoEquipButton;
    Ref<BaseButton> _autoUpgradeButton;
    Ref<RedDot> _autoEquipDot;
    Ref<RedDot> _autoUpgradeDot;
    Ref<ResourcePaymentPrefab> _autoUpgradePrice;
    SquadService* _squad = nullptr;
    IMessagingService* _messages = nullptr;
    Subscriptions _followed;
    DECLARE_REFLECTION(SquadAutoActionsController)
};

}  // namespace game

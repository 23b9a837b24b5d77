#pragma once

#include "game/raids/loot/LootRaidInfo.h"
#include "game/ui/raids/LootSmartView.h"

namespace game {

class CostButton;

/// A label that changes its colour with what it lies on.
struct TextColorInteractive {
    Ref<Label> Text;
    Color InactiveColor = Color::White;
    Color ActiveColor = Color::White;

    void SetInteractive(bool isInteractive) const { Text->SetColor(isInteractive ? ActiveColor : InactiveColor); }
    DECLARE_REFLECTION(TextColorInteractive)
};

/// A card that offers a loot raid: what it gives and what the flight costs. It is locked until a task is done and she
/// has the power, and stays open from then on.
class RaidLoaderElements final : public Component {
public:
    struct Services : Dependencies {
        Ref<RaidSessionController> Session;
        Ref<UIInformer> Informer;
        Optional<ITaskProvider> Tasks;
        Optional<ITotalPowerProvider> TotalPower;
    };
    void Construct(Services services) { _services = std::move(services); }

    bool IsUnlocked() const { return _isUnlocked; }

    void OnWake() override;
    void OnEnable() override { RefreshLocked(); }
    DECLARE_REFLECTION(RaidLoaderElements)

private:
    bool IsPowerEnough() const;
    bool CanUnlock() const;
    void RefreshLocked();
    void ShowLocked(bool isLocked);
    void Start();

    Ptr<BaseLootRaidInfo> _raidData;
    Ptr<TaskData> _taskToOpen;
    Ref<Label> _raidHeaderText;
    Ref<Label> _needPowerText;
    Ref<CostButton> _costButton;
    LootSmartViewBinder::Views _resourcesCounters;
    Ref<SceneObject> _lockedVisual;
    std::vector<Ref<GraphicEffect>> _inactiveUIEffects;  // while it is locked
    std::vector<TextColorInteractive> _textColorInteractive;
    Ref<BaseButton> _lockedButton;

    Services _services;
    Subscriptions _untilUnlocked;
    bool _isUnlocked = false;
    TimerHandle _start;
};

}  // namespace game

#pragma once

#include "game/ui/hud/ResourceCounter.h"

namespace game {

class IFuelService;

/// Fuel, and below it the time until there is more. It appears with the transport, and not in raids.
class EnergyCounter final : public ResourceCounter {
public:
    void Construct(Optional<IFuelService> fuelService, Optional<ITaskProvider> taskController,
                   Optional<RaidSessionController> raids);

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnStart() override;
    /// 60m 05s, or 45s.
    static std::string TimeText(TimeSpan left);
    DECLARE_REFLECTION(EnergyCounter, ResourceCounter)

private:
    bool MayActivate() const;
    void Unfold(bool isUnfolded, float seconds);

    Ptr<TaskData> _activatedAfterTask;
    Ref<RectTransform> _frame;
    Ref<SceneObject> _timerContent;
    Ref<Label> _timerText;
    float _simpleHeight = 70;
    float _timerHeight = 170;

    Tween _heightTween;
    Subscriptions _subscriptions;
    Ref<IFuelService> _fuelService;
    Ref<ITaskProvider> _taskController;
    Ref<RaidSessionController> _raids;
};

}  // namespace game

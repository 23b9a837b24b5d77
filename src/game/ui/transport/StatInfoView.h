#pragma once

#include "game/home/stations/TransportStats.h"

namespace game {

/// What the transport has of one kind, of all that it can ever have. After a step one bar runs ahead to the new value,
/// and the other follows with the number.
class StatInfoView final : public Component {
public:
    void Construct(ITransportService& transport) { _transport = &transport; }

    void OnEnable() override;
    void OnDisable() override;
    DECLARE_REFLECTION(StatInfoView)

private:
    int Value() const;
    int MaxValue() const;
    float FillOf(int value) const;

    void ShowAtOnce();
    void PlayChange();
    void Settle();
    void ShowNumber(int value);

    Ref<Image> _progressFill;
    Ref<Image> _progressVisualChangeFill;
    Ref<Label> _valueText;
    Ref<Label> _changeText;
    TransportUpgradeCategory _statType = TransportUpgradeCategory::FuelCapacity;
    // "s" for seconds, or nothing
    std::string _valueSuffix;
    std::string _changeSuffix;
    // Seconds
    float _visualChangeFillDuration = 0.25f;
    float _mainFillDelay = 0.08f;
    float _mainFillDuration = 0.35f;
    float _changeHideDelay = 0.1f;

    ITransportService* _transport = nullptr;
    Subscriptions _subscriptions;
    Tween _animation;
    int _settled = 0;  // before the change that is being shown
    int _shown = 0;
};

}  // namespace game

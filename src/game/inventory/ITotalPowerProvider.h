#pragma once

namespace game {

/// How strong the player is: with her equipment, and with her squad.
class ITotalPowerProvider {
public:
    virtual ~ITotalPowerProvider() = default;
    virtual int GetTotalPowerValue() const = 0;
    /// After something that counts has changed.
    virtual void RecalculateTotalPower() = 0;
    /// The same, without telling.
    virtual void SilenceRecalculateTotalPower() = 0;

    engine::Event<int, int> OnValueChanged;  // before, now
};

}  // namespace game

/*
 * Writes the time until the next unit of fuel into a set of labels while the component is enabled.
 * Each timer tick redraws the text from the remaining time it brings, while a change of the
 * timer's visibility redraws it from the full interval.
 */
#include "game/home/stations/IFuelService.h"
#include "game/localization/LocalizationService.h"

namespace game {

/// Beside an offer of fuel: when the next unit comes by itself.
class FuelRegenTimerLabel final : public Component {
public:
    void Construct(IFuelService& fuel) { _fuel = &fuel; }
    void OnEnable() override {
        _ticks.Add(_fuel->OnTimerTick, Bind<&FuelRegenTimerLabel::Render>(this));
        _ticks.Add(_fuel->OnTimerVisibilityChanged, Bind<&FuelRegenTimerLabel::Begin>(this));
        Begin();
    }
    void OnDisable() override { _ticks.Clear(); }

private:
    // No tick has brought a remainder yet, so the whole interval stands in for it: 300 seconds
    // would read as 5m 0s.
    void Begin() { Render(TimeSpan::FromSeconds(_fuel->RegenIntervalSeconds())); }
    void Render(TimeSpan remaining) {
        const int seconds = static_cast<int>(remaining.TotalSeconds());
        // A hidden timer blanks the labels instead of switching them off.
        const std::string text = _fuel->IsTimerVisible() ? Localization::Text("offer.next_fuel", "+1 in {0}m {1}s",
                                                                              seconds / 60, seconds % 60)
                                                         : "";
        for (const Ref<Label>& label : _timerLabels) label->SetText(text);
    }

    std::vector<Ref<Label>> _timerLabels;
    IFuelService* _fuel = nullptr;
    Subscriptions _ticks;
    REFLECT(FuelRegenTimerLabel, _timerLabels)
};
REGISTER_TYPE(FuelRegenTimerLabel);

}  // namespace game

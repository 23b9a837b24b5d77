/*
 * Keeps one whole number in step with a slider and two step buttons. Slider moves, steps and
 * changes of range all run through Choose, which clamps to the smaller of two maxima, redraws and
 * tells listeners when the number changed.
 */
#include "game/ui/stations/AmountSlider.h"

#include "engine/interface/controls/Slider.h"
#include "game/ui/stations/HoldToRepeat.h"

namespace game {

DEFINE_REFLECTION(AmountSlider, NoBase, _slider, _plus, _minus)
REGISTER_TYPE(AmountSlider);

void AmountSlider::OnWake() {
    _slider->OnChanged.Add(Bind(this, [this](float share) {
        // With a limit of 5 a share of 0.5 gives 1 + 2 = 3.
        Choose(1 + static_cast<int>(std::lround(share * static_cast<float>(_limit - 1))));
    }));
    _plus->OnStep.Add(Bind(this, [this] { Choose(_amount + 1); }));
    _minus->OnStep.Add(Bind(this, [this] { Choose(_amount - 1); }));
}

void AmountSlider::Setup(int max, int amount) {
    _max = std::max(max, 0);
    _amount = amount;
    ShowRange();
    OnChosen(_amount);
}

void AmountSlider::SetMax(int max) {
    _max = max;
    ShowRange();
}

void AmountSlider::Choose(int amount) {
    // The lower bound falls to 0 with the limit, as clamp needs its bounds in order: at a limit of
    // 0 the choice becomes 0.
    const int before = std::exchange(_amount, std::clamp(amount, std::min(1, _limit), _limit));
    Show();
    if (_amount != before) OnChosen(_amount);
}

void AmountSlider::Allow(int max) {
    _allowed = max;
    ShowRange();
}

void AmountSlider::ShowRange() {
    _limit = std::min(_max, _allowed);
    _slider->SetInteractable(_limit > 1);
    Choose(_amount);
}

// The slider goes from 0 to 1, whatever there is to choose from. A single choice fills it.
void AmountSlider::Show() {
    if (_limit > 1) return _slider->SetSilently(static_cast<float>(_amount - 1) / static_cast<float>(_limit - 1));
    _slider->SetSilently(static_cast<float>(_limit));
}

}  // namespace game

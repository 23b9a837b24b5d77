#pragma once

namespace game {

class HoldToRepeat;

/// Chooses a whole number from 1 up to a maximum: with the slider, or with plus and minus. Nothing can be chosen while
/// the maximum is 0, and nothing else while it is 1.
class AmountSlider final : public Component {
public:
    /// With every choice, and once at each Setup.
    Event<int> OnChosen;

    void Setup(int max, int amount);
    /// Keeps the choice, as far as it still can be.
    void SetMax(int max);
    int Amount() const { return _amount; }
    void Choose(int amount);
    /// For guidance, which lets her choose less until it says otherwise, whatever the maximum is meanwhile.
    void LimitTo(int max) { Allow(std::max(max, 1)); }
    void Unlimit() { Allow(Unlimited); }

    void OnWake() override;
    DECLARE_REFLECTION(AmountSlider)

private:
    static constexpr int Unlimited = std::numeric_limits<int>::max();
    void Allow(int max);
    void ShowRange();
    void Show();

    Ref<Slider> _slider;
    Ref<HoldToRepeat> _plus;
    Ref<HoldToRepeat> _minus;
    int _max = 0;
    int _allowed = Unlimited;
    int _limit = 0;  // the smaller of both
    int _amount = 0;
};

}  // namespace game

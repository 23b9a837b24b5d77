/*
 * Shows one figure of the transport as a number and two bars, and plays its change after an
 * upgrade. _settled is the value that the last finished display ended on, and _shown is the number
 * on the label right now. PlayChange measures from the first and counts on from the second.
 * ShowAtOnce brings both to the current value without animation, as on enabling and after a
 * breakthrough.
 */
#include "game/ui/transport/StatInfoView.h"

#include "game/economy/timers/TimerTextConverter.h"
#include "game/home/stations/ITransportService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(StatInfoView, NoBase, _progressFill, _progressVisualChangeFill, _valueText, _changeText, _statType,
                  _valueSuffix, _changeSuffix, _visualChangeFillDuration, _mainFillDelay, _mainFillDuration,
                  _changeHideDelay)
REGISTER_TYPE(StatInfoView);

void StatInfoView::OnEnable() {
    _subscriptions.Add(_transport->OnCategoryUpgraded, Bind(this, [this](TransportUpgradeCategory category) {
                           if (category == _statType) PlayChange();
                       }));
    _subscriptions.Add(_transport->OnBreakthroughPerformed, Bind<&StatInfoView::ShowAtOnce>(this));
    ShowAtOnce();
}
void StatInfoView::OnDisable() {
    _subscriptions.Clear();
    // Settle won't come after this, but the next OnEnable puts everything right through
    // ShowAtOnce.
    _animation.Kill();
}

int StatInfoView::Value() const {
    const TransportStats& stats = _transport->CurrentStats();
    switch (_statType) {
        case TransportUpgradeCategory::FuelCapacity:
            return stats.MaxFuel;
        case TransportUpgradeCategory::Engine:
            return stats.RefuelIntervalSeconds;
        case TransportUpgradeCategory::Trunk:
            return stats.TrunkStackCapacity;
    }
    return 0;
}
int StatInfoView::MaxValue() const {
    const TransportStats& most = _transport->MaxStats();
    switch (_statType) {
        case TransportUpgradeCategory::FuelCapacity:
            return most.MaxFuel;
        case TransportUpgradeCategory::Engine:  // shrinks from where it began
            // If the interval begins at 60 and ends at 30, the scale is 60: the bar starts full
            // and sinks to half.
            return std::max(most.RefuelIntervalSeconds, _transport->BaseStats().RefuelIntervalSeconds);
        case TransportUpgradeCategory::Trunk:
            return most.TrunkStackCapacity;
    }
    return 0;
}
float StatInfoView::FillOf(int value) const {
    // The least divisor of 1 keeps a maximum of zero from dividing by zero.
    return std::clamp(static_cast<float>(value) / static_cast<float>(std::max(1, MaxValue())), 0.f, 1.f);
}

void StatInfoView::ShowNumber(int value) {
    // Kept at every step of the count, so that an interrupted animation goes on from the number on
    // the label.
    _shown = value;
    _valueText->SetText(Format("{0}{1}", value, TimeUnitText(_valueSuffix)));
}

void StatInfoView::ShowAtOnce() {
    _animation.Kill();
    ShowNumber(_settled = Value());
    _progressFill->SetFillAmount(FillOf(_shown));
    _progressVisualChangeFill->SetFillAmount(FillOf(_shown));
    _changeText->Owner().SetActive(false);
}

void StatInfoView::PlayChange() {
    const int target = Value();
    // Upgrades in quick succession add up: from 10 to 12 shows +2, and a further one to 15 before
    // Settle shows +5.
    const int change = target - _settled;
    if (change == 0) return ShowAtOnce();
    _animation.Kill();
    _changeText->SetText(Format("{0}{1}{2}", change > 0 ? "+" : "-", std::abs(change), TimeUnitText(_changeSuffix)));
    SetActiveWithAnimation(_changeText, {}, true);
    // The change bar runs ahead to the target, and after a pause the main bar follows while the
    // number counts along with it. The change text stays for a last delay before Settle hides it.
    _animation = NewSequence()
                     .Append(Tween::Fill(_progressVisualChangeFill, FillOf(target), _visualChangeFillDuration)
                                 .SetEase(Ease::OutCubic))
                     .AppendInterval(_mainFillDelay)
                     .Append(Tween::Fill(_progressFill, FillOf(target), _mainFillDuration).SetEase(Ease::OutCubic))
                     .Join(Tween::Value(_shown, target, _mainFillDuration, Bind<&StatInfoView::ShowNumber>(this)))
                     .AppendInterval(_changeHideDelay)
                     .AppendCallback(Bind<&StatInfoView::Settle>(this))
                     .SetUnscaled();
}

void StatInfoView::Settle() {
    // The count has reached its target by now, so the next change is measured from here.
    _settled = _shown;
    SetInactiveWithAnimation(_changeText);
}

}  // namespace game

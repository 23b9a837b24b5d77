/*
 * Shows a stat's present and next value in one row, either at once or counted up. The values shown
 * last are kept in _shownCurrent and _shownNext, and the animated ways start from them, so
 * whatever changes the row has to store them too. Each Show variant first kills the running
 * animations, because those write to the same labels and scales.
 */
#include "game/ui/panels/UpgradeStatDeltaRow.h"

#include "game/economy/stats/StatsRegistry.h"

namespace game {

DEFINE_REFLECTION(UpgradeStatDeltaRow, NoBase, _statId, _isInt, _isPercentMultiplier, _currentValueText, _nextValueText,
                  _arrow, _icon, _nameText, _animationDuration, _animationDelay)
REGISTER_TYPE(UpgradeStatDeltaRow);

void UpgradeStatDeltaRow::OnDestroy() { KillAnimations(); }
void UpgradeStatDeltaRow::KillAnimations() {
    _currentAnimator.Kill();
    _nextAnimator.Kill();
    _folding.Kill();
    _pulse.Kill(true);
}

// Changes no value label: to have an effect on the numbers it has to come before Show. An unset
// format gives the choice back to the flags.
void UpgradeStatDeltaRow::Describe(const Ptr<Sprite>& icon, std::string_view name, CountUpTextAnimator::Format format) {
    if (_icon) _icon->SetSprite(icon);
    if (_nameText) _nameText->SetText(name);
    _format = std::move(format);
}

void UpgradeStatDeltaRow::Refresh(const Ref<StatsRegistry>& registry,
                                  std::span<const StatModifierData> previewBonuses) {
    const Ref<Stat> stat = registry ? registry->GetStat(_statId) : Ref<Stat>();
    if (!stat) return Hide();
    Show(stat->TotalFloatValue(), stat->PreviewFloatValue(previewBonuses, _statId));
}

void UpgradeStatDeltaRow::ShowNext(bool isShown) {
    if (_nextValueText) _nextValueText->Owner().SetActive(isShown);
    if (_arrow) _arrow->SetActive(isShown);
    // A fold ends at width 0 or may be killed halfway; without this the next value would come back
    // squeezed or unseen.
    StretchNext(1);
}
void UpgradeStatDeltaRow::StretchNext(float width) {
    if (_nextValueText) _nextValueText->Owner().Transform().SetLocalScale({width, 1, 1});
    if (_arrow) _arrow->Transform().SetLocalScale({width, 1, 1});
}
void UpgradeStatDeltaRow::FoldNext() {
    constexpr float Seconds = 0.25f;
    // Waits until the count-up is over. With the default delay of 0 and duration of 0.3 the fold
    // runs from 0.3 to 0.55 seconds.
    _folding = Tween::Value(1.0f, 0.0f, Seconds, Bind<&UpgradeStatDeltaRow::StretchNext>(this))
                   .SetDelay(_animationDelay + _animationDuration)
                   .SetUnscaled()
                   .OnComplete(Bind(this, [this] { ShowNext(false); }));
}
void UpgradeStatDeltaRow::Pulse() {
    if (!_currentValueText) return;
    constexpr float Seconds = 0.4f;
    _pulse = Tween::PunchScale(_currentValueText->Owner().Transform(), Vector3::One * 0.2f, Seconds, 4, 0.5f)
                 .SetDelay(_animationDelay)
                 .SetUnscaled();
}

void UpgradeStatDeltaRow::ShowHighest(float value, bool isAnimated) {
    KillAnimations();
    Owner().SetActive(true);
    // Not animated, or never shown before, it starts at the value itself: then nothing counts as
    // changed, the duration is 0 and there is no pulse.
    const float from = isAnimated && _hasShown ? _shownCurrent : value;
    const bool isChanged = !Approximately(from, value);
    const float duration = isChanged ? _animationDuration : 0;
    // Folds only a next value whose arrow is still on; otherwise it is switched off at once.
    isAnimated&& _arrow && _arrow->IsActiveSelf() ? FoldNext() : ShowNext(false);
    if (isChanged) Pulse();
    _currentAnimator.Animate(_currentValueText, from, value, duration, Bind<&UpgradeStatDeltaRow::FormatValue>(this),
                             _animationDelay);
    // Both get the value, so a later ShowAnimated counts its next one up from here.
    _shownCurrent = _shownNext = value;
    _hasShown = true;
}

void UpgradeStatDeltaRow::Show(float current, float next) {
    KillAnimations();
    ShowNext(true);
    _shownCurrent = current;
    _shownNext = next;
    _hasShown = true;
    // Compares the texts, not the numbers: as integers 10.2 and 10.4 both read "10", so the row
    // hides. The values are stored before that, for later animations.
    if (FormatValue(current) == FormatValue(next)) return Hide();
    Owner().SetActive(true);
    if (_currentValueText) _currentValueText->SetText(FormatValue(current));
    if (_nextValueText) _nextValueText->SetText(FormatValue(next));
}

void UpgradeStatDeltaRow::ShowAnimated(float current, float next) {
    const bool isChanged = !Approximately(current, _shownCurrent) || !Approximately(next, _shownNext);
    // Show does the work when there is nothing to count from, nothing has changed, or both values
    // are alike; it also decides whether the row hides.
    if (!_hasShown || !isChanged || Approximately(current, next)) return Show(current, next);
    const CountUpTextAnimator::Format format = Bind<&UpgradeStatDeltaRow::FormatValue>(this);
    KillAnimations();
    Owner().SetActive(true);
    ShowNext(true);
    Pulse();
    _currentAnimator.Animate(_currentValueText, _shownCurrent, current, _animationDuration, format, _animationDelay);
    _nextAnimator.Animate(_nextValueText, _shownNext, next, _animationDuration, format, _animationDelay);
    // Stored only now, as the animations above start from the old values.
    _shownCurrent = current;
    _shownNext = next;
}

void UpgradeStatDeltaRow::CountUp(float delay) {
    const CountUpTextAnimator::Format format = Bind<&UpgradeStatDeltaRow::FormatValue>(this);
    // After Show(100, 120) the labels count from 50 to 100 and from 60 to 120. The stored values
    // stay, and a hidden row isn't switched on.
    _currentAnimator.Animate(_currentValueText, _shownCurrent / 2, _shownCurrent, _animationDuration, format, delay);
    _nextAnimator.Animate(_nextValueText, _shownNext / 2, _shownNext, _animationDuration, format, delay);
}

void UpgradeStatDeltaRow::Hide() { Owner().SetActive(false); }

std::string UpgradeStatDeltaRow::FormatValue(float value) const {
    if (_format) return _format(value);
    if (_isPercentMultiplier) return Format("{0}%", RoundToInt((value - 1) * 100));
    if (_isInt) return Format("{0}", RoundToInt(value));  // as it counts
    const std::string exact = Format("{0:F3}", value);
    // Drops a third decimal that is zero: 1.25 gives "1.250" and is shown as "1.25", while 1.234
    // stays as it is.
    return exact.ends_with('0') && !exact.ends_with(".0") ? Format("{0:F2}", value) : exact;
}

}  // namespace game

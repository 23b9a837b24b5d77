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
}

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
}

void UpgradeStatDeltaRow::ShowHighest(float value, bool isAnimated) {
    KillAnimations();
    Owner().SetActive(true);
    ShowNext(false);
    const float from = isAnimated && _hasShown ? _shownCurrent : value;
    const float duration = Approximately(from, value) ? 0 : _animationDuration;
    _currentAnimator.Animate(_currentValueText, from, value, duration, Bind<&UpgradeStatDeltaRow::FormatValue>(this),
                             _animationDelay);
    _shownCurrent = _shownNext = value;
    _hasShown = true;
}

void UpgradeStatDeltaRow::Show(float current, float next) {
    KillAnimations();
    ShowNext(true);
    _shownCurrent = current;
    _shownNext = next;
    _hasShown = true;
    if (Approximately(current, next)) return Hide();
    Owner().SetActive(true);
    if (_currentValueText) _currentValueText->SetText(FormatValue(current));
    if (_nextValueText) _nextValueText->SetText(FormatValue(next));
}

void UpgradeStatDeltaRow::ShowAnimated(float current, float next) {
    const bool isChanged = !Approximately(current, _shownCurrent) || !Approximately(next, _shownNext);
    if (!_hasShown || !isChanged || Approximately(current, next)) return Show(current, next);
    const CountUpTextAnimator::Format format = Bind<&UpgradeStatDeltaRow::FormatValue>(this);
    Owner().SetActive(true);
    ShowNext(true);
    _currentAnimator.Animate(_currentValueText, _shownCurrent, current, _animationDuration, format, _animationDelay);
    _nextAnimator.Animate(_nextValueText, _shownNext, next, _animationDuration, format, _animationDelay);
    _shownCurrent = current;
    _shownNext = next;
}

void UpgradeStatDeltaRow::Hide() { Owner().SetActive(false); }

std::string UpgradeStatDeltaRow::FormatValue(float value) const {
    if (_format) return _format(value);
    if (_isPercentMultiplier) return Format("{0}%", RoundToInt((value - 1) * 100));
    if (_isInt) return Format("{0}", TruncateToInt(value));
    const std::string exact = Format("{0:F3}", value);
    return exact.ends_with('0') && !exact.ends_with(".0") ? Format("{0:F2}", value) : exact;
}

}  // namespace game

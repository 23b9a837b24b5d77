#include "game/ui/raids/LootRaidTimerInfo.h"

#include "game/raids/loot/RaidTimerHelper.h"

namespace game {

DEFINE_REFLECTION(LootRaidTimerInfo, NoBase, _fillBar, _timeText, _colorGradient, _time, _doneVisual)
REGISTER_TYPE(LootRaidTimerInfo);

void LootRaidTimerInfo::OnUpdate() {
    constexpr float RefreshInterval = 0.1f;
    const float remaining = _clock->Remaining();
    if (_clock->IsDone() || remaining == 0 || std::abs(remaining - _shown) >= RefreshInterval) Refresh();
}

void LootRaidTimerInfo::Refresh() {
    _time->SetActive(!_clock->IsDone());
    _doneVisual->SetActive(_clock->IsDone());
    _shown = _clock->Remaining();
    const float share = _clock->RemainingNormalized();
    _fillBar->SetFillAmount(share);
    _fillBar->SetColor(_colorGradient.Evaluate(share));
    _timeText->SetText(_timerTextConvertor.GetFormatedText(TimeSpan::FromSeconds(_shown)));
}

}  // namespace game

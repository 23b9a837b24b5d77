/*
 * Draws the raid clock as a bar, a colour and a text, and swaps them for the done sign with a
 * sound. OnUpdate compares the clock with what was drawn last and calls Refresh only when needed.
 */
#include "game/ui/raids/LootRaidTimerInfo.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/raids/loot/RaidTimerHelper.h"

namespace game {

DEFINE_REFLECTION(LootRaidTimerInfo, NoBase, _fillBar, _timeText, _colorGradient, _time, _doneVisual, _doneSound)
REGISTER_TYPE(LootRaidTimerInfo);

void LootRaidTimerInfo::Construct(Ref<RaidTimerHelper> clock, Optional<SoundHandler> sounds) {
    _clock = std::move(clock);
    _sounds = sounds;
}

void LootRaidTimerInfo::OnUpdate() {
    constexpr float RefreshInterval = 0.1f;
    const float remaining = _clock->Remaining();
    // _time stays active until Refresh hides it, so it tells whether the end was already shown.
    // Read it before Refresh, or the sound never plays.
    const bool isNewlyDone = _clock->IsDone() && _time->IsActiveSelf();
    if (isNewlyDone || remaining == 0 || std::abs(remaining - _shown) >= RefreshInterval) Refresh();
    if (isNewlyDone && _sounds) _sounds->PlayUI(_doneSound);
}

void LootRaidTimerInfo::Refresh() {
    _time->SetActive(!_clock->IsDone());
    _doneVisual->SetActive(_clock->IsDone());
    _shown = _clock->Remaining();
    const float share = _clock->RemainingNormalized();
    _fillBar->SetFillAmount(share);
    _fillBar->SetColor(_colorGradient.Evaluate(share));
    _timeText->SetText(_timerTextConverter.GetFormatedText(TimeSpan::FromSeconds(_shown)));
}

}  // namespace game

/*
 * Times a squad call and the rest after it, from start ticks kept in the save record. Nothing runs
 * in the background: the two Elapsed methods compute what is left when asked, and clear the flag
 * of what has run out. A call that ends starts the rest, and a new call ends it.
 */
#include "game/entities/squad/SquadCallHelper.h"

#include "game/entities/squad/SquadService.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

void SquadCallHelper::Initialize() {
    if (_record->CallStartTimerDate == 0) StartRefresh();  // nobody was ever called
    // The call goes first: if it has run out, it starts the rest that the next line measures.
    ElapsedCallSecondsToInit();
    ElapsedRefreshSecondsToInit();
}

float SquadCallHelper::SecondsLeft(int64_t& startTicks, float duration) {
    const int64_t now = DateTime::UtcNow().Ticks();
    if (startTicks > now) {  // the device's clock was put right since: it begins now
        startTicks = now;
        _record.Save();
    }
    const double passed = (DateTime(now) - DateTime(startTicks)).TotalSeconds();
    // Of 30 s with 12 s passed, 18 are left; after 30 s it stays at 0.
    return static_cast<float>(std::max(duration - passed, 0.0));
}

float SquadCallHelper::ElapsedCallSecondsToInit() {
    const float left = SecondsLeft(_record->CallStartTimerDate, SquadCallDuration);
    // The flag makes this happen once, so later questions don't start the rest anew.
    if (left <= 0 && _record->IsSquadCalled) {
        _record->IsSquadCalled = false;
        StartRefresh();
    }
    return left;
}

float SquadCallHelper::ElapsedRefreshSecondsToInit() {
    if (!_record->IsInRefreshState) return 0;
    const float duration = PublisherTuning::remoteConfig.Current().SquadCallRefresh;
    const float left = SecondsLeft(_record->RefreshStartTimerDate, duration);
    if (left <= 0) {
        _record->IsInRefreshState = false;
        _record.Save();
    }
    return left;
}

void SquadCallHelper::StartRefresh() {
    _record->IsInRefreshState = true;
    _record->RefreshStartTimerDate = DateTime::UtcNow().Ticks();
    _record.Save();
}

void SquadCallHelper::OnSquadCalled() {
    if (!_squad.IsAnyAliveActiveUnit()) return OnSquadCallFailed();
    _record->IsInRefreshState = false;
    _record->IsSquadCalled = true;
    _record->CallStartTimerDate = DateTime::UtcNow().Ticks();
    _record.Save();
    OnSquadCalledEvent();
}

void SquadCallHelper::OnSquadRelease() {
    _record->IsSquadCalled = false;
    StartRefresh();
    OnSquadReleaseEvent();
}

void SquadCallHelper::RecalculateSquadCallTimer() {
    if (_record->IsSquadCalled) OnSquadCallRecalculatedEvent();
}
void SquadCallHelper::PauseSquadCallTimer() {
    if (_record->IsSquadCalled) OnSquadCallPause();
}

}  // namespace game

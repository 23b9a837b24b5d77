#pragma once

#include "game/entities/squad/SquadSaveData.h"
#include "game/save/SavedRecord.h"

namespace game {

/// The player calls the crew to fight beside the hero. After a call it rests for a moment. The times go on while the
/// game is closed.
class SquadCallHelper final : public Object {
public:
    static constexpr float SquadCallDuration = 9999;  // s

    SquadCallHelper(const SquadService& squad, SavedRecord<SquadSaveData>& record) : _squad(squad), _record(record) {}
    void Initialize();

    /// The crew always comes along, also between two calls.
    bool IsSquadCalled() const { return true; }
    bool IsInRefreshState() const { return _record->IsInRefreshState; }
    // Seconds that are left. Asking ends what has run out meanwhile.
    float ElapsedCallSecondsToInit();
    float ElapsedRefreshSecondsToInit();

    /// Needs somebody in the squad who is alive. Cuts the rest short.
    void OnSquadCalled();
    void OnSquadRelease();
    // For talks in the middle of a call
    void RecalculateSquadCallTimer();
    void PauseSquadCallTimer();

    Event<> OnSquadCalledEvent;
    Event<> OnSquadReleaseEvent;
    Event<> OnSquadCallFailed;
    Event<> OnSquadCallRecalculatedEvent;
    Event<> OnSquadCallPause;

private:
    void StartRefresh();
    float SecondsLeft(int64_t& startTicks, float duration);

    const SquadService& _squad;
    SavedRecord<SquadSaveData>& _record;
};

}  // namespace game

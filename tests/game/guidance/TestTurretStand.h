/*
 * Plays a turret stand whose upgrade a test moves by hand from Built to Upgrading, UpgradeReady
 * and back to Built. Improve, Finish and ClaimUpgrade each raise their event before they change
 * the state, so a listener that reads CurrentState inside the event still gets the old one. The
 * methods don't check their order, and the timer's end doesn't change the state, so the test has
 * to call them in turn.
 */
#pragma once

#include "game/economy/timers/BaseTimer.h"
#include "game/publisher/StartupSyncedTimeProvider.h"
#include "game/turrets/buildspots/ITurretRegistry.h"

namespace game {

/// A stand at which the test improves a kind of turret.
class TestTurretStand final : public Component, public ITurretUpgradeStand {
public:
    void Improve(TimeSpan duration) {
        const DateTime now = _clock->UtcNow();
        // Set before the event, so ActiveTimer already returns the new timer when listeners are
        // told.
        _timer = New<BaseTimer>(*_clock, "turret", now, now + duration, now + duration);
        OnProgressionStarted(_timer);
        _state = TurretBuildSpotState::Upgrading;  // told first, like real ones do
    }
    void Finish() {
        OnClaimReady();
        _state = TurretBuildSpotState::UpgradeReady;
    }

    const std::string& SpotId() const override { return Owner().Name(); }
    TurretBuildSpotState CurrentState() const override { return _state; }
    int UpgradeLevel() const override { return 0; }
    // An upgrade that waits to be claimed counts as active too.
    bool HasActiveProgression() const override { return _state != TurretBuildSpotState::Built; }
    std::string TimerId() const override { return "turret"; }
    Ptr<ITimer> ActiveTimer() const override { return _timer; }
    Ptr<Sprite> ProgressionIcon() const override { return _icon; }
    Ref<Transform> UiAnchor() const override { return Owner().Transform(); }
    Ref<BaseInteractionTrigger> Trigger() const override { return {}; }
    int FreeSkipSeconds() const override { return 0; }
    void StartBuild() override {}
    void StartUpgrade() override {}
    void ClaimBuild() override {}
    void ClaimUpgrade() override {
        // The timer is kept, so after a claim it is the state, not ActiveTimer, that tells that
        // nothing runs.
        OnProgressionEnded();
        _state = TurretBuildSpotState::Built;
    }
    bool HasNextUpgrade() const override { return true; }
    bool HasAffordableUpgrade() const override { return true; }
    Ref<Transform> CameraTarget() const override { return Owner().Transform(); }

private:
    Ptr<StartupSyncedTimeProvider> _clock = New<StartupSyncedTimeProvider>();
    Ptr<Sprite> _icon;
    Ptr<BaseTimer> _timer;
    TurretBuildSpotState _state = TurretBuildSpotState::Built;
    REFLECT(TestTurretStand, _icon)
};
REGISTER_TYPE(TestTurretStand);

}  // namespace game

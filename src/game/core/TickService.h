/*
 * Keeps a game time of its own, with a speed and a pause flag that are separate from the clock's
 * scale. Speed and pause changes meet in one step that passes the effective speed on to tweens and
 * listeners.
 */
#pragma once

#include "game/core/ITickService.h"

namespace game {

/// Publishes the ticks, for the whole run. On the project object.
class TickService final : public Component, public ITickService {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    float Time() const override { return static_cast<float>(_time); }
    float TimeReal() const override;
    float TimeSpeed() const override { return _isPaused ? 0 : _timeSpeed; }
    bool IsPaused() const override { return _isPaused; }
    void SetTimeSpeed(float speed) override;
    void ResetTimeSpeed() override { SetTimeSpeed(1); }
    void Pause() override { SetPaused(true); }
    // The pause is a flag and not a count: one Unpause ends any number of Pause calls.
    void Unpause() override { SetPaused(false); }

    void OnUpdate() override;
    void OnFixedStep() override;
    void OnLateUpdate() override;

private:
    void SetPaused(bool isPaused);
    void ApplyTimeSpeed();

    IMessagingService* _messagingService = nullptr;
    // Summed as a double: from 524288 seconds on, floats lie 0.0625 apart, and adding 0.016 would
    // change nothing.
    double _time = 0;
    float _timeSpeed = 1;
    bool _isPaused = false;

public:
    REFLECT(TickService)
};

/// Binds the tick service of its own object.
class TickServiceInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    void FillUnset() override;

private:
    // Install dereferences it, so it must be set by then.
    Ref<TickService> _tickService;

public:
    REFLECT(TickServiceInstaller, _tickService)
};

}  // namespace game

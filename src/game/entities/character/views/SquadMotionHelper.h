#pragma once

#include "game/entities/character/views/MotionAnimationHelper.h"

namespace game {

/// The same for units of the crew, whom no joystick but their path agent moves.
class SquadMotionHelper final : public MotionAnimationHelper {
public:
    using MotionAnimationHelper::MotionAnimationHelper;

    void SampleSpeed() override;

protected:
    void OnStartMove() override { SetMotionState(true); }

private:
    float WalkedSpeed(const PathAgent& agent) const;
};

}  // namespace game

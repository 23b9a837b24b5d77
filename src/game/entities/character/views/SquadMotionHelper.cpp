/*
 * Eases the velocity shown by a squad unit's animation towards the share of its full speed at
 * which its path agent really walks. It writes nothing while the model isn't in motion.
 */
#include "game/entities/character/views/SquadMotionHelper.h"

#include "engine/navigation/PathAgent.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"

namespace game {

void SquadMotionHelper::SampleSpeed() {
    const auto* unit = dynamic_cast<const SquadUnitCharacterController*>(Model->Character.Get());
    if (!unit || !unit->PathAgent() || !Model->IsMotion) return;
    const UnitSquadMovementData& movement = unit->UnitSquadMovementData();
    const float full = movement.MaxSpeedOverrideValue;
    // Walking at 2 of 4 gives 0.5. A full speed of zero would divide by zero, so it counts as
    // standing.
    const float target = full > 0 ? Clamp01(WalkedSpeed(*unit->PathAgent()) / full) : 0;
    const float rate =
        target > ShownVelocity() ? movement.SpeedUpSquadUnitBlendLerp : movement.SpeedDownSquadUnitBlendLerp;
    // From 0.2 towards 1 at a rate of 5 and a step of 0.02 s, the result is 0.28. The clamp keeps
    // a high rate from overshooting.
    WriteVelocity(Lerp(ShownVelocity(), target, Clamp01(rate * static_cast<float>(Clock::StepSeconds))));
}

float SquadMotionHelper::WalkedSpeed(const PathAgent& agent) const {
    constexpr float Creeping = 0.05f;  // m/s
    const bool isWalking = agent.HasPath() && !agent.ReachedDestination() && !agent.IsStopped();
    const float speed = isWalking ? agent.Velocity().Length() : 0;
    return speed < Creeping ? 0 : speed;
}

}  // namespace game

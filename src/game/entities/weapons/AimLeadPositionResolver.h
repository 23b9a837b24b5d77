#pragma once

namespace game {

struct AimLeadPositionResolver {
    /// Where to aim at a moving target: a little ahead of it, but never far.
    static Vector3 ResolvePosition(Vector3 targetPosition, Vector3 targetVelocity) {
        constexpr float leadTime = 0.12f;
        constexpr float maxLeadDistance = 2.5f;
        if (targetVelocity.SqrLength() <= 0.0001f) return targetPosition;
        const Vector3 lead = targetVelocity * leadTime;
        const bool isTooFar = lead.SqrLength() > maxLeadDistance * maxLeadDistance;
        return targetPosition + (isTooFar ? lead.Normalized() * maxLeadDistance : lead);
    }
};

}  // namespace game

/*
 * Turns a gun's muzzle and aim into the start points of one shot's bullets. The bullets share the
 * muzzle position and differ in rotation alone, and each Resolve appends to the caller's list
 * without touching what is in it. Spread and cone come in a fixed kind and one that reads stats,
 * and both kinds go through the same helper.
 */
#include "game/entities/weapons/shots/BulletSpawnPatterns.h"

#include "game/economy/stats/StatID.h"

namespace game {

REGISTER_TYPE(SingleBulletPattern);
REGISTER_TYPE(SpreadBulletPattern);
REGISTER_TYPE(ConeBulletPattern);
REGISTER_TYPE(GridBulletPattern);
REGISTER_TYPE(HorizontalFanBulletPattern);

namespace {

float Noise(float range) { return Random::Shared().Range(-range, range); }

/// In the world, so that sideways stays level however the gun is held.
Quaternion Turned(const BulletSpawnContext& context, float yaw, float pitch) {
    return AngleAxis(yaw, Vector3::Up) * AngleAxis(pitch, Vector3::Right) * context.AimRotation;
}

void AddSpread(const BulletSpawnContext& context, float angle, std::vector<BulletFirePoint>& result) {
    // Drawn one by one, since the order in which call arguments are evaluated is not fixed. As the
    // two are independent, an angle of 10 fills a square whose corners lie about 14 degrees off
    // the aim.
    const float pitch = Noise(angle);
    const float yaw = Noise(angle);
    result.push_back({context.MuzzlePosition, Turned(context, yaw, pitch)});
}

void AddCone(const BulletSpawnContext& context, int count, float halfAngle, std::vector<BulletFirePoint>& result) {
    const Vector3 side = Cross(context.AimDirection, Vector3::Up).Normalized();
    for (int i = 0; i < std::max(1, count); ++i) {
        const float roll = Random::Shared().Range(0.f, 360.f);
        // Even in angle, not in area, so bullets crowd towards the middle: with 15 degrees, about
        // half of them lie within 7.5.
        const float tilt = Random::Shared().Range(0.f, halfAngle);
        result.push_back({context.MuzzlePosition,
                          AngleAxis(roll, context.AimDirection) * AngleAxis(tilt, side) * context.AimRotation});
    }
}

// Both ends are taken, so 3 bullets over 20 degrees have 2 gaps of 10. A count of 1 would divide
// by zero.
float StepOf(float arc, int count) { return count < 2 ? 0 : arc / static_cast<float>(count - 1); }

}  // namespace

void SingleBulletPattern::Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const {
    result.push_back({context.MuzzlePosition, context.AimRotation});
}

void SpreadBulletPattern::Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const {
    AddSpread(context, SpreadAngle, result);
}

void ConeBulletPattern::Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const {
    AddCone(context, BulletCount, ConeHalfAngle, result);
}

// In both, a single column, row or bullet stands at the edge of the arc.
void GridBulletPattern::Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const {
    for (int row = 0; row < std::max(1, Rows); ++row) {
        for (int column = 0; column < std::max(1, Columns); ++column) {
            // 3 columns over 20 degrees stand at -10, 0 and 10, and 2 rows over 10 at -5 and 5,
            // before the noise.
            const float yaw = StepOf(HorizontalArc, Columns) * static_cast<float>(column) - HorizontalArc / 2;
            const float pitch = StepOf(VerticalArc, Rows) * static_cast<float>(row) - VerticalArc / 2;
            const float yawNoise = Noise(RandomVariance);
            const float pitchNoise = Noise(RandomVariance);
            result.push_back({context.MuzzlePosition, Turned(context, yaw + yawNoise, pitch + pitchNoise)});
        }
    }
}

void HorizontalFanBulletPattern::Resolve(const BulletSpawnContext& context,
                                         std::vector<BulletFirePoint>& result) const {
    for (int i = 0; i < std::max(1, BulletCount); ++i) {
        // 5 bullets over 30 degrees stand at -15, -7.5, 0, 7.5 and 15. Only the yaw gets noise, so
        // the fan stays flat.
        const float yaw = StepOf(TotalArcAngle, BulletCount) * static_cast<float>(i) - TotalArcAngle / 2;
        result.push_back({context.MuzzlePosition, Turned(context, yaw + Noise(RandomVariance), 0)});
    }
}

void StatsSpreadBulletPattern::Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const {
    AddSpread(context, _stats.Scaled(StatID::SpreadAngle), result);
}

void StatsConeBulletPattern::Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const {
    const float halfAngle = _stats.Scaled(StatID::SpreadAngle);
    // The stat is rounded to a whole count, and AddCone still fires one bullet if that is below
    // one.
    AddCone(context, RoundToInt(_stats.Scaled(StatID::ShotgunBulletCount, 1)), halfAngle, result);
}

}  // namespace game

/*
 * Describes how one shot is split into bullets, as interchangeable patterns behind a single
 * interface. The caller fills a context with the muzzle and the aim, and the pattern answers with
 * a position and rotation for each bullet. Five patterns carry their numbers or need none; the
 * other two hold a CombatStats and ask it at each shot. Resolve is const, as a pattern remembers
 * nothing between shots.
 */
#pragma once

#include "game/entities/weapons/CombatStats.h"

namespace game {

/// Where a gun is held, and where it points.
struct BulletSpawnContext {
    Vector3 MuzzlePosition;
    // Only the cone patterns read it, as the axis they roll around. It has to point where
    // AimRotation points, or the bullets would circle another line.
    Vector3 AimDirection;
    Quaternion AimRotation;
};

/// Where one bullet begins.
struct BulletFirePoint {
    Vector3 Position;
    Quaternion Rotation;
};

/// The bullets of one shot. Angles are degrees.
class IBulletSpawnPattern : public Asset {
public:
    /// Adds at least one; callers keep and clear their list.
    virtual void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const = 0;
    REFLECT(IBulletSpawnPattern)
};

class SingleBulletPattern final : public IBulletSpawnPattern {
public:
    void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const override;
    REFLECT_DERIVED(SingleBulletPattern, IBulletSpawnPattern)
};

/// One bullet, off by up to the angle to each side and up or down.
class SpreadBulletPattern final : public IBulletSpawnPattern {
public:
    explicit SpreadBulletPattern(float spreadAngle = 10) : SpreadAngle(spreadAngle) {}
    void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const override;

    float SpreadAngle;
    REFLECT_DERIVED(SpreadBulletPattern, IBulletSpawnPattern, SpreadAngle)
};

class ConeBulletPattern final : public IBulletSpawnPattern {
public:
    explicit ConeBulletPattern(int bulletCount = 6, float coneHalfAngle = 15)
        : BulletCount(bulletCount), ConeHalfAngle(coneHalfAngle) {}
    void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const override;

    int BulletCount;
    // From the axis to the rim: 15 makes a cone 30 degrees wide.
    float ConeHalfAngle;
    REFLECT_DERIVED(ConeBulletPattern, IBulletSpawnPattern, BulletCount, ConeHalfAngle)
};

class GridBulletPattern final : public IBulletSpawnPattern {
public:
    void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const override;

    int Columns = 3;
    int Rows = 2;
    // From the first column to the last, half to each side of the aim: 20 reaches from -10 to 10.
    float HorizontalArc = 20;
    float VerticalArc = 10;
    // Drawn anew for yaw and pitch. With 2, an outer column at 10 lands between 8 and 12.
    float RandomVariance = 2;
    REFLECT_DERIVED(GridBulletPattern, IBulletSpawnPattern, Columns, Rows, HorizontalArc, VerticalArc, RandomVariance)
};

class HorizontalFanBulletPattern final : public IBulletSpawnPattern {
public:
    void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const override;

    int BulletCount = 5;
    float TotalArcAngle = 30;
    // Moves the yaw only. With gaps of 7.5 degrees, 3 to each side keeps neighbours from swapping
    // places.
    float RandomVariance = 3;
    REFLECT_DERIVED(HorizontalFanBulletPattern, IBulletSpawnPattern, BulletCount, TotalArcAngle, RandomVariance)
};

// Those of the hero's guns

class StatsSpreadBulletPattern final : public IBulletSpawnPattern {
public:
    explicit StatsSpreadBulletPattern(CombatStats stats) : _stats(std::move(stats)) {}
    void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const override;

private:
    CombatStats _stats;
};

// A cone whose width and bullet count are both looked up in the stats at each shot.
class StatsConeBulletPattern final : public IBulletSpawnPattern {
public:
    explicit StatsConeBulletPattern(CombatStats stats) : _stats(std::move(stats)) {}
    void Resolve(const BulletSpawnContext& context, std::vector<BulletFirePoint>& result) const override;

private:
    CombatStats _stats;
};

}  // namespace game

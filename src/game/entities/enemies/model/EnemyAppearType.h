#pragma once

namespace game {

class EnemyData;

/// Where an enemy comes out.
enum class EnemyAppearType { Wall = 0, Floor = 1 };
REFLECT_ENUM(EnemyAppearType, Wall, Floor);

/// An enemy as whoever sends it into the game sees it: first data and health, then active, then damage, then placed,
/// then one of the three beginnings.
class IWaveSpawner {
public:
    virtual ~IWaveSpawner() = default;

    virtual void SetData(const Ptr<EnemyData>& data) = 0;
    virtual void ResetDamage() = 0;
    virtual void ResetHealth() = 0;
    virtual void Activate() = 0;
    virtual void Deactivate() = 0;

    virtual void SetAt(Vector3 position, Vector3 direction) = 0;
    /// It also belongs there: it goes with that object.
    virtual void SetAt(const Ref<Transform>& parent, Vector3 direction) = 0;
    virtual void SetAppearType(EnemyAppearType type) = 0;

    /// Comes out and walks the scene's paths.
    virtual void WaveAttackSpawn() = 0;
    /// Guards that point.
    virtual void ZoneIdle(const Ref<Transform>& point) = 0;
    /// Comes out, and walks to the point that it guards.
    virtual void ZoneAppear(const Ref<Transform>& point) = 0;
};

}  // namespace game

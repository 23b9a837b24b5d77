#pragma once

namespace game {

/// Brings units into the scene. Each scene with a crew binds one: LevelSquadUnitsManager or RaidSquadUnitsManager.
class ISquadUnitsManager {
public:
    virtual ~ISquadUnitsManager() = default;
    /// The index is the unit's place in the squad, which has its point in the scene; -1 for one without, which needs a
    /// point. A unit that is there already comes to the point.
    virtual Ref<SquadUnitCharacterController> SpawnNewUnit(const UnitSquadData& unitData, int index,
                                                           const Ref<Transform>& point) = 0;
};

}  // namespace game

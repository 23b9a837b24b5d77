#pragma once

#include "engine/data/OrderedMap.h"
#include "game/entities/squad/units/ISquadUnitsManager.h"

namespace game {

/// Keeps the scene's units, and gives each of them the scene's services.
class BaseSquadUnitsManager : public InstallerComponent, public ISquadUnitsManager {
public:
    void Construct(Container& container, SquadService& squadService);

    /// Kills one of the living, for developers.
    void SimpleKillRandomUnit();

    void OnDestroy() override { subscriptions.Clear(); }

    DECLARE_REFLECTION(BaseSquadUnitsManager)

protected:
    /// A new one at that point.
    Ref<SquadUnitCharacterController> Spawn(const UnitSquadData& unitData, const Ref<Transform>& point);
    Ref<SquadUnitCharacterController> Find(std::string_view unitId) const;
    std::vector<Ref<SquadUnitCharacterController>> Living() const;

    Ref<SquadService> squadService;
    OrderedMap<std::string, Ref<SquadUnitCharacterController>> units;  // by their ids
    Subscriptions subscriptions;

private:
    Ref<Container> _container;
};

/// At home. Whoever the player takes along appears, and whoever she leaves behind goes.
class LevelSquadUnitsManager final : public BaseSquadUnitsManager {
public:
    void Install(Container& container) override;

    /// The level begins.
    void Initialize();
    Ref<SquadUnitCharacterController> SpawnNewUnit(const UnitSquadData& unitData, int index,
                                                   const Ref<Transform>& point) override;

    DECLARE_REFLECTION(LevelSquadUnitsManager, BaseSquadUnitsManager)

private:
    void OnUnitCardDataChanged(const std::string& unitId);
    Ref<Transform> PointOf(int selectorId) const;
    void Adopt(const UnitSquadData& unitData, int selectorId);

    std::vector<Ref<Transform>> _squadPoints;  // by the places of the squad
    // A unit that the scene has from its beginning, for those who have it in their squad
    Optional<SquadUnitCharacterController> _firstUnit;
    std::string _firstUnitId;
    Optional<Transform> _firstUnitPoint;
    int _nextIndex = 5;  // of the next unit without a place in the squad
};

/// In raids the squad is the same from beginning to end.
class RaidSquadUnitsManager final : public BaseSquadUnitsManager {
public:
    void Install(Container& container) override;

    /// Before Initialize, when a visit begins: nobody begins it lying down.
    void RestBeforeVisit();
    /// The hero has her place. Points are shared if there are fewer than units.
    void Initialize(const std::vector<Ref<Transform>>& squadPoints);
    Ref<SquadUnitCharacterController> SpawnNewUnit(const UnitSquadData& unitData, int index,
                                                   const Ref<Transform>& point) override;
    void ReviveAllDeadUnits();

    DECLARE_REFLECTION(RaidSquadUnitsManager, BaseSquadUnitsManager)
};

}  // namespace game

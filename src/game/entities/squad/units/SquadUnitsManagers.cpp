/*
 * Creates the units of the selected squad and keeps them by id for the scene. Construct has to
 * come first, as spawning needs the container and the squad service. Both managers then spawn
 * through SpawnNewUnit, which sets place, data and priority, and mark the unit as belonging to the
 * squad afterwards. At home the manager goes on to follow card changes; in raids it listens only
 * for the request to kill a unit.
 */
#include "game/entities/squad/units/SquadUnitsManagers.h"

#include "game/config/GameConfig.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"

namespace game {

DEFINE_REFLECTION(BaseSquadUnitsManager, NoBase)
DEFINE_REFLECTION(LevelSquadUnitsManager, BaseSquadUnitsManager, _squadPoints, _firstUnit, _firstUnitId,
                  _firstUnitPoint)
REGISTER_TYPE(LevelSquadUnitsManager);
DEFINE_REFLECTION(RaidSquadUnitsManager, BaseSquadUnitsManager)
REGISTER_TYPE(RaidSquadUnitsManager);

void BaseSquadUnitsManager::Construct(Container& container, SquadService& service) {
    _container = container;
    squadService = service;
}

// Stores the unit under its id in place of any earlier entry and doesn't destroy the earlier unit.
// Whoever may meet an id twice has to look with Find first, as the level's SpawnNewUnit does.
Ref<SquadUnitCharacterController> BaseSquadUnitsManager::Spawn(const UnitSquadData& unitData,
                                                               const Ref<Transform>& point) {
    const Ptr<SceneObject>& body = unitData.IsOverrideDefaultPrefab
                                       ? unitData.WholeOverridePrefab
                                       : GameConfig::Instance->SquadsConfig->General.DefaultUnitHolder;
    const Ref<SquadUnitCharacterController> unit = _container->Instantiate(
        *body->Get<SquadUnitCharacterController>(), {.Position = point->Position(), .Rotation = point->Rotation()});
    unit->SetPoint(point);
    unit->SetSquadUnitData(unitData);
    units[unitData.Id] = unit;
    return unit;
}

Ref<SquadUnitCharacterController> BaseSquadUnitsManager::Find(std::string_view unitId) const {
    const auto unit = units.find(std::string(unitId));
    return unit == units.end() ? Ref<SquadUnitCharacterController>() : unit->second;
}

// Leaves out empty references as well as the dead, so callers can use each result without a check.
std::vector<Ref<SquadUnitCharacterController>> BaseSquadUnitsManager::Living() const {
    std::vector<Ref<SquadUnitCharacterController>> living;
    for (const auto& [id, unit] : units) {
        if (unit && !unit->IsDead()) living.push_back(unit);
    }
    return living;
}

void BaseSquadUnitsManager::SimpleKillRandomUnit() {
    constexpr int Deadly = 1000;
    const auto living = Living();
    if (living.empty()) return;
    living[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(living.size())))]->SimulateDamage(Deadly);
}

// At home

void LevelSquadUnitsManager::Install(Container& container) {
    container.Bind<LevelSquadUnitsManager, ISquadUnitsManager>().Instance(*this);
}

// Clamps the selector to the list: with three points, -1 gives the first, 1 the second and 7 the
// last, so units beyond the end share the last point. Without points the manager's own place
// serves.
Ref<Transform> LevelSquadUnitsManager::PointOf(int selectorId) const {
    if (_squadPoints.empty()) return Ref<Transform>(Owner().Transform());
    return _squadPoints[std::min(static_cast<size_t>(std::max(0, selectorId)), _squadPoints.size() - 1)];
}

void LevelSquadUnitsManager::Initialize() {
    for (const UnitSquadData* unit : squadService->GetSelectedUnitData()) {
        const SelectedCardData* selector = squadService->TryGetSelectorDataByUnitId(unit->Id);
        if (!selector) continue;
        if (_firstUnit && unit->Id == _firstUnitId) {
            Adopt(*unit, selector->SelectorId);
        } else {
            SpawnNewUnit(*unit, selector->SelectorId, {})->SetInitedFromManager();
        }
    }
    // Has to follow the loop: only then does Find tell whether the scene's own unit was adopted.
    // If it wasn't, it leaves the scene.
    if (_firstUnit && !Find(_firstUnitId)) Destroy(Ref<SceneObject>(_firstUnit->Owner()));
    subscriptions.Add(squadService->OnUnitCardDataChanged, Bind<&LevelSquadUnitsManager::OnUnitCardDataChanged>(this));
    subscriptions.Add(squadService->OnKillSquadUnit, Bind<&BaseSquadUnitsManager::SimpleKillRandomUnit>(this));
}

// Takes the unit that already stands in the scene instead of spawning one. Its own point, if set,
// goes before the squad's.
void LevelSquadUnitsManager::Adopt(const UnitSquadData& unitData, int selectorId) {
    units[unitData.Id] = _firstUnit;
    _firstUnit->SetPoint(_firstUnitPoint.Or(PointOf(selectorId)));
    _firstUnit->SetSquadUnitData(unitData);
    _firstUnit->SetupRVOPriority(selectorId);
    const UnitCardData* card = squadService->TryGetCardDataById(unitData.Id);
    // At level 1, or without a card, the unit isn't sent to its checkpoint position.
    if (card && card->Level > 1) _firstUnit->SetCheckpointPosition();
    _firstUnit->SetInitedFromManager();
}

// Reuses a unit with the same id, moving it to the new place, so an id never has two units here.
Ref<SquadUnitCharacterController> LevelSquadUnitsManager::SpawnNewUnit(const UnitSquadData& unitData, int index,
                                                                       const Ref<Transform>& point) {
    const Ref<Transform> place = point ? point : PointOf(index);
    Ref<SquadUnitCharacterController> unit = Find(unitData.Id);
    if (unit) {
        unit->SetPoint(place);
        unit->SetCheckpointPosition();
    } else {
        unit = Spawn(unitData, place);
    }
    // A negative index means no place in the squad: the first such call gets 5, the next 6.
    unit->SetupRVOPriority(index < 0 ? _nextIndex++ : index);
    return unit;
}

// Brings the scene in line with the card. A selected unit that is missing is spawned, and one that
// joined but is no longer selected is removed. Any other unit takes over the card's changes, and
// may then join.
void LevelSquadUnitsManager::OnUnitCardDataChanged(const std::string& unitId) {
    const UnitSquadData* unitData = squadService->TryGetUnitMainDataById(unitId);
    if (!unitData) return;
    const SelectedCardData* selector = squadService->TryGetSelectorDataByUnitId(unitId);
    const Ref<SquadUnitCharacterController> unit = Find(unitId);
    if (!unit) {
        if (selector) SpawnNewUnit(*unitData, selector->SelectorId, {})->SetInitedFromManager();
        return;
    }
    if (!selector && unit->IsInitedFromUnitManager()) {
        // The local reference is a copy, so it still leads to the unit after its entry is erased.
        units.erase(unitId);
        return Destroy(Ref<SceneObject>(unit->Owner()));
    }
    unit->OnCardUpdated();
    // A unit still waiting for its rescue doesn't join, even when selected; one that has joined
    // needs no new point or priority.
    if (!selector || !unit->IsNpcActivated() || unit->IsInitedFromUnitManager()) return;
    unit->SetPoint(PointOf(selector->SelectorId));
    unit->SetupRVOPriority(selector->SelectorId);
    unit->SetInitedFromManager();
}

// In raids

void RaidSquadUnitsManager::Install(Container& container) {
    container.Bind<RaidSquadUnitsManager, ISquadUnitsManager>().Instance(*this);
}

// Works on the squad service's data alone, so it needs no spawned units.
void RaidSquadUnitsManager::RestBeforeVisit() {
    for (const UnitSquadData* unit : squadService->GetSelectedUnitData()) squadService->ResetUnitDeathDate(unit->Id);
}

void RaidSquadUnitsManager::Initialize(const std::vector<Ref<Transform>>& squadPoints) {
    const std::vector<const UnitSquadData*> squad = squadService->GetSelectedUnitData();
    for (size_t index = 0; index < squad.size(); ++index) {
        // With two points, units 0, 1 and 2 get points 0, 1 and 0. The check for an empty list
        // also prevents a division by zero; the empty point then makes SpawnNewUnit use the
        // manager's own place.
        const Ref<Transform> point = squadPoints.empty() ? Ref<Transform>() : squadPoints[index % squadPoints.size()];
        SpawnNewUnit(*squad[index], static_cast<int>(index), point)->SetInitedFromManager();
    }
    subscriptions.Add(squadService->OnKillSquadUnit, Bind<&BaseSquadUnitsManager::SimpleKillRandomUnit>(this));
}

Ref<SquadUnitCharacterController> RaidSquadUnitsManager::SpawnNewUnit(const UnitSquadData& unitData, int index,
                                                                      const Ref<Transform>& point) {
    const Ref<SquadUnitCharacterController> unit = Spawn(unitData, point ? point : Ref<Transform>(Owner().Transform()));
    unit->SetupRVOPriority(index);
    return unit;
}

// Only raises each dead unit's request; whoever listens to it does the reviving.
void RaidSquadUnitsManager::ReviveAllDeadUnits() {
    for (const auto& [id, unit] : units) {
        if (unit && unit->IsDead()) unit->RequestRevive();
    }
}

}  // namespace game

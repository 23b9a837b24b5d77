/*
 * Steps that lead the hand over the raid map, to a raid's point and to its start button. The base
 * step listens to screen changes and to the opening of the map, and looks again each time;
 * NextPress then picks the target from the present state, so no step remembers how far she came.
 * Point and start steps complete on a click that carries their own raid's ID.
 */
#include "game/tasks/steps/RaidMapSubtasks.h"

#include "game/home/stations/IFuelService.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/ui/states/UISMController.h"

namespace game {

void FillUpForLesson(IFuelService& fuel) {
    constexpr int MinimumRequiredFuel = 21;
    // Tops up to 21 and never takes away: with 15 in store 6 are added, with 21 or more nothing.
    // Calling it again is therefore harmless.
    if (const int missing = MinimumRequiredFuel - fuel.CurrentFuel(); missing > 0) fuel.AddFuel(missing);
}

RaidMapSubtask::RaidMapSubtask(const std::string& taskId, Container& container,
                               const TowerDefenseRaidStartTutorialData& tutorial, RaidGoal goal, std::string press,
                               std::string line)
    : HandSubtask(taskId, container.Resolve<ITutorialProvider>(), "", std::move(line)),
      flow(container.Resolve<IRaidMapTutorialFlowService>()),
      goal(std::move(goal)),
      _map(container.Resolve<IRaidMapService>()),
      _screens(container.Resolve<UISMController>()),
      _openPress(tutorial.OpenMapTutorialId),
      _press(std::move(press)) {}

void RaidMapSubtask::Initialize() {
    Heard.Add(_screens.OnStateChangedWithType, Bind<&RaidMapSubtask::Look>(this));
    Heard.Add(flow.OnMapOpened, Bind<&RaidMapSubtask::Look>(this));
    // Needed once by hand, as the events above tell only of later changes.
    LeadOn();
}

bool RaidMapSubtask::IsMapOpen() const { return _map.IsOpen(); }

std::string RaidMapSubtask::NextPress() const {
    if (IsMapOpen()) return _press;
    // Off the map the hand points at the opening button only in the InGame state; an empty name in
    // other states means no target.
    return _screens.CurrentState() == UIType::InGame ? _openPress : "";
}

void RaidMapPointSelectSubtask::Initialize() {
    RaidMapSubtask::Initialize();
    Heard.Add(flow.OnRaidPointClicked, Bind(this, [this](const std::string& raidId) {
                  // Clicks on other raids are ignored, and a second click can't complete the step
                  // again.
                  if (raidId == goal.RaidId && !IsComplete()) Complete();
              }));
}

void RaidMapStartRaidSubtask::Initialize() {
    RaidMapSubtask::Initialize();
    Heard.Add(flow.OnShownRaidChanged, Bind<&RaidMapStartRaidSubtask::Look>(this));
    Heard.Add(flow.OnStartRaidClicked, Bind(this, [this](const std::string& raidId) {
                  if (raidId == goal.RaidId && !IsComplete()) Complete();
              }));
}

std::string RaidMapStartRaidSubtask::NextPress() const {
    // The point comes first while the map shows another raid; otherwise the base chooses between
    // the start button and the way to the map.
    return IsMapOpen() && flow.ShownRaidId() != goal.RaidId ? _pointPress : RaidMapSubtask::NextPress();
}

LootRaidMapStartRaidSubtask::LootRaidMapStartRaidSubtask(const std::string& taskId, Container& container,
                                                         const TowerDefenseRaidStartTutorialData& tutorial,
                                                         RaidGoal goal)
    : RaidMapStartRaidSubtask(taskId, container, tutorial, std::move(goal)), _fuel(container.Resolve<IFuelService>()) {}

void LootRaidMapStartRaidSubtask::Initialize() {
    // Before the base, so that the fuel is there when the hand begins to lead.
    FillUpForLesson(_fuel);
    RaidMapStartRaidSubtask::Initialize();
}

}  // namespace game

#include "game/tasks/steps/RaidMapSubtasks.h"

#include "engine/container/Container.h"
#include "engine/drawing/Sprite.h"
#include "game/base/stations/IFuelService.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/ui/states/UISMController.h"

namespace game {

void FillUpForLesson(IFuelService& fuel) {
    constexpr int MinimumRequiredFuel = 21;
    if (const int missing = MinimumRequiredFuel - fuel.CurrentFuel(); missing > 0) fuel.AddFuel(missing);
}

// ---- Onto the map

RaidMapOpenSubtask::RaidMapOpenSubtask(const std::string& taskId, Container& container,
                                       const TowerDefenseRaidStartTutorialData& tutorial)
    : HandSubtask(taskId, container.Resolve<ITutorialProvider>(), tutorial.OpenMapTutorialId),
      _map(container.Resolve<IRaidMapService>()),
      _flow(container.Resolve<IRaidMapTutorialFlowService>()),
      _screens(container.Resolve<UISMController>()),
      _message(tutorial.ShowOpenMapMessage ? tutorial.OpenMapMessage : "") {}

bool RaidMapOpenSubtask::CanAutoComplete() { return _map.IsOpen(); }

void RaidMapOpenSubtask::Initialize() {
    Heard.Add(_screens.OnStateChangedWithType, Bind(this, [this](UIType type) {
                  if (type == UIType::InGame) Lead();
              }));
    if (_screens.CurrentState() == UIType::InGame) Lead();
}

void RaidMapOpenSubtask::Lead() {
    if (std::exchange(_isLeading, true)) return;
    Heard.Add(_flow.OnOpenButtonClicked, Bind<&RaidMapOpenSubtask::HandleButton>(this));
    Heard.Add(_flow.OnMapOpened, Bind(this, [this] {
                  if (_isOpenRequested && !IsComplete()) Complete();
              }));
    ShowHand();
    if (!_message.empty()) Tutorials().ShowMessage(_message);
}

void RaidMapOpenSubtask::HandleButton() {
    _isOpenRequested = true;
    Tutorials().HideMessage();
    HideHand();
}

void RaidMapOpenSubtask::Dispose() {
    HandSubtask::Dispose();
    if (std::exchange(_isLeading, false)) Tutorials().HideMessage();
}

// ---- To the raid

RaidMapPointSelectSubtask::RaidMapPointSelectSubtask(const std::string& taskId, Container& container,
                                                     const TowerDefenseRaidStartTutorialData& tutorial,
                                                     std::string raidId)
    : HandSubtask(taskId, container.Resolve<ITutorialProvider>(), tutorial.SelectRaidPointTutorialId),
      _flow(container.Resolve<IRaidMapTutorialFlowService>()),
      _raidId(std::move(raidId)) {}

void RaidMapPointSelectSubtask::Initialize() {
    Heard.Add(_flow.OnRaidPointClicked, Bind(this, [this](const std::string& raidId) {
                  if (raidId == _raidId && !IsComplete()) Complete();
              }));
    ShowHand();
}

// ---- Off

RaidMapStartRaidSubtask::RaidMapStartRaidSubtask(const std::string& taskId, Container& container,
                                                 const TowerDefenseRaidStartTutorialData& tutorial, RaidGoal goal)
    : HandSubtask(taskId, container.Resolve<ITutorialProvider>(), tutorial.StartRaidTutorialId),
      _flow(container.Resolve<IRaidMapTutorialFlowService>()),
      _goal(std::move(goal)) {}

void RaidMapStartRaidSubtask::Initialize() {
    Heard.Add(_flow.OnStartRaidClicked, Bind(this, [this](const std::string& raidId) {
                  if (raidId == _goal.RaidId && !IsComplete()) Complete();
              }));
    ShowHand();
}

LootRaidMapStartRaidSubtask::LootRaidMapStartRaidSubtask(const std::string& taskId, Container& container,
                                                         const TowerDefenseRaidStartTutorialData& tutorial,
                                                         RaidGoal goal)
    : RaidMapStartRaidSubtask(taskId, container, tutorial, std::move(goal)), _fuel(container.Resolve<IFuelService>()) {}

void LootRaidMapStartRaidSubtask::Initialize() {
    FillUpForLesson(_fuel);
    RaidMapStartRaidSubtask::Initialize();
}

}  // namespace game

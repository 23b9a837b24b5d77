#pragma once

#include "engine/data/Reflect.h"
#include "game/tasks/steps/HandSubtask.h"
#include "game/tasks/steps/RaidSubtasks.h"

// The way to the first raid, step by step: onto the map, to the raid's point, off.

namespace game {

class IFuelService;
class IRaidMapService;
class IRaidMapTutorialFlowService;
class UISMController;

struct TowerDefenseRaidStartTutorialData {
    std::string OpenMapTutorialId = "raid_map_open_button_tutorial";
    bool ShowOpenMapMessage = true;
    std::string OpenMapMessage = "Open the raids map.";
    std::string SelectRaidPointTutorialId = "raid_map_point_tutorial";
    std::string StartRaidTutorialId = "raid_map_start_button_tutorial";
    REFLECT(TowerDefenseRaidStartTutorialData, OpenMapTutorialId, ShowOpenMapMessage, OpenMapMessage,
            SelectRaidPointTutorialId, StartRaidTutorialId)
};

/// Waits for the heads-up display, which has the button. Only that button counts.
class RaidMapOpenSubtask final : public HandSubtask {
public:
    RaidMapOpenSubtask(const std::string& taskId, Container& container,
                       const TowerDefenseRaidStartTutorialData& tutorial);
    bool CanAutoComplete() override;
    void Dispose() override;

private:
    void Initialize() override;
    void Lead();
    void HandleButton();

    IRaidMapService& _map;
    IRaidMapTutorialFlowService& _flow;
    UISMController& _screens;
    std::string _message;
    bool _isLeading = false;
    bool _isOpenRequested = false;
};

class RaidMapPointSelectSubtask final : public HandSubtask {
public:
    RaidMapPointSelectSubtask(const std::string& taskId, Container& container,
                              const TowerDefenseRaidStartTutorialData& tutorial, std::string raidId);
    bool CanAutoComplete() override { return false; }

private:
    void Initialize() override;
    IRaidMapTutorialFlowService& _flow;
    std::string _raidId;
};

class RaidMapStartRaidSubtask : public HandSubtask {
public:
    RaidMapStartRaidSubtask(const std::string& taskId, Container& container,
                            const TowerDefenseRaidStartTutorialData& tutorial, RaidGoal goal);
    bool CanAutoComplete() override { return _goal.IsRunning() || _goal.IsWon(); }
    void Hint(TaskHintType type) override { RequestHint(type, _goal.Button()); }

protected:
    void Initialize() override;

private:
    IRaidMapTutorialFlowService& _flow;
    RaidGoal _goal;
};

/// The first haul needs fuel that she may have spent: the step gives what is missing.
class LootRaidMapStartRaidSubtask final : public RaidMapStartRaidSubtask {
public:
    LootRaidMapStartRaidSubtask(const std::string& taskId, Container& container,
                                const TowerDefenseRaidStartTutorialData& tutorial, RaidGoal goal);
    void Hint(TaskHintType) override {}

private:
    void Initialize() override;
    IFuelService& _fuel;
};

/// So that a raid with a lesson never fails for want of it.
void FillUpForLesson(IFuelService& fuel);

}  // namespace game

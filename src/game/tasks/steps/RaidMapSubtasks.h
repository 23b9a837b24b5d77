#pragma once

#include "game/tasks/steps/HandSubtask.h"
#include "game/tasks/steps/RaidSubtasks.h"

// The way to the first raid, step by step: onto the map, to the raid's point, off.

namespace game {

class IFuelService;
class IRaidMapService;
class IRaidMapTutorialFlowService;

struct TowerDefenseRaidStartTutorialData {
    std::string OpenMapTutorialId = "raid_map_open_button_tutorial";
    bool ShowOpenMapMessage = true;
    std::string OpenMapMessage = "Open the raids map.";
    std::string SelectRaidPointTutorialId = "raid_map_point_tutorial";
    std::string StartRaidTutorialId = "raid_map_start_button_tutorial";
    REFLECT(TowerDefenseRaidStartTutorialData, OpenMapTutorialId, ShowOpenMapMessage, OpenMapMessage,
            SelectRaidPointTutorialId, StartRaidTutorialId)
};

/// Onto the map first, from wherever she is: who has closed it is led back. Who has won the raid already needs no
/// lesson.
class RaidMapSubtask : public HandSubtask {
public:
    bool CanAutoComplete() override { return goal.IsRunning() || goal.IsWon(); }

protected:
    /// What to press there.
    RaidMapSubtask(const std::string& taskId, Container& container, const TowerDefenseRaidStartTutorialData& tutorial,
                   RaidGoal goal, std::string press, std::string line = "");
    void Initialize() override;
    bool IsMapOpen() const;
    std::string NextPress() const override;

    IRaidMapTutorialFlowService& flow;
    RaidGoal goal;

private:
    IRaidMapService& _map;
    UISMController& _screens;
    std::string _openPress;
    std::string _press;
};

class RaidMapOpenSubtask final : public RaidMapSubtask {
public:
    RaidMapOpenSubtask(const std::string& taskId, Container& container,
                       const TowerDefenseRaidStartTutorialData& tutorial, RaidGoal goal)
        : RaidMapSubtask(taskId, container, tutorial, std::move(goal), "",
                         tutorial.ShowOpenMapMessage ? tutorial.OpenMapMessage : "") {}
    bool CanAutoComplete() override { return IsMapOpen() || RaidMapSubtask::CanAutoComplete(); }
};

class RaidMapPointSelectSubtask final : public RaidMapSubtask {
public:
    RaidMapPointSelectSubtask(const std::string& taskId, Container& container,
                              const TowerDefenseRaidStartTutorialData& tutorial, RaidGoal goal)
        : RaidMapSubtask(taskId, container, tutorial, std::move(goal), tutorial.SelectRaidPointTutorialId) {}

private:
    void Initialize() override;
};

class RaidMapStartRaidSubtask : public RaidMapSubtask {
public:
    RaidMapStartRaidSubtask(const std::string& taskId, Container& container,
                            const TowerDefenseRaidStartTutorialData& tutorial, RaidGoal goal)
        : RaidMapSubtask(taskId, container, tutorial, std::move(goal), tutorial.StartRaidTutorialId),
          _pointPress(tutorial.SelectRaidPointTutorialId) {}
    void Hint(TaskHintType type) override { RequestHint(type, goal.Button()); }

protected:
    void Initialize() override;

private:
    /// Who has closed the raid's panel is led back to its point.
    std::string NextPress() const override;
    std::string _pointPress;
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

/*
 * Declares the two hand-led squad lessons and the settings they are built from. Each TaskData
 * class owns a reflected settings struct and hands it to its task in CreateTask. Both tasks are
 * StagedTasks set up in their constructors, but only the upgrade lesson steps in at Initialize,
 * for which it keeps the squad service.
 */
#pragma once

#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class IFeatureUnlockPresenter;
struct SquadLesson;

struct UnitEquipTutorialData {
    std::string openSquadPanelID = "squad_panel_open_click";
    std::string closeSquadPanelID = "squad_panel_close_click";
    std::string equipUnitTutorialID = "squad_panel_equip_click";
    bool isOpenPanelMessage = true;
    std::string openSquadpPanelMessage = "Tap the button to open Squad panel.";
    // AS gives each field its reflected name apart from the member's own, so
    // openSquadpPanelMessage goes by "OpenSquadPanelMessage". Keep the quoted names when renaming
    // members, or existing data no longer matches.
    REFLECT(UnitEquipTutorialData, AS(openSquadPanelID, "OpenSquadPanelID"), AS(closeSquadPanelID, "CloseSquadPanelID"),
            AS(equipUnitTutorialID, "EquipUnitTutorialID"), AS(isOpenPanelMessage, "IsOpenPanelMessage"),
            AS(openSquadpPanelMessage, "OpenSquadPanelMessage"))
};

/// Take a unit into the squad, led by the hand.
class SquadUnitEquipTutorialTask final : public StagedTask {
public:
    SquadUnitEquipTutorialTask(std::string id, TaskInfo info, const UnitEquipTutorialData& tutorial,
                               const SquadLesson& lesson, IFeatureUnlockPresenter& presenter);
};

class UnitEquipTutorialTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    UnitEquipTutorialData _tutorialData;
    DECLARE_REFLECTION(UnitEquipTutorialTaskData, TaskData)
};

// Has no id for closing the panel: the upgrade task passes an empty one to that step.
struct UnitUpgradeTutorialData {
    std::string openSquadPanelID = "squad_panel_open_click";
    bool isOpenPanelMessage = true;
    std::string openSquadpPanelMessage = "Tap the button to open Squad panel.";
    float maskBackgroundAlpha = 0.15f;
    REFLECT(UnitUpgradeTutorialData, AS(openSquadPanelID, "OpenSquadPanelID"),
            AS(isOpenPanelMessage, "IsOpenPanelMessage"), AS(openSquadpPanelMessage, "OpenSquadPanelMessage"),
            AS(maskBackgroundAlpha, "MaskBackgroundAlpha"))
};

/// Improve a unit of the squad, led by the hand. Who lacks the cards for it gets them, and who has learnt it by herself
/// and has nobody left to improve is done.
class SquadUnitUpgradeTutorialTask final : public StagedTask {
public:
    // SquadLesson is only forward declared here, which is enough to declare a by-value parameter.
    // Code that calls this needs the full type.
    SquadUnitUpgradeTutorialTask(std::string id, TaskInfo info, const UnitUpgradeTutorialData& tutorial,
                                 SquadLesson lesson, IFeatureUnlockPresenter& presenter);

private:
    // Runs ahead of the base version and can complete the task without reaching it.
    void Initialize() override;
    // Taken from the lesson and held by reference, so the service must outlive the task.
    SquadService& _squad;
};

class UnitUpgradeTutorialTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    UnitUpgradeTutorialData _tutorialData;
    DECLARE_REFLECTION(UnitUpgradeTutorialTaskData, TaskData)
};

}  // namespace game

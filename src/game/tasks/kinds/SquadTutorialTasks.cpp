/*
 * Builds the two guided squad lessons, equip and upgrade, as staged tasks from their serialized
 * settings. CreateTask makes a SquadLesson from the container and passes it on, and the
 * constructor adds the stages in playing order: wait for the unlock, open the panel, pick a card,
 * act on it, close the panel. The closing step doubles as progress writer. The upgrade lesson also
 * looks at the squad before its stages start, and may finish at once or hand out cards first.
 */
#include "game/tasks/kinds/SquadTutorialTasks.h"

#include "game/entities/squad/SquadService.h"
#include "game/tasks/steps/SquadPanelSubtasks.h"
#include "game/tasks/steps/WaitFeatureUnlockSubtask.h"

namespace game {

DEFINE_REFLECTION(UnitEquipTutorialTaskData, TaskData, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(UnitEquipTutorialTaskData);
DEFINE_REFLECTION(UnitUpgradeTutorialTaskData, TaskData, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(UnitUpgradeTutorialTaskData);

SquadUnitEquipTutorialTask::SquadUnitEquipTutorialTask(std::string id, TaskInfo info,
                                                       const UnitEquipTutorialData& tutorial, const SquadLesson& lesson,
                                                       IFeatureUnlockPresenter& presenter)
    : StagedTask(std::move(id), std::move(info)) {
    // Made ahead of its stage and kept, because one and the same object has to be both the last
    // stage and the progress writer.
    const auto close = New<SquadPanelCloseSubtask>(ID(), lesson, tutorial.closeSquadPanelID);
    AddStage({New<WaitFeatureUnlockSubtask>(ID(), presenter)});
    // With isOpenPanelMessage off, the step gets an empty string and the configured text is
    // ignored.
    AddStage({New<SquadWindowOpenSubtask>(
        ID(), lesson, tutorial.isOpenPanelMessage ? tutorial.openSquadpPanelMessage : std::string())});
    AddStage({New<SquadUnitCardSelectSubtask>(ID(), lesson)});
    AddStage({New<SquadUnitGrantUpgradeOrbsSubtask>(ID(), lesson),
              New<SquadUnitCardEquipSubtask>(ID(), lesson, tutorial.equipUnitTutorialID)});
    AddStage({close});
    AddProgressWriter(close);
}

Ptr<ITask> UnitEquipTutorialTaskData::CreateTask(Container& container) const {
    return New<SquadUnitEquipTutorialTask>(Id(), Info(), _tutorialData,
                                           SquadLesson(container, _tutorialData.openSquadPanelID),
                                           container.Resolve<IFeatureUnlockPresenter>());
}

SquadUnitUpgradeTutorialTask::SquadUnitUpgradeTutorialTask(std::string id, TaskInfo info,
                                                           const UnitUpgradeTutorialData& tutorial, SquadLesson lesson,
                                                           IFeatureUnlockPresenter& presenter)
    : StagedTask(std::move(id), std::move(info)), _squad(lesson.Squad) {
    // The lesson comes in by value, so this changes only the task's own copy. It must be set
    // before the steps below are made from it.
    lesson.MaskAlpha = tutorial.maskBackgroundAlpha;
    const auto close = New<SquadPanelCloseSubtask>(ID(), lesson, "");
    AddStage({New<WaitFeatureUnlockSubtask>(ID(), presenter)});
    AddStage({New<SquadWindowOpenSubtask>(
        ID(), lesson, tutorial.isOpenPanelMessage ? tutorial.openSquadpPanelMessage : std::string())});
    AddStage({New<SquadUpgradeUnitCardSelectSubtask>(ID(), lesson)});
    AddStage({New<SquadUnitGrantUpgradeOrbsSubtask>(ID(), lesson), New<SquadUnitCardUpgradeSubtask>(ID(), lesson)});
    AddStage({close});
    AddProgressWriter(close);
}

void SquadUnitUpgradeTutorialTask::Initialize() {
    std::vector<const UnitCardData*> units = _squad.GetAllCardData();
    // Units outside the squad and those with a target of 0 drop out, so the checks and the gift
    // below concern only the rest.
    std::erase_if(units, [](const UnitCardData* unit) { return !unit->IsEquipped || unit->TargetCardAmount == 0; });
    // The test for an empty list also guards units[0] further down. If even one unit can be
    // upgraded already, nobody gets a gift.
    if (!units.empty() && std::ranges::none_of(units, &UnitCardData::IsCanUpgrade)) {
        // A level above 1 shows that an upgrade was done before. The task then ends without its
        // stages ever being initialized.
        if (std::ranges::any_of(units, [](const UnitCardData* unit) { return unit->Level > 1; }))
            return Complete(false);
        // Only the first unit is topped up, and just to its target: with 4 cards of 10 it gets 6.
        _squad.AddCardToUnit(units[0]->CardUnitId, units[0]->TargetCardAmount - units[0]->CurrentCardAmount);
    }
    // Comes last, so that the steps start with the cards already handed out.
    StagedTask::Initialize();
}

Ptr<ITask> UnitUpgradeTutorialTaskData::CreateTask(Container& container) const {
    return New<SquadUnitUpgradeTutorialTask>(Id(), Info(), _tutorialData,
                                             SquadLesson(container, _tutorialData.openSquadPanelID),
                                             container.Resolve<IFeatureUnlockPresenter>());
}

}  // namespace game

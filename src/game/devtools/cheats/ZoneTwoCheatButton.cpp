/*
 * Writes a set of progress through the save services on one press, then saves and reloads the
 * current level. The tool level and the lists of ids and data are reflected fields, and nothing
 * here fills the lists. The order counts: ForceSave follows all the changes, and the reload
 * follows the save.
 */
#include "game/entities/tools/IToolProgressService.h"
#include "game/home/repairs/RepairableController.h"
#include "game/home/repairs/RepairableData.h"
#include "game/loot/ILootableSaveService.h"
#include "game/loot/IPickUpSaveHandler.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/save/ExtraObjectsSaveHandler.h"
#include "game/save/ISaveService.h"
#include "game/scenes/SceneController.h"
#include "game/story/cutscenes/CutsceneData.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {
namespace {

/// Makes the camp as players have it when they come to the next land.
class ZoneTwoCheatButton final : public BaseButton {
public:
    struct Services : Dependencies {
        ::game::SceneController& SceneController;
        ISaveService& Saves;
        ExtraObjectsSaveHandler& SavedObjects;
        ILootableSaveService& Lootables;
        ICutscenesSaveHandler& Cutscenes;
        IPickUpSaveHandler& PickUps;
        ILootRaidService& LootRaids;
        IToolProgressService& ToolProgress;
    };
    // Services holds references, so it cannot be made empty and filled later; the optional stays
    // empty until Construct emplaces it.
    void Construct(Services services) { _services.emplace(services); }

private:
    void PressAction() override {
        constexpr int LootRaids = 3;
        BaseButton::PressAction();
        _services->ToolProgress.SetLevel(_toolLevel);
        for (const std::string& id : _pickUp) _services->PickUps.AddID(id);
        _services->LootRaids.SetCompletedRaidCount(LootRaids);
        for (const uint32_t id : _lootableToSave) _services->Lootables.Save(id, 0);
        for (const std::string& id : _extraObjectSaverList) _services->SavedObjects.SaveObject(id);
        for (const Ptr<CutsceneData>& cutscene : _cutsceneList) _services->Cutscenes.MarkShowed(cutscene->SaveId());
        Repair();
        _services->Saves.ForceSave();
        // The load waits three frames after the save; Forget lets it run on with nobody waiting
        // for the result.
        AfterFrames(3, Bind(this, [this] { _services->SceneController.LoadCurrentLevel().Forget(); }));
    }
    void Repair() {
        // Inactive objects are searched too, so a repairable that is switched off in the scene is
        // also found.
        for (const Ref<RepairableController>& repairable : FindAll<RepairableController>(Inactive::Include)) {
            // Matched by its data: a repairable whose data is not in the list is left as it is.
            if (std::ranges::find(_repairableToBuild, repairable->Data()) != _repairableToBuild.end()) {
                repairable->RepairableCheat();
            }
        }
    }

    int _toolLevel = 7;
    std::vector<Ptr<RepairableData>> _repairableToBuild;
    std::vector<std::string> _pickUp;
    std::vector<uint32_t> _lootableToSave;
    std::vector<Ptr<CutsceneData>> _cutsceneList;
    std::vector<std::string> _extraObjectSaverList;
    std::optional<Services> _services;
    REFLECT_DERIVED(ZoneTwoCheatButton, BaseButton, _toolLevel, _repairableToBuild, _pickUp, _lootableToSave,
                    _cutsceneList, _extraObjectSaverList)
};
REGISTER_TYPE(ZoneTwoCheatButton);

}  // namespace
}  // namespace game

#pragma once

#include "game/tasks/steps/HandSubtask.h"

// Lessons about equipment. A hand leads to the end of each step from wherever the player is: who opens or closes other
// windows on the way is led back, and what she did in another way counts, too.

namespace game {

/// How the hand is called on each thing to press.
struct InventoryTaskTutorialData {
    std::string openInventoryTutorialID = "inventory_open_task_click";
    std::string closeInventoryTutorialID = "inventory_close_task_click";
    std::string equipItemTutorialID = "inventory_equip_task_click";
    std::string selectSlotTutorialID = "tutorial_open_slot";
    std::string upgradeItemTutorialID = "inventory_upgrade_task_click";
    std::string closeMergeTutorialID = "inventory_close_merge_task_click";
    std::string applyMergeTutorialID = "inventory_apply_merge_task_click";
    std::string openMergeTutorialID = "inventory_open_merge_task_click";
    bool enableOpenInventoryMessage = true;
    std::string openInventoryMessage = "lesson.inventory";
    REFLECT(InventoryTaskTutorialData, AS(openInventoryTutorialID, "OpenInventoryTutorialID"),
            AS(closeInventoryTutorialID, "CloseInventoryTutorialID"), AS(equipItemTutorialID, "EquipItemTutorialID"),
            AS(selectSlotTutorialID, "SelectSlotTutorialID"), AS(upgradeItemTutorialID, "UpgradeItemTutorialID"),
            AS(closeMergeTutorialID, "CloseMergeTutorialID"), AS(applyMergeTutorialID, "ApplyMergeTutorialID"),
            AS(openMergeTutorialID, "OpenMergeTutorialID"),
            AS(enableOpenInventoryMessage, "EnableOpenInventoryMessage"),
            AS(openInventoryMessage, "OpenInventoryMessage"))
};

}  // namespace game

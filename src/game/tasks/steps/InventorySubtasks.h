#pragma once

#include "game/guidance/HandMark.h"
#include "game/tasks/steps/HandSubtask.h"

// Lessons about equipment. A hand leads to the end of each step from wherever the player is: who opens or closes other
// windows on the way is led back, and what she did in another way counts, too.

namespace game {

class IInventoryService;
class IInventoryUpgradesService;
class IInventoryWindowsProvider;
class InventoryCategorySwitcher;
class InventoryItemData;
class InventoryItemWindow;
class InventoryMergeWindow;
class InventoryWindow;
class ITutorialRegistry;
enum class InventoryCategory;
enum class InventoryItemType;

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

/// What the steps share.
struct InventoryLesson {
    InventoryLesson(Container& container, InventoryTaskTutorialData tutorial);

    IInventoryWindowsProvider& Windows;
    IInventoryService& Inventory;
    IInventoryUpgradesService& Upgrades;
    IResourcesService& Resources;
    IMilestonesService& Milestones;
    ITutorialProvider& Tutorials;
    ITutorialRegistry& Parts;
    InventoryTaskTutorialData Tutorial;
};

class InventorySubtask : public HandSubtask {
public:
    InventorySubtask(const std::string& taskId, const InventoryLesson& lesson, std::string line = "")
        : HandSubtask(taskId, lesson.Tutorials, "", std::move(line)), Lesson(lesson), _mark(lesson.Parts) {}
    void Dispose() override;

protected:
    void Initialize() override { Watch().Forget(); }

    /// What the hand taps on. Empty: nothing.
    struct Press {
        std::string Name;               // the hand's
        Ref<SceneObject> Element = {};  // that has the name only now; none: always
        float Darkness = 0.5f;          // of all else
        bool IsSet() const { return !Name.empty(); }
    };
    static Press On(const Ref<SceneObject>& element, const std::string& name, float darkness = 0.5f) {
        return element ? Press{name, element, darkness} : Press();
    }
    // In the window that lies above all others. Unless a step knows better, that is closed.
    virtual Press NextInInventory(InventoryWindow& window) const;
    virtual Press NextOnItem(InventoryItemWindow& window) const;
    virtual Press NextInMerge(InventoryMergeWindow& window) const;
    /// To another page. Not set when she is there.
    static Press ToPage(InventoryCategory shown, InventoryCategory wanted, const InventoryCategorySwitcher& pages);
    bool IsAnyWindowOpen() const;

    const InventoryLesson Lesson;

private:
    void LeadOn() final;
    Press Next() const;
    /// Every window and every thing may change what comes next, whoever moved it.
    Task<> Watch();

    bool _isWatching = false;
    HandMark _mark;
};

class InventoryWindowOpenSubtask final : public InventorySubtask {
public:
    InventoryWindowOpenSubtask(const std::string& taskId, const InventoryLesson& lesson);
    bool CanAutoComplete() override { return IsAnyWindowOpen(); }
};

/// Wear something of this kind.
class InventoryItemEquipSubtask final : public InventorySubtask {
public:
    InventoryItemEquipSubtask(const std::string& taskId, const InventoryLesson& lesson, Ptr<InventoryItemData> item)
        : InventorySubtask(taskId, lesson), _item(std::move(item)) {}
    bool CanAutoComplete() override;

private:
    Press NextInInventory(InventoryWindow& window) const override;
    Press NextOnItem(InventoryItemWindow& window) const override;
    Ptr<InventoryItemData> _item;
};

/// Improve a place for the first time. What the step costs is given to her once, if she can't pay it.
class InventoryItemUpgradeSubtask final : public InventorySubtask {
public:
    InventoryItemUpgradeSubtask(const std::string& taskId, const InventoryLesson& lesson, InventoryItemType place)
        : InventorySubtask(taskId, lesson), _place(place) {}
    bool CanAutoComplete() override;

private:
    void Provide() override;
    Press NextInInventory(InventoryWindow& window) const override;
    Press NextOnItem(InventoryItemWindow& window) const override;
    InventoryItemType _place;
};

/// Make something better out of things of this kind.
class InventoryMergeItemsSubtask final : public InventorySubtask {
public:
    InventoryMergeItemsSubtask(const std::string& taskId, const InventoryLesson& lesson, Ptr<InventoryItemData> item);
    bool CanAutoComplete() override { return HasMerged(Lesson.Milestones, TaskID()); }
    /// Since this lesson has begun.
    static bool HasMerged(const IMilestonesService& milestones, const std::string& taskId);

private:
    Press NextInInventory(InventoryWindow&) const override { return {Lesson.Tutorial.openMergeTutorialID}; }
    Press NextInMerge(InventoryMergeWindow& window) const override;
    Ptr<InventoryItemData> _item;
    Subscriptions _merges;
};

class InventoryWindowCloseSubtask final : public InventorySubtask {
public:
    using InventorySubtask::InventorySubtask;
    bool CanAutoComplete() override { return !IsAnyWindowOpen(); }
};

}  // namespace game

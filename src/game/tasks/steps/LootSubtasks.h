#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/steps/StepServices.h"

namespace game {

class LootableTaskObject;
class PointerTaskObject;

/// Break all of these. Hints show the nearest that is left.
class LootableDestroySubtask final : public BaseSubtask {
public:
    LootableDestroySubtask(const std::string& taskId, std::vector<Ref<LootableTaskObject>> lootables,
                           Ref<PlayerCharacterController> hero, StepServices services);
    bool CanAutoComplete() override { return CountDestroyed() == _lootables.size(); }
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    void HandleDestroyed();
    bool IsDestroyed(const Ref<LootableTaskObject>& object) const;
    size_t CountDestroyed() const;

    std::vector<Ref<LootableTaskObject>> _lootables;
    Ref<PlayerCharacterController> _hero;
    StepServices _services;
};

enum class TaskHintSettings { Disabled, Enabled };
REFLECT_ENUM(TaskHintSettings, Disabled, Enabled);

struct LootableHitData {
    TaskHintSettings HintSettings = TaskHintSettings::Enabled;
    std::string LootableID;  // as a decimal number
    REFLECT(LootableHitData, HintSettings, LootableID)
};

/// Hit one of these, whether or not her tool is good enough. Hints show the nearest of those that may be shown.
class LootableHitSubtask final : public BaseSubtask {
public:
    LootableHitSubtask(const std::string& taskId, const std::vector<LootableHitData>& lootables,
                       Ref<PlayerCharacterController> hero, StepServices services);
    /// Also when none of them is in the scene.
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;
    std::vector<Ref<PointerTaskObject>> Pointers() const;

private:
    struct Entry {
        Ref<LootableTaskObject> Object;
        bool IsHinted = false;
    };
    void Initialize() override;

    std::vector<Entry> _entries;
    bool _wasHit = false;
    Ref<PlayerCharacterController> _hero;
    StepServices _services;
};

class PickupItemSubtask final : public BaseSubtask {
public:
    PickupItemSubtask(const std::string& taskId, std::string itemId, StepServices services)
        : BaseSubtask(taskId), _itemId(std::move(itemId)), _services(std::move(services)) {}
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    std::string _itemId;
    StepServices _services;
};

}  // namespace game

#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/steps/StepServices.h"

namespace game {

class LootableTaskObject;
class PlayerCharacterController;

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

class PickupItemSubtask final : public BaseSubtask {
public:
    PickupItemSubtask(const std::string& taskId, std::string itemId, StepServices services)
        : BaseSubtask({taskId, "", nullptr}), _itemId(std::move(itemId)), _services(std::move(services)) {}
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    std::string _itemId;
    StepServices _services;
};

}  // namespace game

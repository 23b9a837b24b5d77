#pragma once

#include "game/scenes/level/GeneralLevelSMController.h"

namespace game {

class ITaskFactory;
class LevelSquadUnitsManager;

/// Home: the hero begins where she was last safe, with her crew, and with the task that is next.
class LevelSmController final : public GeneralLevelSMController {
public:
    void Construct(Optional<ITaskProvider> taskProvider, Optional<ITaskFactory> taskFactory,
                   ILevelSaveService& levelSave, Optional<LevelSquadUnitsManager> squadUnits,
                   Optional<UIInformer> informer);
    void Init() override;

    DECLARE_REFLECTION(LevelSmController, GeneralLevelSMController)

protected:
    void CreateStateMachine() override;
    void SetCharacterPosition() override;

private:
    Ref<ITaskProvider> _taskProvider;
    Ref<ITaskFactory> _taskFactory;
    Ref<LevelSquadUnitsManager> _squadUnits;
    Ref<UIInformer> _informer;
    ILevelSaveService* _levelSave = nullptr;
};

}  // namespace game

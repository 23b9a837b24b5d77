#pragma once

#include "engine/data/Reflect.h"
#include "game/scenes/level/LevelStates.h"

namespace game {

class ILevelSaveService;
class PlayerCharacterController;

/// What all levels share. Each kind of level is a class of its own, which adds its states and places the hero.
class GeneralLevelSMController : public StateMachineController<BaseLevelState, LevelType>, public ILevelSM {
public:
    void Construct(Ref<PlayerCharacterController> character, ILevelSaveService& levelSave);

    bool IsInited() const override { return _isInited; }
    void Init() override;
    /// An error on the way is logged and reaches the caller too.
    Ptr<BaseLevelState> SetState(LevelType type) override;

    void OnPause(bool isPaused) override;

    DECLARE_REFLECTION(GeneralLevelSMController)

protected:
    virtual void CreateStateMachine();
    virtual void SetCharacterPosition() {}

    Ref<PlayerCharacterController> _character;

private:
    ILevelSaveService* _levelSave = nullptr;
    bool _isInited = false;
};

}  // namespace game

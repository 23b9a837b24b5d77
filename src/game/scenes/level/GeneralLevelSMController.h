#pragma once

#include "game/audio/MusicController.h"
#include "game/scenes/level/LevelStates.h"

namespace game {

class ILevelSaveService;

/// What all levels share. Each kind of level is a class of its own, which adds its states and places the hero.
class GeneralLevelSMController : public StateMachineController<BaseLevelState, LevelType>, public ILevelSM {
public:
    void Construct(Ref<PlayerCharacterController> character, ILevelSaveService& levelSave,
                   Optional<SoundHandler> soundHandler);

    bool IsInited() const override { return _isInited; }
    void Init() override;
    /// An error on the way is logged and reaches the caller too.
    Ptr<BaseLevelState> SetState(LevelType type) override;

    void OnPause(bool isPaused) override;

    DECLARE_REFLECTION(GeneralLevelSMController)

protected:
    virtual void CreateStateMachine();
    virtual void SetCharacterPosition() {}
    /// Heard as soon as the level begins.
    virtual BackgroundMusicTypes Music() const { return BackgroundMusicTypes::General; }

    Ref<PlayerCharacterController> _character;

private:
    ILevelSaveService* _levelSave = nullptr;
    Optional<SoundHandler> _soundHandler;
    bool _isInited = false;
};

}  // namespace game

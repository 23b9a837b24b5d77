#pragma once

#include "game/scenes/level/GeneralLevelSMController.h"

namespace game {

/// Home: the hero begins where she was last safe.
class LevelSmController final : public GeneralLevelSMController {
    DECLARE_REFLECTION(LevelSmController, GeneralLevelSMController)

protected:
    void CreateStateMachine() override;
    void SetCharacterPosition() override;
};

}  // namespace game

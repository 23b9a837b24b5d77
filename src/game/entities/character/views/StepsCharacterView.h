#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// The sound of each step, by the tag of the ground or of what that belongs to.
class StepsCharacterView final : public CharacterView {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(StepsCharacterView)

private:
    void OnStep();
    void FeelGround();

    float _raycastDistance = 1.2f;
    float _raycastDelay = 1;  // between two looks at the ground
    LayerMask _surfaceMask;
    Ref<SoundHandler> _soundHandler;
    std::string _currentGroundType = "Default";
    double _lastStep = -1e9;
    double _lastRaycast = -1e9;
};

}  // namespace game

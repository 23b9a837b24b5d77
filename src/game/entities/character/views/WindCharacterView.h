#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Keeps the wind's particles around the character without turning them with her.
class WindCharacterView final : public CharacterView {
public:
    void OnInitializing() override;
    void OnLateUpdate() override;
    DECLARE_REFLECTION(WindCharacterView)

private:
    Ref<RigidBody> _characterRb;
    Ref<Transform> _wind;
    Vector3 _positionDifference;
};

}  // namespace game

#pragma once

#include "game/rendering/cameras/CameraContainer.h"

namespace engine {
class CameraFollowBody;
}

namespace game {

class IEnemyRegistry;

/// On the hero: steps back with the cameras that follow her when enemies are near, on screens where little fits beside
/// her.
class FightCameraDistance final : public Component {
public:
    /// In a scene without cameras of its own nothing follows her.
    void Construct(Optional<CameraContainer> cameras, Optional<IEnemyRegistry> enemies);

    /// How many times as far as on a wide screen the camera must stand for a fight to fit into the picture.
    static float InFights();

    void OnLateUpdate() override;
    REFLECT(FightCameraDistance)

private:
    bool IsEnemyNear() const;

    struct Rig {
        Ref<CameraFollowBody> Body;
        Vector3 Offset;  // with which it was made
    };

    std::vector<Rig> _rigs;
    Ref<IEnemyRegistry> _enemies;
    float _stepBack = 0;  // 1: as far as the screen's shape asks for
};

}  // namespace game

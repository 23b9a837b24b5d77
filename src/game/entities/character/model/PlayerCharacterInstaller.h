#pragma once

#include "engine/container/InstallerComponent.h"
#include "engine/data/Reflect.h"
#include "game/Engine.h"

namespace game {

class PlayerCharacterController;

/// Offers the hero to her scene, and what fights need to know of her health.
class PlayerCharacterInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;

private:
    Ref<PlayerCharacterController> _character;

    DECLARE_REFLECTION(PlayerCharacterInstaller)
};

}  // namespace game

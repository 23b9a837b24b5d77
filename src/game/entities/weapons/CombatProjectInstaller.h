#pragma once

#include "engine/container/Container.h"
#include "game/Engine.h"

namespace game {

/// What fights need for the whole run.
class CombatProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game

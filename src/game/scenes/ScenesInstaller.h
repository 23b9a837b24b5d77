#pragma once

#include "engine/container/Container.h"
#include "game/Engine.h"

namespace game {

/// Changing scenes: the loader, its gates and what it cleans up. Needs an ISceneCurtain.
class ScenesInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game

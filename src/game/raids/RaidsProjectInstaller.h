#pragma once

#include "engine/container/Container.h"
#include "game/Engine.h"

namespace game {

class RaidsProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game

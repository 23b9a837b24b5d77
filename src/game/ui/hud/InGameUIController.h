#pragma once

#include "engine/container/InstallerComponent.h"
#include "engine/data/Reflect.h"
#include "game/Engine.h"

namespace game {

/// The heads-up display as a whole. Its scene finds it by itself.
class InGameUIController final : public InstallerComponent {
public:
    void Install(Container& container) override;

    void Activate();
    void Deactivate();

    REFLECT(InGameUIController)
};

}  // namespace game

#pragma once

#include "game/core/BootProfiler.h"

namespace game {

/// Starts what steers a playable scene, in one order, once all its objects are there and before their first frame.
class SceneInitializer final : public Object, public IInitializable {
public:
    explicit SceneInitializer(Container& container);
    void Initialize() override;

private:
    Container& _container;
};

}  // namespace game

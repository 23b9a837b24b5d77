#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <string_view>

namespace game {

class ISceneTaskObject;

/// Finds what tasks speak of in the scene.
class ITaskObjectsRegistry {
public:
    virtual ~ITaskObjectsRegistry() = default;
    /// None if there is no such thing.
    virtual Ref<ISceneTaskObject> TryGetObject(std::string_view id) const = 0;
};

}  // namespace game

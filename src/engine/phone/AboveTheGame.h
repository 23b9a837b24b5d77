#pragma once

#include "engine/objects/Object.h"

namespace engine {

class SceneObject;

/// What a phone shows over the game: it stays when the scene changes. None when the content has no such prefab.
Ref<SceneObject> PlaceAboveTheGame(std::string_view prefab);

}  // namespace engine

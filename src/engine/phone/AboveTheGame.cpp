/*
 * Loads a prefab, puts a copy of it into the project container and keeps that across scene loads;
 * a prefab that can't be loaded gives null.
 */
#include "engine/phone/AboveTheGame.h"

#include "engine/assets/Assets.h"
#include "engine/container/Container.h"
#include "engine/objects/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace engine {

Ref<SceneObject> PlaceAboveTheGame(std::string_view prefab) {
    const Ptr<SceneObject> original = Assets::Load<SceneObject>(prefab);
    if (!original) return nullptr;
    const Ref<SceneObject> copy = ProjectContainer().Instantiate(*original);
    Scenes::KeepAcrossLoads(*copy);
    return copy;
}

}  // namespace engine

/*
 * Finds a scene in the list by its id, or gives the first entry as the default.
 */
#include "game/scenes/AllSceneData.h"

namespace game {

REGISTER_TYPE(SceneData);
REGISTER_TYPE(AllSceneData);

Ptr<SceneData> AllSceneData::GetSceneByID(std::string_view sceneID) const {
    // Empty references in the list are passed over before an id is asked for.
    const auto found =
        std::ranges::find_if(sceneList, [&](const auto& scene) { return scene && scene->ID() == sceneID; });
    return found == sceneList.end() ? Ptr<SceneData>() : *found;
}

Ptr<SceneData> AllSceneData::GetDefault() const { return sceneList.empty() ? Ptr<SceneData>() : sceneList.front(); }

}  // namespace game

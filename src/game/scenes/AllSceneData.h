#pragma once

#include "game/core/ObjectUniqueId.h"

namespace game {

/// One scene: its name for saves and task locations, and the file that it stands in.
class SceneData : public Asset {
public:
    const std::string& ID() const { return _objectUniqueId.ID; }
    const std::string& SceneName() const { return _sceneName; }

private:
    ObjectUniqueId _objectUniqueId;
    std::string _sceneName;

public:
    REFLECT(SceneData, _objectUniqueId, _sceneName)
};

/// "ScriptableObjects/Scene/AllSceneData"
class AllSceneData : public Asset {
public:
    /// None for an unknown id.
    Ptr<SceneData> GetSceneByID(std::string_view sceneID) const;
    /// The first entry.
    Ptr<SceneData> GetDefault() const;

private:
    std::vector<Ptr<SceneData>> sceneList;

public:
    REFLECT(AllSceneData, AS(sceneList, "SceneList"))
};

}  // namespace game

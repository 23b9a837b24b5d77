#pragma once

#include "game/scenes/AllSceneData.h"

namespace game {

class AsyncSceneLoader;
class ILevelSaveService;

/// Knows in which scene the player is, and opens it.
class SceneController final : public Object {
public:
    SceneController(AsyncSceneLoader& sceneLoader, IAssetProvider& resourcesAssetProvider, ILevelSaveService& levelSave)
        : _sceneLoader(sceneLoader), _resourcesAssetProvider(resourcesAssetProvider), _levelSave(levelSave) {}

    void Initialize();
    /// The scene of the last visit; the first one for new players, and when that scene is no longer in the game. False
    /// when it can't be loaded.
    Task<bool> LoadCurrentLevel();
    /// The player's own scene stays the one to come back to. False when it can't be loaded.
    Task<bool> LoadRaidLevel(const SceneData& sceneData);
    void SaveCurrentScene(const std::string& sceneId);

private:
    AsyncSceneLoader& _sceneLoader;
    IAssetProvider& _resourcesAssetProvider;
    ILevelSaveService& _levelSave;
    Ptr<AllSceneData> _allSceneData;
};

}  // namespace game

/*
 * Turns the saved scene id into a scene and hands that scene's name to the loader. Initialize has
 * to succeed before LoadCurrentLevel, which uses the list of scenes without checking it.
 */
#include "game/scenes/SceneController.h"

#include "game/assets/IAssetProvider.h"
#include "game/save/ILevelSaveService.h"
#include "game/scenes/AsyncSceneLoader.h"

namespace game {

void SceneController::Initialize() {
    if (_allSceneData) return;
    const std::string key = "ScriptableObjects/Scene/AllSceneData";
    _allSceneData = _resourcesAssetProvider.Load<AllSceneData>(key)->Result();
    // Checking for a default scene here is what lets LoadCurrentLevel fall back on it without a
    // null check.
    if (!_allSceneData || !_allSceneData->GetDefault()) {
        throw std::runtime_error("The list of scenes is missing or empty: " + key);
    }
}

Task<bool> SceneController::LoadCurrentLevel() {
    const std::string id = _levelSave.CurrentScene();
    Log::Info("Loading scene " + id);
    Ptr<SceneData> scene = id.empty() ? nullptr : _allSceneData->GetSceneByID(id);
    if (!scene) {
        if (!id.empty()) Log::Warning("There is no scene with the id " + id + " any more, the first one is taken");
        scene = _allSceneData->GetDefault();
    }
    // Saved before the load begins, so an empty or outdated id is replaced by the default scene's
    // even if the load then fails.
    SaveCurrentScene(scene->ID());
    return _sceneLoader.LoadLevelScene(scene->SceneName());
}

Task<bool> SceneController::LoadRaidLevel(const SceneData& sceneData) {
    return _sceneLoader.LoadLevelScene(sceneData.SceneName());
}

void SceneController::SaveCurrentScene(const std::string& sceneId) { _levelSave.SaveCurrentScene(sceneId); }

}  // namespace game

/*
 * Declares the coordinator that counts hide requests for each scene part and delays its return
 * after the last release.
 */
#pragma once

#include "game/assets/ConfigRepository.h"
#include "game/home/buildings/BuildingConfig.h"
#include "game/home/buildings/IBuildingVisibilityCoordinator.h"

namespace game {

class BuildingVisibilityCoordinator final : public Object, public IBuildingVisibilityCoordinator {
public:
    BuildingVisibilityCoordinator(ConfigRepository<BuildingConfig>& config, IMessagingService& messaging);

    void RequestHide(const std::vector<Ref<SceneObject>>& targets) override;
    void ReleaseHide(const std::vector<Ref<SceneObject>>& targets) override;

private:
    // Lives from the first request until Show, or until the last release if the part was never
    // switched off here.
    struct State {
        Ref<SceneObject> Target;
        // Requests not yet released; zero while Enable runs.
        int HideCount = 0;
        bool IsHidden = false;  // by this one
        TimerHandle Enable;
    };
    // The pointer holds only until _states grows or shrinks.
    State* Find(const Ref<SceneObject>& target);
    void Hide();
    void Show(const Ref<SceneObject>& target);
    void OnSceneLoaded();

    ConfigRepository<BuildingConfig>& _config;
    std::vector<State> _states;
    bool _loadInProgress = false;  // what is there will be replaced
};

}  // namespace game

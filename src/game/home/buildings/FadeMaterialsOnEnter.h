#pragma once

#include "game/entities/character/CameraEvents.h"

namespace game {

class IBuildingVisibilityCoordinator;
class SimpleTrigger;

/// A building that opens its roof while the hero is inside, or a place that the player is shown. What it hides must
/// have no colliders: the ground that can be walked on would change with it.
class FadeMaterialsOnEnter final : public Component {
public:
    void Construct(Optional<IBuildingVisibilityCoordinator> coordinator) { _coordinator = coordinator; }

    void OnEnable() override;
    void OnDisable() override;
    DECLARE_REFLECTION(FadeMaterialsOnEnter)

private:
    void HandleEnter();
    void HandleExit();
    void HandleShowing(const CameraEvents::OnShowing& showing);

    std::vector<Ref<SimpleTrigger>> _triggers;  // rooms; they may overlap
    std::vector<Ref<SceneObject>> _instantDisable;
    Ref<IBuildingVisibilityCoordinator> _coordinator;
    int _insideCount = 0;  // of the rooms
    bool _isShown = false;
    Subscriptions _visits;
};

}  // namespace game

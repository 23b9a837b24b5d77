#pragma once

namespace game {

/// Switches off what hides the player inside a building. Buildings may share parts, and their rooms may overlap: a part
/// is back some time after the last one has released it. What was off before stays off.
class IBuildingVisibilityCoordinator {
public:
    virtual ~IBuildingVisibilityCoordinator() = default;
    virtual void RequestHide(const std::vector<Ref<SceneObject>>& targets) = 0;
    /// Once for each request.
    virtual void ReleaseHide(const std::vector<Ref<SceneObject>>& targets) = 0;
};

}  // namespace game

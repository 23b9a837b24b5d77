#pragma once

namespace game {

/// Keeps what is written in the world readable behind walls: everything on and below its object.
class WorldSpaceOverlayUI final : public Component {
public:
    void OnStart() override { Refresh(Owner()); }
    /// For what was added later.
    void Refresh(const SceneObject& spawnedRoot);
    REFLECT(WorldSpaceOverlayUI)
};

}  // namespace game

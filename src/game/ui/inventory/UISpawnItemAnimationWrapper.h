#pragma once

namespace game {

class DOAnimation;

/// Brings in what is put into it: `content/UI/Inventory/Arrival.json`.
class UISpawnItemAnimationWrapper final : public Component {
public:
    const Ref<SceneObject>& ContentRoot() const { return _contentRoot; }
    /// For its owner to play.
    const Ref<DOAnimation>& Animation() const { return _animation; }

private:
    Ref<DOAnimation> _animation;
    Ref<SceneObject> _contentRoot;
    DECLARE_REFLECTION(UISpawnItemAnimationWrapper)
};

}  // namespace game

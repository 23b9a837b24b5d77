#pragma once

#include "engine/animation/AnimationSet.h"

namespace game {

/// Lays a colour over a thing's renderers for a moment, as for a blow. Their materials stay shared.
class MaterialController final : public Component {
public:
    /// How a flash swells. Without a length there is none.
    void Init(const AnimationSet& flickAnim) { _flickAnim = flickAnim; }
    /// Ignored while one is playing.
    void Flick(Color flickColor);
    void ForceStop();
    /// The renderers got other materials: ends a flash.
    void RefreshMaterial() { ForceStop(); }
    /// Burnt black, until it is stopped or flashes again.
    void DeadFade();
    /// Gives the main material to every renderer on and below the object; these flash from now on.
    void SetMaterials();

    void OnDestroy() override { ForceStop(); }
    DECLARE_REFLECTION(MaterialController)

private:
    void SetBlend(float blend);
    void ShowPlain();
    template <class Change>
    void ChangeBlocks(const Change& change);

    std::vector<Ref<Renderer>> _flickRenderers;
    Ptr<Material> _mainMaterial;
    AnimationSet _flickAnim;
    Tween _flick;
};

}  // namespace game

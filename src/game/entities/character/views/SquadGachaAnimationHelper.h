#pragma once

namespace game {

/// Presents a unit that was just called: it flies out, and strikes a pose. A second animator on its figure does that,
/// in place of the usual one.
class SquadGachaAnimationHelper final : public Object {
public:
    /// A bare body has no usual one.
    SquadGachaAnimationHelper(Ref<Animator> characterAnimator, Ref<Animator> gachaAnimator);
    ~SquadGachaAnimationHelper() override;

    // Nothing without a clip.
    void PlayFlyOut(const Ptr<AnimationClip>& clip);
    void PlayPose(const Ptr<AnimationClip>& clip);

private:
    void SwitchToGachaAnimator();

    Ref<Animator> _characterAnimator;
    Ref<Animator> _gachaAnimator;
    Ptr<OverrideGraph> _graph;
};

}  // namespace game

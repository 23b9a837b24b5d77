#pragma once

#include "game/entities/character/views/AnimationCharacterView.h"

namespace game {

class SquadGachaAnimationHelper;

/// The legs of a unit follow its path agent instead of a joystick. It can also show itself as one that was just called.
class AnimationSquadUnitCharacterView final : public AnimationCharacterView {
public:
    AnimationSquadUnitCharacterView();
    ~AnimationSquadUnitCharacterView() override;

    void PlayGachaFlyOut(const Ptr<AnimationClip>& clip);
    void PlayGachaPose(const Ptr<AnimationClip>& clip);
    void SetGachaAnimatorUpdateMode(bool isUnscaled);

    void OnInitializing() override;

    DECLARE_REFLECTION(AnimationSquadUnitCharacterView, AnimationCharacterView)

protected:
    Ptr<MotionAnimationHelper> CreateMotionHelper() override;

private:
    Ref<Animator> _gachaAnimator;
    Ptr<SquadGachaAnimationHelper> _gachaHelper;
};

}  // namespace game

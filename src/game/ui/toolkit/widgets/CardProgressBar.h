#pragma once

#include "engine/animation/AnimationSet.h"
#include "game/ui/toolkit/widgets/BaseProgressBar.h"

namespace game {

/// How many of how many, as text and bar, with another look when it is full.
class CardProgressBar final : public BaseProgressBar {
public:
    void SetCardInfo(int current, int max);

private:
    Ref<Label> _text;
    Optional<SceneObject> _fullLook;
    AnimationSet _animationSet;  // of a change; without a duration it is there at once

public:
    DECLARE_REFLECTION(CardProgressBar, BaseProgressBar)
};

}  // namespace game

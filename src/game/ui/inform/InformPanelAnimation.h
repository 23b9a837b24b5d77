#pragma once

#include "engine/animation/AnimationSet.h"

namespace game {

/// Once the panel is there, its arrow drops in and its text unscrambles itself.
class InformPanelAnimation final : public Component {
public:
    /// Takes the text away until then.
    void ResetAnimationSetup(const Ref<Label>& description);
    void OnShow();

    void OnWake() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(InformPanelAnimation)

private:
    Ref<Image> _arrow;
    AnimationSet _textAnimationSet;
    Vector2 _startArrowPosition;
    Ref<Label> _description;
    std::string _textToAnimate;
    Tween _arrowMove;
    Tween _arrowFade;
    Tween _textTween;
};

}  // namespace game

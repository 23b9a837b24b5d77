#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// One page of a carousel: tells which one is in the middle, and leads there.
class SwipeDot final : public BaseButton {
public:
    Event<SwipeDot&> OnPressed;

    void InitializeAnimation(float selectedScale, float neutralScale, float scaleDuration, Ease scaleCurve);
    void SetSelectedMode();
    void SetNeutralMode();
    void SetScale(float scale);
    DECLARE_REFLECTION(SwipeDot, BaseButton)

protected:
    void PressAction() override;

private:
    Ref<Image> _icon;
    Ptr<Sprite> _selected;
    Ptr<Sprite> _neutral;
    float _selectedScale = 1;
    float _neutralScale = 1;
    float _scaleDuration = 0;
    Ease _scaleCurve = Ease::Unset;
    Tween _scaleTween;
};

}  // namespace game

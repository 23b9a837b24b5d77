/*
 * Describes how a dialogue widget looks as a bubble and as a radio box. Each parameter holds a
 * target and two values for one property, and the layout switches its parameters together. A new
 * kind of property needs a subclass with Snap and TweenTo; the base class adds the animation.
 */
#pragma once

#include "engine/animation/AnimationSet.h"

namespace game {

/// A property of an element that differs between bubble and radio box.
class LerpedParam : public Object {
public:
    virtual void Snap(bool isBubble) const = 0;
    Tween MoveTo(bool isBubble) const;
    REFLECT(LerpedParam, _toBubble, _toRadio)

protected:
    // Gives the bare movement only. MoveTo applies the animation set to it, so the layout goes
    // through there.
    virtual Tween TweenTo(bool isBubble, float seconds) const = 0;

private:
    AnimationSet _toBubble{.Duration = 0.25f};
    AnimationSet _toRadio{.Duration = 0.25f};
};

class LerpedParamAnchoredPosition final : public LerpedParam {
public:
    void Snap(bool isBubble) const override;
    DECLARE_REFLECTION(LerpedParamAnchoredPosition, LerpedParam)

private:
    Tween TweenTo(bool isBubble, float seconds) const override;
    Ref<RectTransform> _target;
    Vector2 _bubble;
    Vector2 _radio;
};

class LerpedParamSizeDelta final : public LerpedParam {
public:
    void Snap(bool isBubble) const override;
    DECLARE_REFLECTION(LerpedParamSizeDelta, LerpedParam)

private:
    Tween TweenTo(bool isBubble, float seconds) const override;
    Ref<RectTransform> _target;
    Vector2 _bubble;
    Vector2 _radio;
};

// The default values suit an element that shows only in the radio box: alpha 0 as a bubble, 1 as
// radio.
class LerpedParamCanvasAlpha final : public LerpedParam {
public:
    void Snap(bool isBubble) const override;
    DECLARE_REFLECTION(LerpedParamCanvasAlpha, LerpedParam)

private:
    Tween TweenTo(bool isBubble, float seconds) const override;
    Ref<CanvasGroup> _target;
    float _bubble = 0;
    float _radio = 1;
};

/// The two shapes of a widget that shows what is said.
class DialoguePlayerLayout final : public Component {
public:
    void TransitionTo(bool isBubble);
    void SnapLayout(bool isBubble);
    void OnDestroy() override { KillAllTweens(); }
    DECLARE_REFLECTION(DialoguePlayerLayout)

private:
    void KillAllTweens();

    std::vector<Ptr<LerpedParam>> _params;
    // Those of the latest transition, kept so that the next change or the widget's end can kill
    // them.
    std::vector<Tween> _tweens;
};

}  // namespace game

#pragma once

#include "game/guidance/ITutorialRegistry.h"
#include "game/guidance/tutorial/TutorialClaims.h"
#include "game/ui/toolkit/animation/ChangableValues.h"

namespace game {

/// A hand that taps or swipes on the element that it hangs on, from above where there is no room below. In real time.
class TutorialHand final : public Component {
public:
    void Appear();
    /// Fades, and destroys its object.
    void Leave();
    void OnLateUpdate() override;
    void OnDestroy() override { _fadeTween.Kill(); }

private:
    Ref<CanvasGroup> _content;
    Ref<Animator> _animator;
    bool _isSwiping = false;
    float _fadeDuration = 0.4f;
    ChangableCurve _fadeCurve;
    bool _isFromAbove = false;
    Tween _fadeTween;
    DECLARE_REFLECTION(TutorialHand)
};

/// Keeps one hand on the target of the tutorial that has it, whenever that target is to be seen.
class HandTutorialHandler final : public Object {
public:
    HandTutorialHandler(Ptr<SceneObject> hand, Container& container)
        : _template(std::move(hand)), _container(container) {}

    void Show(const ITutorialPart& part, const Ref<RectTransform>& target, bool isOverwriteExist);
    void Hide(const ITutorialPart& part);
    /// Until she looks again.
    void SetWaiting(bool isWaiting);

private:
    void Refresh();
    void TryShowHand();
    void RemoveHand();
    void HideHand();

    Ptr<SceneObject> _template;
    Container& _container;
    TutorialClaims<Ref<RectTransform>> _claims;
    Ref<RectTransform> _target;
    Ref<TutorialHand> _hand;
    bool _isWaiting = false;
    Subscriptions _targetLife;
};

}  // namespace game

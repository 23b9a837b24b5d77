#pragma once

namespace game {

enum class HandTutorialState { None = 0, Press = 1, Swipe = 2 };

/// The hand over people who can be rescued; lessons have one of their own (guidance/Hand.h). It lies above everything
/// and follows its target; when that goes, so does the hand.
class HandTutorial final : public Component {
public:
    HandTutorialState CurrentState = HandTutorialState::None;

    void Activate();
    void Deactivate();
    /// With `isFreeParent` it stays where the target is now.
    void SetAt(const Ref<RectTransform>& rect, bool isFreeParent);
    /// Without a target it stays where it is.
    void PlayPress(const Ref<RectTransform>& rect, bool isFreeParent);
    void PlaySwipe(const Ref<RectTransform>& rect, bool isFreeParent);

    void OnLateUpdate() override;
    DECLARE_REFLECTION(HandTutorial)

private:
    void Play(const Ref<RectTransform>& rect, bool isFreeParent, HandTutorialState state);
    void Place();

    Ref<Animator> _handUIAnimator;
    Ref<RectTransform> _target;
};

}  // namespace game

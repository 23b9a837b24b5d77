#pragma once

#include "engine/interface/pointer/PointerEvents.h"
#include "game/ui/toolkit/buttons/ButtonAnimations.h"

namespace game {

/// Everything that the player can press. It gives way under the finger, sounds, and lets whoever drags it scroll what
/// it lies in. The Button beside it only shows its state, and says whether it can be used.
///
///     _claim->Subscribe(Bind<&RewardPanel::Claim>(this));
///
/// A subclass adds its meaning in OnSubscribe, and tells in NonInteractableAction why it can't be used now.
class BaseButton : public Component,
                   public IPointerDown,
                   public IPointerUp,
                   public IPointerClick,
                   public IPointerExit,
                   public IBeginDrag,
                   public IDrag,
                   public IEndDrag {
public:
    BaseButton();
    ~BaseButton() override;
    void Construct(Optional<IButtonAnimationConfig> config, Optional<SoundHandler> soundHandler);

    /// Of presses; a drag is none. Stays until it is taken back, also while the button is switched off.
    void Subscribe(Callback action) { PressEvent().Add(std::move(action)); }
    void Unsubscribe(const Callback& action) { PressEvent().Remove(action); }
    virtual void UnsubscribeAll() { PressEvent().Clear(); }

    Event<> OnPressIn;        // the pointer went down, whether the button can be used or not
    Event<> OnPressOut;       // a press ended
    Event<> OnInactiveClick;  // on a button that can't be used
    Event<const PointerEvent&> BeginDrag;

    void Activate();
    void Deactivate();
    void Interactable() { SetInteractable(true); }
    void NonInteractable() { SetInteractable(false); }
    void SetInteractable(bool isInteractable);
    void SetPressAnimated(bool isPressAnimated) { _isPressAnimated = isPressAnimated; }

    /// With a canvas group the button fades and grows in and out from now on. It begins by going.
    void TryCreateAppearance();
    void Appear();
    virtual void Disappear();

    void OnWake() final;
    void OnEnable() final;
    void OnDisable() final;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override { AnimateRelease(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    DECLARE_REFLECTION(BaseButton)

protected:
    /// What the button listens to while it is enabled, first of all its own press.
    virtual void OnSubscribe() {}
    virtual void OnUnsubscribe() {}
    virtual void NonInteractableAction() {}
    virtual void OnPressOutInvoke() { OnPressOut(); }
    virtual void PressAction() { _onPress(); }
    void AnimateRelease();

private:
    Event<>& PressEvent() { return _isPressByPointer ? _onPress : OnPressOut; }
    Button& ClickReceiver();
    Ref<Transform> PressTransform() const;
    void TryCreatePress();
    void PlayClickSound();
    void EndPress();

    Optional<Button> _clickReceiver;  // unset: the one beside it, which it brings along
    bool _isPressAnimated = true;
    Optional<Transform> _pressAnimTransform;  // gives way instead of the button
    bool _isPressAnimDefaultScale = false;    // at rest its scale is 1, whatever it was
    bool _isPressByPointer = false;  // a press needs a click: the finger must still be on the button at the end
    bool _isPressSound = true;
    Ptr<AudioData> _overrideButtonSound;
    Optional<CanvasGroup> _canvasGroup;

    Event<> _onPress;
    Ref<IButtonAnimationConfig> _buttonAnimConfig;
    Ref<SoundHandler> _soundHandler;
    std::optional<Vector3> _defaultScale;
    std::optional<ButtonPress> _buttonPress;
    std::optional<ButtonAppearance> _buttonAppearance;
    bool _pressed = false;     // and not moved far since
    bool _hasSlipped = false;  // that far
    bool _isDragging = false;  // what it lies in
};

/// A button without more.
class GeneralButton final : public BaseButton {
public:
    REFLECT_DERIVED(GeneralButton, BaseButton)
};

/// Lies on something that the player drags: let go elsewhere it does nothing.
class DraggableButton : public BaseButton {
public:
    void OnPointerClick(const PointerEvent& event) override;
    REFLECT_DERIVED(DraggableButton, BaseButton)
};

}  // namespace game

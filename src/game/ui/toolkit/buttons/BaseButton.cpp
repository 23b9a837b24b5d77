/*
 * Turns pointer events into presses, with their animation and sound. A press begins at pointer
 * down and ends at pointer up, and a click then runs PressAction if the button is usable. A drag
 * takes the press away: if something above the button takes the drag, the click is dropped,
 * otherwise the click makes up for the missing end. Three flags carry this from event to event.
 * The press animation needs both Construct and OnWake, in either order.
 */
#include "game/ui/toolkit/buttons/BaseButton.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/ui/toolkit/buttons/ButtonAnimationConfig.h"

namespace game {

DEFINE_REFLECTION(BaseButton, NoBase, _clickReceiver, _isPressAnimated, _pressAnimTransform, _isPressAnimDefaultScale,
                  _isPressByPointer, _isPressSound, _overrideButtonSound, _canvasGroup)
REGISTER_TYPE(GeneralButton);
REGISTER_TYPE(DraggableButton);

namespace {

template <class Handler>
bool PassUp(const Component& from, const PointerEvent& event) {
    const Ref<EventSystem> events = EventSystem::Current();
    return events && events->PassUp<Handler>(from, event);
}

}  // namespace

BaseButton::BaseButton() = default;
BaseButton::~BaseButton() = default;

void BaseButton::Construct(Optional<IButtonAnimationConfig> config, Optional<SoundHandler> soundHandler) {
    _buttonAnimConfig = config;
    _soundHandler = soundHandler;
    TryCreatePress();
}

Button& BaseButton::ClickReceiver() {
    if (!_clickReceiver) _clickReceiver = Owner().GetOrAdd<Button>();
    return *_clickReceiver;
}

void BaseButton::OnWake() {
    ClickReceiver();  // shows the press, also the first one
    if (const Ref<Canvas> canvas = Owner().GetAbove<Canvas>(Inactive::Include)) {
        canvas->Owner().GetOrAdd<PointerRaycaster>();  // a button is there to be pressed
    }
    // Read at waking, before a press animation exists that could have changed it. TryCreatePress
    // takes a set value as the sign that the button has woken.
    _defaultScale = _isPressAnimDefaultScale ? Vector3::One : PressTransform()->LocalScale();
    TryCreatePress();
}

/// Copies out of a pool wake before they are injected.
void BaseButton::TryCreatePress() {
    if (_buttonPress || !_defaultScale || !_buttonAnimConfig) return;
    _buttonPress.emplace(PressTransform(), *_defaultScale, *_buttonAnimConfig);
}

Ref<Transform> BaseButton::PressTransform() const { return _pressAnimTransform.Or(Owner().Transform()); }

void BaseButton::OnEnable() {
    OnSubscribe();
    // Taken back in OnDisable, so the sound isn't added twice when the button is enabled again.
    Subscribe(Bind<&BaseButton::PlayClickSound>(this));
}

void BaseButton::OnDisable() {
    _pressed = _hasSlipped = _isDragging = false;  // nobody will tell it of the end
    if (_buttonPress) _buttonPress->Stop();
    OnUnsubscribe();
    Unsubscribe(Bind<&BaseButton::PlayClickSound>(this));
}

void BaseButton::PlayClickSound() {
    if (_isPressSound && _soundHandler) _soundHandler->PlayButton(_overrideButtonSound);
}

void BaseButton::Activate() { Owner().SetActive(true); }
void BaseButton::Deactivate() { Owner().SetActive(false); }

void BaseButton::SetInteractable(bool isInteractable) { ClickReceiver().SetInteractable(isInteractable); }

void BaseButton::OnPointerDown(const PointerEvent&) {
    OnPressIn();
    _pressed = true;
    if (_isPressAnimated && _buttonPress) _buttonPress->PressIn();
}

void BaseButton::OnPointerUp(const PointerEvent& event) {
    AnimateRelease();
    // The exchange comes first, so a canceled pointer clears the flag too, but ends no press.
    if (std::exchange(_pressed, false) && !event.IsCanceled) EndPress();
}

void BaseButton::EndPress() {
    // Only the button's own switch leads to NonInteractableAction; when just its surroundings
    // block it, nothing happens.
    if (!ClickReceiver().Interactable()) {
        NonInteractableAction();
    } else if (ClickReceiver().IsInteractable()) {  // or the panel around it was switched off meanwhile
        OnPressOutInvoke();
    }
}

void BaseButton::OnPointerClick(const PointerEvent&) {
    if (_isDragging) return;
    // OnBeginDrag took the press, so OnPointerUp didn't end it. OnEndDrag clears the flags, so the
    // click has to come before it.
    if (_hasSlipped) EndPress();  // her hand still moved, but nothing moved with it
    if (ClickReceiver().Interactable()) {
        PressAction();
    } else {
        OnInactiveClick();
    }
}

void BaseButton::AnimateRelease() {
    if (_isPressAnimated && _buttonPress) _buttonPress->PressOut();
}

void BaseButton::OnBeginDrag(const PointerEvent& event) {
    BeginDrag(event);
    _hasSlipped = std::exchange(_pressed, false);
    AnimateRelease();
    PassUp<IBeginDrag>(*this, event);
}

// Once a drag was taken the flag stays set, yet PassUp still runs for each event, since |= doesn't
// short-circuit.
void BaseButton::OnDrag(const PointerEvent& event) { _isDragging |= PassUp<IDrag>(*this, event); }

void BaseButton::OnEndDrag(const PointerEvent& event) {
    PassUp<IEndDrag>(*this, event);
    _hasSlipped = _isDragging = false;
}

void BaseButton::TryCreateAppearance() {
    // Needs the config from Construct; until then the call does nothing.
    if (!_canvasGroup || !_buttonAnimConfig) return;
    _buttonAppearance.emplace(_canvasGroup, *_buttonAnimConfig, _pressAnimTransform);
    Disappear();
}

void BaseButton::Appear() {
    Activate();
    if (_buttonAppearance) _buttonAppearance->Appear();
}

void BaseButton::Disappear() {
    if (_buttonAppearance) {
        // Deactivating is handed over as a callback, for doing it here would hide the button
        // before it could fade.
        _buttonAppearance->Disappear(Bind<&BaseButton::Deactivate>(this));
    } else {
        Deactivate();
    }
}

void DraggableButton::OnPointerClick(const PointerEvent& event) {
    constexpr float DragThreshold = 10;  // pixels
    // Exactly 10 still counts: from (100, 100) to (106, 108) is a click, to (107, 108) isn't. Only
    // the click is held to this, not the end of the press in OnPointerUp.
    if (Distance(event.Position, event.PressPosition) <= DragThreshold) BaseButton::OnPointerClick(event);
}

}  // namespace game

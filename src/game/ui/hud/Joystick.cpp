/*
 * Draws a joystick that rests at a fixed place and comes to the finger when a drag begins. Move
 * does the work at each drag: it activates the joystick if needed, turns the drag into the ring's
 * own units and places and shapes both circles. Deactivate undoes all that and sends the ring back
 * to rest. Hide and TryShow fade the whole on another group, apart from the alpha for resting and
 * use.
 */
#include "game/ui/hud/Joystick.h"

#include "engine/interface/Canvas.h"
#include "engine/screen/Screen.h"
#include "game/device/InputHandler.h"

namespace game {

DEFINE_REFLECTION(Joystick, NoBase, _internalCircle, _extraCircle, _content, _disabledPosition, _joystickGroup,
                  _globalGroup, _edgeFromTo, _edgePushFactor, _squashFactor, _stretchFactor)
REGISTER_TYPE(Joystick);

namespace {
constexpr float RestingAlpha = 0.4f;
constexpr float ShownAlpha = 0.6f;
}  // namespace

void Joystick::Construct(InputHandler& input) { _input = &input; }
void Joystick::OnWake() {
    if (Screen* screen = Screen::Current()) screen->OnChanged.Add(Bind<&Joystick::FitWay>(this));
}

void Joystick::Move() {
    // Also when the player changes between keys and finger in the middle of a drag, since the ring
    // belongs in a different place for each.
    if (!_isActivated || _isSteeredByKeys != _input->IsSteeredByKeys()) Activate();

    const float radius = _content->Size().X / 2;
    // With a ring 200 wide and a drag radius of 50 pixels, an offset of 25 becomes 25 * (100 / 50)
    // = 50, half of the radius.
    const Vector2 way = _input->DragOffset() * (radius / _input->DragRadius());
    const float distance = way.Length();
    const Vector2 direction = way.Normalized();
    _extraCircle->SetAnchoredPosition(direction * (std::min(distance, radius) * 0.95f));
    // Grows from 0.5 in the middle to 1.1 at the rim, and no further beyond it.
    _extraCircle->SetLocalScale(Vector3::One * (0.5f + 0.6f * std::min(distance / radius, 1.f)));
    ShapeKnob(direction, distance, radius);
}

void Joystick::Activate() {
    _isActivated = true;
    _isSteeredByKeys = _input->IsSteeredByKeys();
    FitWay();
    // Keys have no place where a finger was pressed, so the ring stays at its resting place.
    if (_isSteeredByKeys) return Rest();
    _contentMoveTween.Kill();
    _contentMoveTween = Tween::Move(_content, _content->Canvas()->ScreenToWorld(_input->PressPosition()), 0.05f);
    _alphaTween.Kill();
    _joystickGroup->SetAlpha(1);
}

/// The ring shows how far a finger counts, and the rest of it keeps its shape.
void Joystick::FitWay() {
    const float radius = _input->DragRadius() / _content->Canvas()->Root().PixelsPerUnit();
    // Scaled and not resized, so that Move can go on reckoning with the same width: a radius of
    // 120 units on a width of 200 gives a scale of 1.2.
    _content->SetLocalScale(Vector3::One * (2 * radius / _content->Size().X));
}

void Joystick::ShapeKnob(Vector2 direction, float distance, float radius) {
    const auto [from, to] = _edgeFromTo;
    // Equal bounds would divide by zero; they mean no change of shape at all.
    const float t = from == to ? 0 : std::clamp((distance / radius - from) / (to - from), 0.f, 1.f);
    // Eases in and out between the bounds: a t of 0.25 gives about 0.16, and 0.5 gives 0.5.
    const float edge = t * t * (3 - 2 * t);
    // Moves the knob outwards as it is squashed. With radius 100, push factor 0.5, squash 0.2 and
    // edge 1 that is 10 units, so it can lie at 110.
    const float push = radius * _edgePushFactor * _squashFactor * edge;
    // In the middle there is no direction, and the knob keeps its last angle.
    if (direction != Vector2::Zero) {
        const float angle = std::atan2(direction.Y, direction.X) * RadiansToDegrees;
        _internalCircle->SetLocalRotation(Euler({0, 0, angle}));
    }
    // After the rotation X points away from the middle, so the knob gets flatter towards the rim
    // and longer along it.
    _internalCircle->SetLocalScale({1 - _squashFactor * edge, 1 + _stretchFactor * edge, 1});
    _internalCircle->SetAnchoredPosition(direction * (std::min(distance, radius) + push));
}

void Joystick::Deactivate() {
    // Makes the next Move activate again and fetch the ring to the new press.
    _isActivated = false;
    FitWay();
    _internalCircle->SetAnchoredPosition({});
    _internalCircle->SetLocalScale(Vector3::One);
    _extraCircle->SetAnchoredPosition({});
    _extraCircle->SetLocalScale(Vector3::One * 0.5f);
    Rest();
}

void Joystick::Rest() {
    _contentMoveTween.Kill();
    _contentMoveTween = Tween::AnchoredMove(_content, _disabledPosition->AnchoredPosition(), 0.1f);
    _alphaTween.Kill();
    _alphaTween = Tween::Fade(_joystickGroup, RestingAlpha, 0.1f);
}

void Joystick::Hide() {
    // A second Hide changes nothing, and TryShow likewise acts only after a Hide, so repeated
    // calls do not restart the fade.
    if (std::exchange(_isHidden, true)) return;
    Deactivate();
    FadeAll(0);
}
void Joystick::TryShow() {
    if (std::exchange(_isHidden, false)) FadeAll(ShownAlpha);
}
void Joystick::FadeAll(float alpha) {
    _globalAlphaTween.Kill();
    _globalAlphaTween = Tween::Fade(_globalGroup, alpha, 0.35f);
}

}  // namespace game

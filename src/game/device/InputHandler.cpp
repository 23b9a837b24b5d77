/*
 * Turns a finger, the mouse or keys into one joystick. Each Update first lets Watch note where a
 * press began, then handles release, press and drag in that order, and turns to the keys only if
 * no thumb is dragging. The current pusher decides who may move or release the stick.
 */
#include "game/device/InputHandler.h"

#include "engine/interface/pointer/EventSystem.h"
#include "game/scenes/ISceneCurtain.h"

namespace game {

namespace {

constexpr int MousePointer = -1;

bool IsPointerOverInterface(const Input& input) {
    const Ref<EventSystem> events = EventSystem::Current();
    // Only the first touch is asked about. Without an event system, nothing counts as interface.
    return events && events->IsPointerOver(input.TouchCount() > 0 ? input.TouchAt(0).FingerId : MousePointer);
}

Vector2 KeyDirection(const Input& input) {
    const auto held = [&](Key arrow, Key letter) {
        return input.KeyHeld(arrow) || input.KeyHeld(letter) ? 1.0f : 0.0f;
    };
    const Vector2 way{held(Key::Right, Key::D) - held(Key::Left, Key::A),
                      held(Key::Up, Key::W) - held(Key::Down, Key::S)};
    // Opposite keys cancel out, and two at right angles give about (0.71, 0.71), so diagonals
    // aren't stronger.
    return way.Normalized();
}

}  // namespace

InputHandler::InputHandler(IInputConfig& config, Input& input, Screen& screen, Optional<ISceneCurtain> curtain)
    : _config(config), _input(input), _screen(screen), _curtain(curtain) {}

void InputHandler::Watch() {
    // Cleared before a new press is looked at, so a release and a press in the same frame end with
    // the thumb down.
    if (_input.PointerUp()) _isThumbDown = false;
    // On the curtain it waits for the game.
    const bool isWaiting = !_isThumbDown && _input.PointerHeld() && _curtain && _curtain->Shown();
    if (!_input.PointerDown() && !isWaiting) return;
    // A waiting finger skips the interface test. Its centre is where it was first noticed, since
    // from then on it no longer counts as waiting.
    _isThumbDown = isWaiting || !IsPointerOverInterface(_input);
    if (_isThumbDown) _pressPos = _input.PointerPosition();
}

void InputHandler::Update() {
    Watch();
    // A release before a press: the player may lift one finger and put down the next between two frames.
    if (_input.PointerUp() && _pusher != Pusher::Keys) Unpress();
    // Picks up a finger that went down earlier, after Forget or while the hero was hidden, and
    // keeps its old centre.
    const bool isStillHeld = _pusher == Pusher::None && _input.PointerHeld();
    if (_isThumbDown && !IsHeroHidden() && (_input.PointerDown() || isStillHeld)) Press(Pusher::Thumb);
    if (_pusher == Pusher::Thumb && _input.PointerHeld()) return Drag(_input.PointerPosition() - _pressPos);
    FollowKeys();
}

bool InputHandler::IsHeroHidden() const { return _curtain && _curtain->HidesHero(); }

void InputHandler::Press(Pusher pusher) {
    _pusher = pusher;
    _isDragStarted = false;
    _dragOffset = {};
    OnPress();
}
void InputHandler::Unpress() {
    _pusher = Pusher::None;
    OnUnpress();
}

// Arrows, or W, A, S and D, push the joystick as far as it goes.
void InputHandler::FollowKeys() {
    const Vector2 way = IsHeroHidden() ? Vector2::Zero : KeyDirection(_input);
    if (way == Vector2::Zero) {
        if (_pusher == Pusher::Keys) Unpress();
        return;
    }
    if (_pusher != Pusher::Keys) Press(Pusher::Keys);
    Drag(way * DragRadius());
}

float InputHandler::DragRadius() const {
    const Vector2Int size = _screen.Size();
    // With a factor of 0.2, a 1080 by 1920 screen gives 216 pixels. The minimum of 1 keeps Drag
    // from dividing by zero.
    return std::max(1.0f, _config.DragDPIFactor() * static_cast<float>(std::min(size.X, size.Y)));
}

void InputHandler::Drag(Vector2 way) {
    const float strength = std::min(way.Length() / DragRadius(), 1.0f);
    // The blind zone matters only until the drag starts; after that, weaker pulls are passed on
    // too.
    if (!_isDragStarted && strength >= _config.BlindZone()) {
        _isDragStarted = true;
        OnStartDrag();
    }
    if (!_isDragStarted) return;
    const Vector2 direction = way.Normalized();
    _dragOffset = way;
    if (direction == Vector2::Zero) {
        OnDrag(Vector3::Zero, 0);
    } else {
        // Up on the screen becomes Z on the ground. At radius 216, a pull of 54 pixels is 0.25,
        // and a limit of 2 makes it 0.5.
        OnDrag({direction.X, 0, direction.Y}, strength * _config.SensitivityLimit());
    }
}

void InputSystemSceneInstaller::Install(Container& container) { container.Bind<InputHandler>().ToSelf().Single(); }

}  // namespace game

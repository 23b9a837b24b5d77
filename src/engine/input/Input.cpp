/*
 * Gathers what the system reports between two frames and turns it into one state that holds for a
 * frame. Take only queues pointer changes and collects keys, wheel and text in the _arrived
 * fields; the set of held keys alone changes at once. Sample then drops finished touches, plays
 * the queue as far as one change for each pointer allows, and moves the collected rest to the
 * fields that the getters read. What doesn't fit stays queued for the next Sample. Mouse and
 * fingers share one pointer, whose owner is _holder and whose single change in a frame is _turn.
 */
#include "engine/input/Input.h"

#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"

#include <SDL.h>

namespace engine {

namespace {

Input* current = nullptr;

// Counts on Key listing letters, digits and function keys in the same unbroken order as SDL:
// SDLK_c lies 2 after SDLK_a, so it becomes Key::A + 2.
Key Offset(Key first, SDL_Keycode code, SDL_Keycode firstCode) {
    return static_cast<Key>(static_cast<int>(first) + (code - firstCode));
}

/// Letters by their place on an English keyboard: those that steer lie together on all others too, whatever they write.
/// Keys without a place, as on a screen, by what they write.
Key KeyOf(const SDL_Keysym& key) {
    // On a French keyboard the key right of Tab writes "a" but has the scancode of Q, so it is
    // Key::Q here. The letter codes below are reached only by keys without such a scancode.
    if (key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z) {
        return Offset(Key::A, key.scancode, SDL_SCANCODE_A);
    }
    const SDL_Keycode code = key.sym;
    if (code >= SDLK_a && code <= SDLK_z) return Offset(Key::A, code, SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return Offset(Key::Digit0, code, SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return Offset(Key::F1, code, SDLK_F1);
    switch (code) {
        case SDLK_ESCAPE:
            return Key::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_SPACE:
            return Key::Space;
        case SDLK_TAB:
            return Key::Tab;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        default:
            return Key::None;
    }
}

bool IsOver(TouchPhase phase) { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }

}  // namespace

Input::Input(Screen& screen) : _screen(screen) {
    current = this;
    // The connection is tried only here, so the window has to exist before the Input; otherwise
    // somebody must call Take.
    if (Window* window = Window::Current()) window->OnSystemEvent.Add(Bind<&Input::Take>(this));
}

Input::~Input() {
    // A newer Input may have taken over already, and it has to stay the current one.
    if (current == this) current = nullptr;
}

Input* Input::Current() { return current; }

void Input::SetMultiTouch(bool on) {
    _multiTouch = on;
    // The finger listed first stays. The others get a queued Cancel, so they are still listed
    // until a later Sample has applied it and another has removed them.
    for (size_t i = 1; !on && i < _fingers.size(); ++i) Arrive(_fingers[i], Action::Cancel);
}

void Input::SetTyping(bool on) {
    if (_isTyping == on) return;
    _isTyping = on;
    on ? SDL_StartTextInput() : SDL_StopTextInput();
}

Vector2 Input::FromMouse(uint32_t windowId, int x, int y) const {
    const auto size = static_cast<Vector2>(_screen.Size());
    Vector2 position{static_cast<float>(x), static_cast<float>(y)};
    if (SDL_Window* window = SDL_GetWindowFromID(windowId)) {
        // Some systems count the mouse's way in larger units than pixels.
        int width = 1;
        int height = 1;
        SDL_GetWindowSize(window, &width, &height);
        // A window of 800x600 units on a screen of 1600x1200 pixels doubles both: the mouse at
        // (200, 100) becomes (400, 200), and the flip below makes that (400, 1000). Without a
        // window of that number the coordinates count as pixels already.
        position = position * Vector2{size.X / static_cast<float>(width), size.Y / static_cast<float>(height)};
    }
    return {position.X, size.Y - position.Y};
}

void Input::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEMOTION:
            // The system makes mouse events up from touches, which are here already.
            if (event.motion.which != SDL_TOUCH_MOUSEID)
                Arrive(Mouse, Action::Move, FromMouse(event.motion.windowID, event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            if (event.button.which == SDL_TOUCH_MOUSEID) break;
            const bool isDown = event.type == SDL_MOUSEBUTTONDOWN;
            if (event.button.button == SDL_BUTTON_LEFT)
                Arrive(Mouse, isDown ? Action::Press : Action::Release,
                       FromMouse(event.button.windowID, event.button.x, event.button.y));
            // A flag and no queue: two right clicks between frames count as one.
            if (event.button.button == SDL_BUTTON_RIGHT && isDown) _secondaryArrived = true;
            break;
        }
        case SDL_MOUSEWHEEL:
            _arrivedWheel += event.wheel.preciseY;
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            // The reverse case: a touch made up from the mouse, whose own events arrive as well.
            if (event.tfinger.touchId == SDL_MOUSE_TOUCHID) break;
            const Action kind = event.type == SDL_FINGERDOWN ? Action::Press
                                : event.type == SDL_FINGERUP ? Action::Release
                                                             : Action::Move;
            // SDL gives fingers as fractions from the top left: (0.25, 0.25) on 1000x800 pixels is
            // (250, 600) here.
            const Vector2 position =
                Vector2{event.tfinger.x, 1 - event.tfinger.y} * static_cast<Vector2>(_screen.Size());
            Arrive(event.tfinger.fingerId, kind, position);
            break;
        }
        case SDL_KEYDOWN: {
            const auto key = static_cast<size_t>(KeyOf(event.key.keysym));
            if (key == 0) break;
            _arrivedTypedKeys.set(key);
            // Takes effect without waiting for Sample, so a key tapped between two frames shows up
            // in KeyDown but no longer in KeyHeld.
            _heldKeys.set(key);
            // A held key keeps sending this event; its repeats count for TypedKey only.
            if (event.key.repeat == 0) _arrivedKeys.set(key);
            break;
        }
        case SDL_KEYUP:
            // An unknown key clears bit 0, which is never set.
            _heldKeys.reset(static_cast<size_t>(KeyOf(event.key.keysym)));
            break;
        case SDL_TEXTINPUT:
            _arrivedText += event.text.text;
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) LoseFocus();
            break;
        default:
            break;
    }
}

// Releases that happen elsewhere may never be reported, so everything that is held is let go here.
void Input::LoseFocus() {
    _heldKeys.reset();
    std::vector<Finger> fingers = _fingers;
    // A finger whose Press still waits isn't in _fingers yet. Without its own Cancel it would come
    // down later and stay. The Cancels are queued only after this loop, because Arrive grows the
    // list it walks.
    for (const Change& change : _arrived)
        if (change.Pointer != Mouse && change.Kind == Action::Press) fingers.push_back(change.Pointer);
    for (const Finger finger : fingers) Arrive(finger, Action::Cancel);
    // Needs no check: Apply ignores a mouse release when the mouse doesn't hold the pointer.
    Arrive(Mouse, Action::Release);
}

// Only Move and Press read the position; the other kinds may leave it out.
void Input::Arrive(Finger pointer, Action kind, Vector2 position) { _arrived.push_back({pointer, kind, position}); }

void Input::Sample() {
    _turn = Turn::None;
    // Backwards, so that erasing doesn't shift those still to be visited. Both lists lose the same
    // index, which keeps them side by side.
    for (size_t i = _touches.size(); i-- > 0;) {
        if (!IsOver(_touches[i].Phase)) {
            _touches[i].Phase = TouchPhase::Stationary;
            continue;
        }
        _touches.erase(_touches.begin() + static_cast<ptrdiff_t>(i));
        _fingers.erase(_fingers.begin() + static_cast<ptrdiff_t>(i));
    }

    std::vector<Change> later;
    for (const Change& change : _arrived) {
        // Once a change of a pointer waits, its later ones must wait too, or they would overtake
        // it. A double click that arrives at once takes four frames: down, up, down, up.
        const bool mustQueue = std::ranges::count(later, change.Pointer, &Change::Pointer) > 0;
        if (mustQueue || !Apply(change)) later.push_back(change);
    }
    _arrived = std::move(later);

    _secondaryDown = std::exchange(_secondaryArrived, false);
    _wheel = std::exchange(_arrivedWheel, 0);
    _keys = std::exchange(_arrivedKeys, {});
    _typedKeys = std::exchange(_arrivedTypedKeys, {});
    _text = std::exchange(_arrivedText, {});
    // Emptied even when nobody types; otherwise old text would land in the next field that gets
    // the focus.
    if (!_isTyping) _text.clear();
}

bool Input::Apply(const Change& change) { return change.Pointer == Mouse ? ApplyMouse(change) : ApplyFinger(change); }

bool Input::ApplyMouse(const Change& change) {
    const bool isFingerHolding = _holder && _holder != Mouse;
    // True although nothing happens: the change is used up, not kept until the finger lifts.
    if (isFingerHolding) return true;
    switch (change.Kind) {
        case Action::Move:
            if (_turn != Turn::None) return false;  // a press and a release happen where they were made
            _position = change.Position;
            return true;
        case Action::Press:
            // From here on the holder is the mouse or nobody. A second press, like a release
            // without a press, is used up without effect.
            return _holder || Press(Mouse, change.Position);
        default:
            return !_holder || Release();
    }
}

bool Input::ApplyFinger(const Change& change) {
    const size_t place = static_cast<size_t>(std::ranges::find(_fingers, change.Pointer) - _fingers.begin());
    const bool isKnown = place < _fingers.size();
    if (change.Kind == Action::Press) {
        // While the old touch is still listed as over, the new press waits for the Sample that
        // removes it. A press of a finger that is already down is dropped.
        if (isKnown) return !IsOver(_touches[place].Phase);  // the same number again: it lifted in this frame
        const bool isFirst = std::ranges::all_of(_touches, IsOver, &Touch::Phase);
        // The press is dropped for good; what this finger does later finds it unknown and is
        // ignored below.
        if (!_multiTouch && !isFirst) return true;
        // With no holder any new finger becomes the pointer, even if others are still down. If the
        // pointer has already changed in this frame, the whole press waits and no touch is listed
        // yet.
        if (!_holder && !Press(change.Pointer, change.Position)) return false;
        AddTouch(change);
        return true;
    }
    if (!isKnown) return true;
    Touch& touch = _touches[place];
    if (change.Kind == Action::Move) {
        // Began has to be seen for a full frame, so moves and lifts wait for the next one.
        if (touch.Phase == TouchPhase::Began) return false;
        touch.Position = change.Position;
        if (touch.Phase == TouchPhase::Stationary) touch.Phase = TouchPhase::Moved;
        if (_holder == change.Pointer) _position = change.Position;
        return true;
    }
    if (touch.Phase == TouchPhase::Began) return false;
    if (_holder == change.Pointer && !Release()) return false;
    // A Cancel that follows a lift in the same frame doesn't overwrite Ended. For the pointer both
    // are an ordinary PointerUp.
    if (!IsOver(touch.Phase)) touch.Phase = change.Kind == Action::Cancel ? TouchPhase::Canceled : TouchPhase::Ended;
    return true;
}

bool Input::Press(Finger pointer, Vector2 position) {
    // Nothing is changed before this check, so the caller can try the same change again in the
    // next frame.
    if (_turn != Turn::None) return false;
    _turn = Turn::Down;
    _holder = pointer;
    _position = position;
    return true;
}

bool Input::Release() {
    if (_turn != Turn::None) return false;
    _turn = Turn::Up;
    _holder.reset();
    return true;
}

void Input::AddTouch(const Change& change) {
    // Takes the lowest free number: with 0 and 2 listed, the next finger gets 1.
    int id = 0;
    while (std::ranges::count(_touches, id, &Touch::FingerId) > 0) ++id;
    _touches.push_back({.FingerId = id, .Phase = TouchPhase::Began, .Position = change.Position});
    _fingers.push_back(change.Pointer);
}

}  // namespace engine

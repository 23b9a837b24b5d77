#pragma once

#include "engine/input/Key.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Object.h"

#include <bitset>

union SDL_Event;

namespace engine {

class Screen;

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int FingerId = 0;  // stays with its finger, whatever the others do
    TouchPhase Phase = TouchPhase::Began;
    Vector2 Position;
};

/// What the player's hands do, as one picture a frame: it is taken by Sample and holds until the next one. Positions
/// are pixels from the bottom left.
///
/// A pointer changes at most once a frame. What arrives faster is spread: a tap between two frames is down in the first
/// and up in the second, so that nobody has to handle both at once.
class Input : public Object {
public:
    explicit Input(Screen& screen);
    ~Input() override;
    /// The latest one; null without any.
    static Input* Current();

    // The pointer is the left mouse button or the first finger. Down and Up hold for one frame.
    bool PointerDown() const { return _turn == Turn::Down; }
    bool PointerHeld() const { return _holder.has_value(); }
    bool PointerUp() const { return _turn == Turn::Up; }
    /// The last known one when nothing touches.
    Vector2 PointerPosition() const { return _position; }
    /// The right button went down in this frame.
    bool SecondaryDown() const { return _secondaryDown; }
    /// Notches by which the mouse's wheel was turned in this frame; away from the player counts up.
    float Wheel() const { return _wheel; }

    /// The mouse is no touch. Fingers that were lifted are listed for one more frame.
    int TouchCount() const { return static_cast<int>(_touches.size()); }
    Touch TouchAt(int index) const { return _touches.at(static_cast<size_t>(index)); }
    bool MultiTouch() const { return _multiTouch; }
    /// Off: only the first finger exists.
    void SetMultiTouch(bool on);

    /// Went down in this frame; silent while somebody types.
    bool KeyDown(Key key) const { return !_isTyping && _keys[static_cast<size_t>(key)]; }
    bool KeyHeld(Key key) const { return !_isTyping && _heldKeys[static_cast<size_t>(key)]; }

    /// An input field got or lost the focus. While it has it, the keys are its own.
    void SetTyping(bool on);
    /// What was typed in this frame, as UTF-8.
    const std::string& TypedText() const { return _text; }
    /// For editing: also repeats of a key that is held.
    bool TypedKey(Key key) const { return _isTyping && _typedKeys[static_cast<size_t>(key)]; }

    /// An event of the window system; the window hands over its own. Those that aren't input are ignored.
    void Take(const SDL_Event& event);
    /// The frame loop's call, once a frame, after the events were taken.
    void Sample();

private:
    using Finger = int64_t;  // the window system's number, which may be anything
    static constexpr Finger Mouse = std::numeric_limits<Finger>::min();
    enum class Action { Move, Press, Release, Cancel };
    enum class Turn { None, Down, Up };
    struct Change {
        Finger Pointer;
        Action Kind;
        Vector2 Position;
    };

    void Arrive(Finger pointer, Action kind, Vector2 position = {});
    /// False when it has to wait for the next frame.
    bool Apply(const Change& change);
    bool ApplyMouse(const Change& change);
    bool ApplyFinger(const Change& change);
    bool Press(Finger pointer, Vector2 position);
    bool Release();
    void AddTouch(const Change& change);
    void LoseFocus();
    Vector2 FromMouse(uint32_t windowId, int x, int y) const;

    Screen& _screen;
    std::vector<Change> _arrived;
    std::optional<Finger> _holder;  // who presses the pointer
    Turn _turn = Turn::None;
    Vector2 _position;
    std::vector<Touch> _touches;
    std::vector<Finger> _fingers;  // beside _touches
    bool _multiTouch = true;
    bool _secondaryArrived = false;
    bool _secondaryDown = false;
    float _arrivedWheel = 0;
    float _wheel = 0;

    using Keys = std::bitset<static_cast<size_t>(Key::Count)>;
    Keys _arrivedKeys;
    Keys _keys;
    Keys _heldKeys;
    Keys _arrivedTypedKeys;
    Keys _typedKeys;
    std::string _arrivedText;
    std::string _text;
    bool _isTyping = false;
};

}  // namespace engine

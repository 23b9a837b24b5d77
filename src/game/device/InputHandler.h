#pragma once

#include "engine/input/Input.h"
#include "engine/screen/Screen.h"
#include "game/device/InputConfig.h"

namespace game {

class ISceneCurtain;

/// The floating joystick: a press anywhere outside the interface is its centre, and dragging away from it gives a
/// direction on the ground and a strength. Keys push it too. The player's states call Update once a frame.
class InputHandler : public Object {
public:
    InputHandler(IInputConfig& config, Input& input, Screen& screen, Optional<ISceneCurtain> curtain);

    Event<> OnPress;
    Event<> OnStartDrag;
    /// Direction of length 1 and strength; both zero when the finger is back at the centre.
    Event<Vector3, float> OnDrag;
    Event<> OnUnpress;

    void Update();
    /// In its place while somebody else has the control.
    void Watch();
    /// After that: keys and a finger that are still held steer again.
    void Forget() { _pusher = Pusher::None; }

    // For what draws the joystick, in pixels.
    Vector2 PressPosition() const { return _pressPos; }
    /// From the centre to the finger, also beyond the radius.
    Vector2 DragOffset() const { return _dragOffset; }
    float DragRadius() const;
    bool IsSteeredByKeys() const { return _pusher == Pusher::Keys; }

private:
    /// Of the joystick.
    enum class Pusher { None, Thumb, Keys };

    bool IsHeroHidden() const;
    void Press(Pusher pusher);
    void Unpress();
    void FollowKeys();
    void Drag(Vector2 way);

    IInputConfig& _config;
    Input& _input;
    Screen& _screen;
    Ref<ISceneCurtain> _curtain;
    Vector2 _pressPos;
    Vector2 _dragOffset;
    bool _isThumbDown = false;  // outside the interface, or on the curtain
    Pusher _pusher = Pusher::None;
    bool _isDragStarted = false;  // since it was pressed
};

/// One for each scene.
class InputSystemSceneInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game

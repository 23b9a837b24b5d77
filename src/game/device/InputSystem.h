#pragma once

#include "engine/interface/pointer/PointerEvents.h"

namespace game {

/// Tells of touches on a full-screen element, as long as the scene has a main camera.
class InputSystem final : public Component, public IPointerDown, public IPointerUp, public IDrag {
public:
    void Construct(Input& input, Screen& screen);

    Event<> OnTouch;
    Event<> OnRelease;
    /// Since the last one, as shares of the screen's width and height.
    Event<Vector2> OnDragAction;

    /// In pixels.
    Vector2 PointerPosition() const;

    void OnStart() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    bool HasCamera();
    Vector2 ShareOfScreen(Vector2 pixels) const;

    bool _multiTouchEnabled = true;
    Ref<Camera> _mainCamera;
    Ref<Input> _input;
    Ref<Screen> _screen;

public:
    DECLARE_REFLECTION(InputSystem)
};

}  // namespace game

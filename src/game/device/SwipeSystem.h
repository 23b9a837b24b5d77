#pragma once

namespace game {

class InputSystem;

enum class SwipeDirection {
    None = 0,
    Up = 1,
    Down = 2,
    Left = 3,
    Right = 4,
    UpRight = 5,
    UpLeft = 6,
    DownRight = 7,
    DownLeft = 8
};
REFLECT_ENUM(SwipeDirection, None, Up, Down, Left, Right, UpRight, UpLeft, DownRight, DownLeft)

struct SwipeData {
    Vector2 StartPosition;  // in pixels, like the end
    Vector2 EndPosition;
    SwipeDirection Direction = SwipeDirection::None;
};

/// Says after each touch which way it went.
class SwipeSystem final : public Component {
public:
    /// Along the axes only.
    Event<const SwipeData&> OnFourSwipe;
    /// The diagonals too. Each axis has 25 degrees to both sides.
    Event<const SwipeData&> OnEightSwipe;

    SwipeData GetSwipeData(SwipeDirection direction) const {
        return {_startTouchPosition, _endTouchPosition, direction};
    }

    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(SwipeSystem)

private:
    void Begin();
    void End();

    Ref<InputSystem> _inputSystem;
    Vector2 _startTouchPosition;
    Vector2 _endTouchPosition;
    Subscriptions _subscriptions;
};

}  // namespace game

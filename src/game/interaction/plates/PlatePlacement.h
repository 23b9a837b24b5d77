#pragma once

// Where plates stand on the screen. Points of the world come as the camera sees them: (0, 0) bottom left, (1, 1) top
// right, z the depth. Places count from the middle of a canvas that fills the screen.

namespace game {

/// None while the camera doesn't see it. The margin is a share of the screen.
std::optional<Vector2> PlaceOnScreen(Vector3 seen, Vector2 canvasSize, float margin);

struct EdgeInsets {
    float Left = 90;
    float Right = 90;
    float Top = 90;
    float Bottom = 90;
    REFLECT(EdgeInsets, Left, Right, Top, Bottom)
};
struct EdgePlace {
    Vector2 Position;
    Vector2 Direction;  // in which the thing lies
};
/// None while the camera sees it. `shift` moves the marker along its edge, so that several stand beside each other.
std::optional<EdgePlace> PlaceAtEdge(Vector3 seen, Vector2 canvasSize, const EdgeInsets& insets, float shift);

}  // namespace game

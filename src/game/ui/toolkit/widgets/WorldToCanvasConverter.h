#pragma once

namespace game {

/// Where things of the scene are on a canvas, as the main camera sees them. Points count from the canvas's centre.
struct WorldToCanvasConverter {
    /// How far outside the screen a point still counts as visible, as a share of it.
    static constexpr float DefaultViewportMargin = 0.1f;

    /// False if the point can't be seen, with the place that it has all the same; the centre if there is no camera.
    static bool TryConvertWorldPositionToCanvas(Vector3 worldPosition, const Ref<RectTransform>& canvas,
                                                float viewportMargin, Vector2& canvasPosition);
    static Vector2 ConvertWorldPositionToCanvas(Vector3 worldPosition, const Ref<RectTransform>& canvas);
    /// Pins a panel over a point, or parks it while that is out of sight.
    static void ApplyWorldTrackedPosition(const Ref<RectTransform>& panel, Vector3 worldPosition,
                                          const Ref<RectTransform>& canvas,
                                          float viewportMargin = DefaultViewportMargin);
    /// A point of the scene that is seen behind the middle of an element: icons that fly through the scene meet it.
    static Vector3 PointBehind(const SceneObject& element);
};

}  // namespace game

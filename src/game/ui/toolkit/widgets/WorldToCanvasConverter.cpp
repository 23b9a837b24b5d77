/*
 * Converts between the scene and a canvas by way of the main camera.
 * TryConvertWorldPositionToCanvas does the projection and judges visibility, and the two methods
 * after it build on its result. PointBehind goes the other way, from an element into the scene.
 */
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

bool WorldToCanvasConverter::TryConvertWorldPositionToCanvas(Vector3 worldPosition, const Ref<RectTransform>& canvas,
                                                             float viewportMargin, Vector2& canvasPosition) {
    canvasPosition = Vector2::Zero;
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !canvas) return false;
    const Vector3 seen = camera->WorldToViewport(worldPosition);
    // The viewport runs from 0 to 1, so its middle is taken off first: 0.75 on a canvas 1000 wide
    // gives 250.
    canvasPosition = (seen.XY() - Vector2{0.5f, 0.5f}) * canvas->Size();
    const auto isInside = [&](float share) { return share >= -viewportMargin && share <= 1 + viewportMargin; };
    // A point behind the camera can still project into the viewport, so its depth has to be
    // checked as well. A margin of 0.1 admits shares from -0.1 to 1.1.
    return seen.Z > 0 && isInside(seen.X) && isInside(seen.Y);
}

Vector2 WorldToCanvasConverter::ConvertWorldPositionToCanvas(Vector3 worldPosition, const Ref<RectTransform>& canvas) {
    Vector2 position;
    // The answer about visibility is dropped, so callers also get places outside the canvas.
    TryConvertWorldPositionToCanvas(worldPosition, canvas, DefaultViewportMargin, position);
    return position;
}

void WorldToCanvasConverter::ApplyWorldTrackedPosition(const Ref<RectTransform>& panel, Vector3 worldPosition,
                                                       const Ref<RectTransform>& canvas, float viewportMargin) {
    if (!panel) return;
    Vector2 position;
    const bool isVisible = TryConvertWorldPositionToCanvas(worldPosition, canvas, viewportMargin, position);
    panel->SetAnchoredPosition(isVisible ? position : RectTransform::ParkingPlace);
}

Vector3 WorldToCanvasConverter::PointBehind(const SceneObject& element) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return element.Transform().Position();
    const Vector2 screen = RectOf(element)->ScreenPoint();
    // One unit past the near plane, where the camera still draws what arrives.
    return camera->ScreenToWorld({screen.X, screen.Y, camera->NearClip() + 1});
}

}  // namespace game

#include "game/ui/toolkit/flights/FlightPoint.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/RectTransform.h"
#include "engine/screen/Screen.h"
#include "game/economy/resources/IResourceCounterRegistry.h"

namespace game {
namespace {

Vector3 ToViewport(Vector3 position) {
    const Ref<Camera> camera = Camera::Main();
    return camera ? camera->WorldToViewport(position) : Vector3{0.5f, 0.5f, 0};
}

}  // namespace

FlightPoint::FlightPoint(const RectTransform& element) : _isOnScreen(true) {
    const Vector2 middle = element.LocalRect().Center();
    const Vector2 size = static_cast<Vector2>(Screen::Current()->Size());
    const Vector2 pixels = ToScreen(element.Canvas()->CameraInUse(), element.ToWorldPoint({middle.X, middle.Y, 0}));
    _position = {pixels.X / size.X, pixels.Y / size.Y, 0};
}

FlightPoint::FlightPoint(const CounterTarget& counter)
    : _position(ToViewport(counter.WorldPosition)), _isOnScreen(true) {}

Vector2 FlightPoint::On(const RectTransform& canvas) const {
    const Vector3 share = _isOnScreen ? _position : ToViewport(_position);
    return (share.XY() - Vector2{0.5f, 0.5f}) * canvas.Size() + _offset;
}

FlightPoint FlightPoint::Beside(Vector2 offset) const {
    FlightPoint beside = *this;
    beside._offset += offset;
    return beside;
}

}  // namespace game

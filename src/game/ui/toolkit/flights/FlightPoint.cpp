#include "game/ui/toolkit/flights/FlightPoint.h"

#include "engine/interface/Canvas.h"
#include "game/economy/resources/IResourceCounterRegistry.h"

namespace game {
namespace {

Vector3 ToViewport(Vector3 position) {
    const Ref<Camera> camera = Camera::Main();
    return camera ? camera->WorldToViewport(position) : Vector3{0.5f, 0.5f, 0};
}

}  // namespace

FlightPoint::FlightPoint(const RectTransform& element) {
    const Vector2 center = element.LocalRect().Center();
    const Vector3 middle{center.X, center.Y, 0};
    const Canvas& root = element.Canvas()->Root();
    _isOnScreen = root.Mode() != CanvasMode::World;
    if (!_isOnScreen) {
        _position = element.ToWorldPoint(middle);
        return;
    }
    const Vector2 place = element.PlaceIn(root.Element()).Point(middle).XY();
    const Vector2 size = root.Element().Size();
    _position = {place.X / size.X + 0.5f, place.Y / size.Y + 0.5f, 0};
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

#include "game/ui/toolkit/flights/FlightPoint.h"

#include "engine/interface/Canvas.h"
#include "game/economy/resources/IResourceCounterRegistry.h"

namespace game {
namespace {

Vector3 ToViewport(Vector3 position) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return {0.5f, 0.5f, 0};
    const Vector3 seen = camera->WorldToViewport(position);
    return seen.Z < 0 ? Vector3{1 - seen.X, 1 - seen.Y, seen.Z} : seen;  // what lies behind it is upside down
}

}  // namespace

FlightPoint::FlightPoint(const Transform& place) : _position(place.Position()) {
    const auto* element = dynamic_cast<const RectTransform*>(&place);
    if (!element) return;
    const Vector2 center = element->LocalRect().Center();
    const Vector3 middle{center.X, center.Y, 0};
    _position = element->ToWorldPoint(middle);
    const Canvas* canvas = element->Canvas();
    if (!canvas || canvas->Root().Mode() == CanvasMode::World) return;
    const RectTransform& screen = canvas->Root().Element();
    const Vector2 point = element->PlaceIn(screen).Point(middle).XY();
    const Vector2 size = screen.Size();
    _position = {point.X / size.X + 0.5f, point.Y / size.Y + 0.5f, 0};
    _isOnScreen = true;
}

FlightPoint::FlightPoint(const CounterTarget& counter) : FlightPoint(*counter.Place) {}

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

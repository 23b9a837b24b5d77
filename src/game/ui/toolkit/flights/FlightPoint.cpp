#include "game/ui/toolkit/flights/FlightPoint.h"

#include "engine/interface/Canvas.h"
#include "game/economy/resources/IResourceCounterRegistry.h"

namespace game {
namespace {

constexpr Vector2 Middle{0.5f, 0.5f};

/// From the middle of the screen, in shares of it. What lies beyond comes in over the edge on its side.
Vector2 PlaceOf(Vector3 position) {
    constexpr float Farthest = 0.8f;  // from farther away it would be seen in its last moment only
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return {};
    const Vector3 seen = camera->WorldToViewport(position);
    const Vector2 way = seen.Z < 0 ? Middle - seen.XY() : seen.XY() - Middle;  // behind it all is upside down
    return way * (Farthest / std::max({Farthest, std::abs(way.X), std::abs(way.Y)}));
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
    return (_isOnScreen ? _position.XY() - Middle : PlaceOf(_position)) * canvas.Size() + _offset;
}

FlightPoint FlightPoint::Beside(Vector2 offset) const {
    FlightPoint beside = *this;
    beside._offset += offset;
    return beside;
}

}  // namespace game

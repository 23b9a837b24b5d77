#pragma once

namespace game {

struct CounterTarget;

/// Where icons start from or fly to. A place on the screen stays there, one in the scene is followed through the
/// camera, so that icons meet their counter while the hero runs on.
class FlightPoint {
public:
    /// In the scene.
    FlightPoint(Vector3 position) : _position(position) {}
    /// Where it is now: the middle of an element on the screen, or a place in the scene.
    FlightPoint(const Transform& place);
    FlightPoint(const CounterTarget& counter);

    /// From the centre of a canvas that fills the screen, in its units.
    Vector2 On(const RectTransform& canvas) const;
    /// So many canvas units beside this one.
    FlightPoint Beside(Vector2 offset) const;

private:
    Vector3 _position;  // on the screen: shares of it, from the bottom left
    Vector2 _offset;
    bool _isOnScreen = false;
};

}  // namespace game

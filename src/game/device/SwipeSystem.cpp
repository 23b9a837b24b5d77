/*
 * Compares where a touch began with where it ended and sends the direction as two events at each
 * release. Begin stores the start that End reads, so a touch has to come before its release. If no
 * direction is near enough, the events still go out, with None.
 */
#include "game/device/SwipeSystem.h"

#include "game/device/InputSystem.h"

namespace game {

DEFINE_REFLECTION(SwipeSystem, NoBase, _inputSystem)
REGISTER_TYPE(SwipeSystem);

namespace {

struct CardinalDirection {
    SwipeDirection Name;
    Vector2 Way;
};
/// The axes come first, so that the diagonals, which are longer, get what the axes leave.
constexpr CardinalDirection CardinalDirections[] = {
    {SwipeDirection::Up, {0, 1}},         {SwipeDirection::Down, {0, -1}},     {SwipeDirection::Left, {-1, 0}},
    {SwipeDirection::Right, {1, 0}},      {SwipeDirection::UpRight, {1, 1}},   {SwipeDirection::UpLeft, {-1, 1}},
    {SwipeDirection::DownLeft, {-1, -1}}, {SwipeDirection::DownRight, {1, -1}}};

SwipeDirection Classify(Vector2 way, std::span<const CardinalDirection> directions, float nearness) {
    for (const CardinalDirection& each : directions) {
        // For an axis this is the cosine of the angle between them. A diagonal reaches 1.41 and
        // gives 1 even for a straight swipe, so it would win if asked first.
        if (Dot(way, each.Way) > nearness) return each.Name;
    }
    return SwipeDirection::None;
}

}  // namespace

void SwipeSystem::OnEnable() {
    _subscriptions.Add(_inputSystem->OnTouch, Bind<&SwipeSystem::Begin>(this));
    _subscriptions.Add(_inputSystem->OnRelease, Bind<&SwipeSystem::End>(this));
}

void SwipeSystem::Begin() { _startTouchPosition = _inputSystem->PointerPosition(); }
void SwipeSystem::End() {
    _endTouchPosition = _inputSystem->PointerPosition();
    const Vector2 way = (_endTouchPosition - _startTouchPosition).Normalized();
    const std::span directions(CardinalDirections);
    OnEightSwipe(GetSwipeData(Classify(way, directions, 0.906f)));
    // 0.707 is just under the cosine of 45 degrees, so the four leave no gap; an exact diagonal
    // goes to Up or Down, which are asked first.
    OnFourSwipe(GetSwipeData(Classify(way, directions.first(4), 0.707f)));
}

}  // namespace game

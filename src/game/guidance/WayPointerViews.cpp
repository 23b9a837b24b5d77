/*
 * Runs the trail as a circle of views around one model. On a start the seeker looks for a path
 * from the hero to the target and hands it over through OnPathCompleted. The trail view then takes
 * marks from the pool view, lays them and shows them in turn. When the last has vanished,
 * OnPathShowCompleted sends the seeker off again. A stop breaks the circle: the trail is removed,
 * and a path that still comes in is dropped.
 */
#include "game/guidance/WayPointerViews.h"

#include "engine/navigation/PathSeeker.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/guidance/WayPointerConfig.h"

namespace game {

DEFINE_REFLECTION(SeekerWayPointerView, NoBase, _seeker)
DEFINE_REFLECTION(PointsContainerWayPointerView, NoBase, _data, _parent)
REGISTER_TYPE(SeekerWayPointerView);
REGISTER_TYPE(PointsWayPointerView);
REGISTER_TYPE(PointsContainerWayPointerView);

// The way

void SeekerWayPointerView::FillUnset() {
    if (!_seeker) _seeker = Owner().Get<PathSeeker>();
}
void SeekerWayPointerView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStartLoop, Bind<&SeekerWayPointerView::StartLoop>(this));
    subscriptions.Add(Model->OnPathShowCompleted, Bind<&SeekerWayPointerView::SeekPath>(this));
}
void SeekerWayPointerView::StartLoop(const Ref<Transform>& target) {
    _pathTarget = target;
    SeekPath();
}
void SeekerWayPointerView::SeekPath() {
    // Without a hero or a target no search begins, and the circle rests until the next start.
    if (!_character || !_pathTarget) return;
    _seeker->Seek(_character->GetPosition(), _pathTarget->Position(), Bind<&SeekerWayPointerView::OnPathFound>(this));
}
void SeekerWayPointerView::OnPathFound(const Path& path) {
    // The loop may have been stopped during the search; a trail laid now would set the circle
    // going again.
    if (Model->IsLooped) Model->CallPathCompletedEvent(path);
}

// The trail

namespace {

/// Of the ground below a place on the way. Its corners lie far apart, and between them it goes up and down.
float HeightOf(const std::vector<Vector3>& steps, Vector3 place) {
    float nearest = std::numeric_limits<float>::infinity();
    // With fewer than two steps there is no ground to measure, and the place keeps its own height.
    float height = place.Y;
    for (size_t i = 1; i < steps.size(); ++i) {
        const Vector2 from{steps[i - 1].X, steps[i - 1].Z};
        const Vector2 way = Vector2{steps[i].X, steps[i].Z} - from;
        // How far along the leg the place lies, seen from above. On a leg from X 0 to X 4, a place
        // at X 1 gives 4 / 16 = 0.25; with ground at 2 and 6, its height is 3. The lower bound
        // prevents a division by zero on a leg that goes straight up.
        const float share = Clamp01(Dot(Vector2{place.X, place.Z} - from, way) / std::max(way.SqrLength(), 1e-6f));
        const Vector3 ground = Lerp(steps[i - 1], steps[i], share);
        if (HorizontalDistance(ground, place) >= nearest) continue;
        nearest = HorizontalDistance(ground, place);
        height = ground.Y;
    }
    return height;
}

}  // namespace

void PointsWayPointerView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnPathCompleted, Bind<&PointsWayPointerView::OnPathCompleted>(this));
    subscriptions.Add(Model->OnCompleteLoop, Bind<&PointsWayPointerView::RemoveTrail>(this));
}
void PointsWayPointerView::OnUnsubscribeEvents() { RemoveTrail(); }

void PointsWayPointerView::RemoveTrail() {
    // Stopped first, since the routine walks through _points, which is emptied next.
    _pathShowAnimation.Stop();
    for (const Ref<WayPoint>& point : std::exchange(_points, {})) Model->CallPointReturnEvent(point);
}

void PointsWayPointerView::OnPathCompleted(const Path& path) {
    RemoveTrail();
    const WayPointerConfig& config = *GameConfig::Instance->WayPointer;
    std::vector<Vector3> places = config.SpreadPoints(path.Corners);
    for (Vector3& place : places) place.Y = HeightOf(path.Steps, place) + config.PointsYOffset;
    // Taken before the ends are cut off: of three places only the middle one is left, and that
    // lone mark looks here.
    const Vector3 end = places.empty() ? Vector3::Zero : places.back();
    if (places.size() > 2) {  // neither under the hero's feet nor on the target
        places.erase(places.begin());
        places.pop_back();
    }
    for (size_t i = 0; i < places.size(); ++i) {
        const Ref<WayPoint> point = Model->CallPointRequestEvent();
        // The pool has no more marks, so the trail is shown as far as it got.
        if (!point) break;
        point->SetAt(places[i]);
        if (i + 1 < places.size()) {
            point->LookAt(places[i + 1]);
        } else if (i > 0) {
            // The last mark has no next place to look at and takes the direction of the one
            // before.
            point->SetRotation(_points.back()->Rotation());
        } else {
            point->LookAt(end);
        }
        _points.push_back(point);
    }
    _pathShowAnimation = StartRoutine(ShowPath());
}

Routine PointsWayPointerView::ShowPath() {
    constexpr float PauseWithoutPath = 0.3f;  // she stands at the target, or there is no way at this moment
    // Otherwise an empty trail would report its end at once, and searches would follow each other
    // without a gap.
    if (_points.empty()) co_await Seconds(PauseWithoutPath);
    const float delay = GameConfig::Instance->WayPointer->RevealDelay(static_cast<int>(_points.size()));
    Tween last;
    for (const Ref<WayPoint>& point : _points) {
        co_await Seconds(delay);
        point->Owner().SetActive(true);
        last = point->PlayShowAnimation();
    }
    // Waiting for one is enough: the marks share the same durations, and this one started last.
    co_await last.Quiet();
    Model->CallPathShowCompletedEvent();
}

// The marks

void PointsContainerWayPointerView::OnInitializing() {
    // Made before the handlers are bound, because both reach into the pool.
    _pool = New<WaypointsPoolObject>(*_data, *_parent);
    // For good: a trail that ends because everything is switched off still gives its marks back.
    Model->OnPointRequest.Answer(Bind<&PointsContainerWayPointerView::TakePoint>(this));
    Model->OnPointReturn.Add(Bind<&PointsContainerWayPointerView::ReturnPoint>(this));
}

}  // namespace game

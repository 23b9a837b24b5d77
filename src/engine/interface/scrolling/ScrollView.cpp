/*
 * Moves a content rectangle behind a viewport by drags, the wheel, springs and friction, and tells
 * listeners when it stands elsewhere. MoveAll runs once a frame: the wheel first, then Advance and
 * Report for each enabled view. Drag events move the content at once and add the way to _dragged;
 * Advance turns that into _velocity, which Glide uses up after the release. PlaceOn measures the
 * content anew for each step, so other code may move it in between. PlaceOn and MoveContent expect
 * a content and a viewport to be there.
 */
#include "engine/interface/scrolling/ScrollView.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Graphic.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

// Speed and drag state are not listed. Neither is _passesDragsAcross, which NestedScroll sets when
// it wakes.
DEFINE_REFLECTION(ScrollView, NoBase, _content, _viewport, _horizontal, _vertical, _inertia, _movement)
REGISTER_TYPE(ScrollView);
DEFINE_REFLECTION(NestedScroll, NoBase)
REGISTER_TYPE(NestedScroll);

namespace {

using AxisOf = float Vector2::*;
// Pointers to members let one function serve both directions; IsMoved compares against them to
// find the matching switch.
constexpr std::array Axes{&Vector2::X, &Vector2::Y};

// The enabled views, as plain pointers: OnEnable adds and OnDisable removes them. The vector is
// never destroyed, so a view that is disabled while the program ends still finds it.
std::vector<ScrollView*>& Living() {
    static auto& views = *new std::vector<ScrollView*>;
    return views;
}

}  // namespace

Ref<RectTransform> ScrollView::Viewport() const {
    return _viewport.IsSet() ? Ref<RectTransform>(_viewport) : Ref<RectTransform>(RectOf(*this));
}

// With Hidden 300, a Begin of 20 gives 20, -100 gives 0 and -320 gives -20. The sign tells which
// edge was passed.
float ScrollView::Place::Beyond() const {
    if (Begin > 0) return Begin;
    return std::min(Begin + Hidden, 0.f);
}

ScrollView::Place ScrollView::PlaceOn(AxisOf axis) const {
    const Rect window = Viewport()->LocalRect();
    const Rect content = _content->BoundsIn(*Viewport());
    // A smaller content is treated as if it filled the window. In a window of 500, a content of
    // 200 with its pivot at 0.5 misses 300; centred, it begins at 150, and 150 - 300 * 0.5 makes
    // that a Begin of 0.
    const float missing = std::max(window.Size.*axis - content.Size.*axis, 0.f);  // grown around the pivot
    const float begin = content.Min.*axis - missing * (_content->Pivot().*axis) - window.Min.*axis;
    return {.Begin = begin, .Hidden = std::max(content.Size.*axis - window.Size.*axis, 0.f)};
}

Vector2 ScrollView::Position() const {
    Vector2 position;
    if (!_content || !Viewport()) return position;
    for (const AxisOf axis : Axes) {
        const Place place = PlaceOn(axis);
        constexpr float Rest = 0.01f;
        // Begin runs from 0 down to -Hidden, so -150 of 300 hidden is 0.5. Without anything hidden
        // the division would fail, and only the side that the content was moved to counts.
        position.*axis = place.Hidden > Rest ? -place.Begin / place.Hidden : place.Begin < -Rest ? 1 : 0;
    }
    return position;
}

void ScrollView::SetPosition(AxisOf axis, float position) {
    if (!_content || !Viewport() || !std::isfinite(position)) return;
    const Place place = PlaceOn(axis);
    // Nothing is clamped below: a position outside 0 to 1 puts the content past its edge, from
    // where an elastic view springs back.
    if (place.Hidden <= 0) return;
    Vector2 step;
    // The wanted Begin less the present one. For position 0.25 with Hidden 300 and Begin -150 the
    // step is -75 + 150 = 75.
    step.*axis = -position * place.Hidden - place.Begin;
    MoveContent(step);
}

void ScrollView::MoveContent(Vector2 step) {
    const RectTransform* viewport = Viewport().Get();
    // Directly under the viewport, the anchored position has the viewport's units. With other
    // parents in between, the step has to go through world space, or their scale and rotation
    // would distort it.
    if (_content->ParentRect() == viewport) {
        _content->SetAnchoredPosition(_content->AnchoredPosition() + step);
    } else {
        _content->SetPosition(_content->Position() + viewport->LocalToWorld().Direction({step.X, step.Y, 0}));
    }
}

// Dragging

bool ScrollView::FindPoint(Vector2 pixels, Vector2& point) const {
    const Ref<RectTransform> viewport = Viewport();
    const Canvas* canvas = viewport ? viewport->Canvas() : nullptr;
    return canvas && ToLocal(*viewport, pixels, canvas->CameraInUse(), point);
}

bool ScrollView::StopAround(const Ref<SceneObject>& pressed) {
    // Slower lists neither stop nor count as stopped, so a press on a list that has almost come to
    // rest still reaches what lies below.
    constexpr float Slow = 100;
    bool isStopped = false;
    for (Ref<SceneObject> object = pressed; object; object = object->Parent()) {
        const Ref<ScrollView> list = object->Get<ScrollView>();
        if (!list || list->_velocity.Length() < Slow) continue;
        list->_velocity = Vector2::Zero;
        isStopped = true;
    }
    return isStopped;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (_dragging != Dragging::No) return;  // a second finger
    const Vector2 way = event.Position - event.PressPosition;
    // Only a view with a single direction can be crossed. In a vertical one, a way of (30, 5) is
    // across, since 30 > 5 while _horizontal is false.
    const bool isAcross = _horizontal != _vertical && (std::abs(way.X) > std::abs(way.Y)) != _horizontal;
    _pointerId = event.PointerId;
    if (_passesDragsAcross && isAcross) {
        _dragging = Dragging::PassedUp;
        EventSystem::Current()->PassUp<IBeginDrag>(*this, event);
        return;
    }
    // Measured from the press, so that the first OnDrag also covers the way before the drag was
    // recognised. On failure _dragging stays No and the rest of this drag is ignored.
    if (!FindPoint(event.PressPosition, _lastPoint)) return;
    _dragging = Dragging::Own;
    _velocity = _dragged = Vector2::Zero;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (_dragging == Dragging::No || event.PointerId != _pointerId) return;
    if (_dragging == Dragging::PassedUp) return void(EventSystem::Current()->PassUp<IDrag>(*this, event));
    Vector2 point;
    if (!_content || !FindPoint(event.Position, point)) return;
    // The exchange stores the new point even for a direction that is switched off, so each step
    // covers only the way since the last one.
    const Vector2 step = point - std::exchange(_lastPoint, point);
    for (const AxisOf axis : Axes) {
        if (IsMoved(axis)) Drag(axis, step.*axis);
    }
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (_dragging == Dragging::No || event.PointerId != _pointerId) return;
    // Reset before the event is passed up, so that this view is ready for the next drag whatever
    // the handler does.
    const Dragging before = std::exchange(_dragging, Dragging::No);
    if (before == Dragging::PassedUp) return void(EventSystem::Current()->PassUp<IEndDrag>(*this, event));
    // Takes away the glide only; Glide still pulls an elastic content back from beyond its edge.
    if (!_inertia) _velocity = Vector2::Zero;
}

void ScrollView::Drag(AxisOf axis, float step) {
    Vector2 way;
    way.*axis = step;
    if (_movement == ScrollMovement::Elastic) {
        // Beyond an edge the content follows at half speed, on the way out as on the way back.
        const Place place = PlaceOn(axis);
        const float beyond = place.Beyond();
        Place pulled = place;
        // The content shows half of what the hand pulled, so adding beyond once more restores the
        // hand's own place. With Begin 20 and step 10 that is 50; half of it is taken off again,
        // leaving 25 and a way of 5.
        pulled.Begin += beyond + step;
        way.*axis = pulled.Begin - pulled.Beyond() / 2 - place.Begin;
    }
    MoveContent(way);
    // Counts what the content moved, not the hand, so that the glide starts at the speed that was
    // seen.
    _dragged += way;
}

/// The mouse's wheel moves what lies under the pointer: the nearest view that goes up and down, else the nearest one.
void ScrollView::FollowWheel() {
    const Input* input = Input::Current();
    if (!input || input->Wheel() == 0) return;
    Ref<ScrollView> moved;
    const Ref<Graphic> hit = PointerRaycaster::Hit(input->PointerPosition());
    for (Ref<SceneObject> object = hit ? Ref(hit->Owner()) : nullptr; object; object = object->Parent()) {
        const Ref<ScrollView> view = object->Get<ScrollView>();
        if (!view || !view->IsActiveAndEnabled() || !view->_content || !(view->_horizontal || view->_vertical))
            continue;
        // A view that only goes sideways is kept as a fallback while the search goes on upwards
        // for a vertical one.
        if (!moved || view->_vertical) moved = view;
        if (view->_vertical) break;
    }
    if (moved) moved->Turn(input->Wheel());
}

void ScrollView::Turn(float notches) {
    constexpr float Notch = 120;
    const AxisOf axis = _vertical ? &Vector2::Y : &Vector2::X;
    const Place place = PlaceOn(axis);
    const float begin = place.Begin + (_vertical ? -notches : notches) * Notch;
    Vector2 step;
    // The wheel never pulls past an edge unless the movement is free. With Begin -250, Hidden 300
    // and one notch up, -370 becomes -300 and the step is -50.
    step.*axis = (_movement == ScrollMovement::Free ? begin : Clamp(begin, -place.Hidden, 0.f)) - place.Begin;
    MoveContent(step);
}

// Movement

void ScrollView::Glide(AxisOf axis, float seconds) {
    float& speed = _velocity.*axis;
    Vector2 step;
    const float beyond = _movement == ScrollMovement::Elastic ? PlaceOn(axis).Beyond() : 0;
    constexpr float Rounding = 1e-3f;
    if (std::abs(beyond) > Rounding) {
        // A spring that comes to rest without swinging.
        constexpr float Stiffness = 40;  // back within about 0.1 s
        // The exact solution of a critically damped spring, so long frames can't make it overshoot
        // wildly. From 20 beyond at rest, 0.025 s gives pull 20 and fading 0.37, so about 14.7
        // remains.
        const float pull = (speed + Stiffness * beyond) * seconds;
        const float fading = std::exp(-Stiffness * seconds);
        float rest = (beyond + pull) * fading;
        speed = (speed - Stiffness * pull) * fading;
        constexpr float Still = 0.05f;
        if (std::abs(rest) < Still) rest = speed = 0;
        step.*axis = rest - beyond;
    } else {
        constexpr float KeptPerSecond = 0.135f;
        constexpr float Still = 1;
        // The power makes the loss depend on the time passed and not on the number of frames: two
        // halves of a second brake as much as a whole one.
        speed *= std::pow(KeptPerSecond, seconds);
        if (std::abs(speed) < Still) speed = 0;
        step.*axis = speed * seconds;
    }
    if (step.*axis != 0) MoveContent(step);
}

void ScrollView::Advance(float seconds) {
    // A frame without time is skipped before the division below; _dragged is kept for the next
    // one.
    if (!_content || !Viewport() || seconds <= 0) return;
    if (_dragging == Dragging::Own) {
        // The speed of the hand, smoothed over the last frames.
        const Vector2 speed = std::exchange(_dragged, Vector2::Zero) / seconds;
        // A hand that rests before letting go adds zeros here, so the speed fades and the content
        // stays where it was put.
        _velocity = Lerp(_velocity, speed, 10 * seconds);
        return;
    }
    for (const AxisOf axis : Axes) {
        if (IsMoved(axis)) Glide(axis, seconds);
    }
}

void ScrollView::Report() {
    if (!_content || !Viewport()) return;
    const Rect bounds = _content->BoundsIn(*Viewport());
    if (_content == _reportedContent && bounds.Min == _reportedBounds.Min && bounds.Size == _reportedBounds.Size)
        return;
    // Stored before the event, so that a handler which moves the content is noticed in the next
    // frame.
    _reportedContent = _content;
    _reportedBounds = bounds;
    OnPositionChanged(Position());
}

void ScrollView::MoveAll() {
    FollowWheel();
    std::vector<Ref<ScrollView>> views;
    // A copy, because handlers may enable, disable or destroy views and so change Living() during
    // the loop. Each is checked again when its turn comes.
    for (ScrollView* view : Living()) views.emplace_back(view);
    for (const Ref<ScrollView>& view : views) {
        if (!view || !view->IsActiveAndEnabled()) continue;
        try {
            view->Advance(Clock::UnscaledDelta());
            view->Report();
        } catch (...) {
            // Caught for each view, so that one failing handler doesn't keep the others from
            // moving.
            detail::LogCurrentException(view);
        }
    }
}

void ScrollView::OnEnable() { Living().push_back(this); }

void ScrollView::OnDisable() {
    std::erase(Living(), this);
    // Drops a drag that is under way; its later events find No and do nothing.
    _dragging = Dragging::No;
    _velocity = Vector2::Zero;
}

void NestedScroll::OnWake() {
    // Without a scroll view on the same object nothing happens, and Initialize can still be called
    // with one.
    if (const Ref<ScrollView> view = Owner().Get<ScrollView>()) Initialize(*view);
}

}  // namespace engine

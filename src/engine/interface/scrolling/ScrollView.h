#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/math/Rect.h"
#include "engine/objects/Component.h"

namespace engine {

class RectTransform;

enum class ScrollMovement : uint8_t {
    Elastic,  // gives way beyond its edges and springs back
    Free      // has no edges
};
REFLECT_ENUM(ScrollMovement, Elastic, Free)

/// Moves a content behind a window. Code may move, fill and exchange the content at any time, also from
/// OnPositionChanged: that makes no velocity and disturbs no drag.
///
/// A content that is smaller than the window counts as exactly as large.
class ScrollView final : public Component, public IBeginDrag, public IDrag, public IEndDrag {
public:
    Ref<RectTransform> Content() const { return _content; }
    void SetContent(const Ref<RectTransform>& content) { _content = content; }
    /// Unset: the own rectangle.
    Ref<RectTransform> Viewport() const;
    void SetViewport(const Ref<RectTransform>& viewport) { _viewport = viewport; }
    bool Horizontal() const { return _horizontal; }
    void SetHorizontal(bool horizontal) { _horizontal = horizontal; }
    bool Vertical() const { return _vertical; }
    void SetVertical(bool vertical) { _vertical = vertical; }
    /// Goes on when it is let go.
    bool Inertia() const { return _inertia; }
    void SetInertia(bool inertia) { _inertia = inertia; }
    ScrollMovement Movement() const { return _movement; }
    void SetMovement(ScrollMovement movement) { _movement = movement; }
    /// Canvas units per second; 0 stops it.
    Vector2 Velocity() const { return _velocity; }
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }
    /// Whoever presses something in a list that still glides wants to stop it, and can't mean what passes below her.
    /// False: it stood still, like all lists around it.
    static bool StopAround(const Ref<SceneObject>& pressed);

    /// 0 at the left end, 1 at the right. Beyond the ends while it is pulled there. Of a content that fits in: 0 at
    /// rest or moved right, 1 moved left; writing it does nothing.
    float HorizontalPosition() const { return Position().X; }
    void SetHorizontalPosition(float position) { SetPosition(&Vector2::X, position); }
    /// 0 at the bottom end, 1 at the top. Of a content that fits in: 0 at rest or moved up, 1 moved down.
    float VerticalPosition() const { return Position().Y; }
    void SetVerticalPosition(float position) { SetPosition(&Vector2::Y, position); }
    /// Both. Once a frame at most, before all late updates, when the content stands elsewhere or has another size than
    /// at the last time, whoever changed it.
    Event<Vector2> OnPositionChanged;

    /// The frame loop's call: all move and report.
    static void MoveAll();
    /// Drags across its own direction go to whoever handles them above.
    void PassDragsAcross() { _passesDragsAcross = true; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(ScrollView)

private:
    enum class Dragging : uint8_t { No, Own, PassedUp };

    /// Where the content stands along one axis, in the viewport's units.
    struct Place {
        float Begin;   // from the viewport's lower end to the content's
        float Hidden;  // how much larger the content is
        /// How far it was pulled past an edge; 0 within.
        float Beyond() const;
    };
    Place PlaceOn(float Vector2::* axis) const;
    Vector2 Position() const;
    void SetPosition(float Vector2::* axis, float position);
    void MoveContent(Vector2 step);
    void Drag(float Vector2::* axis, float step);
    static void FollowWheel();
    void Turn(float notches);
    void Glide(float Vector2::* axis, float seconds);
    void Advance(float seconds);
    void Report();
    bool IsMoved(float Vector2::* axis) const { return axis == &Vector2::X ? _horizontal : _vertical; }
    bool FindPoint(Vector2 pixels, Vector2& point) const;

    Ref<RectTransform> _content;
    Optional<RectTransform> _viewport;
    bool _horizontal = true;
    bool _vertical = true;
    bool _inertia = true;
    ScrollMovement _movement = ScrollMovement::Elastic;
    Vector2 _velocity;

    Dragging _dragging = Dragging::No;
    bool _passesDragsAcross = false;
    int _pointerId = 0;
    Vector2 _lastPoint;  // of the pointer, in the viewport
    Vector2 _dragged;    // since the last frame

    Ref<RectTransform> _reportedContent;
    Rect _reportedBounds;
};

/// Beside the inner of two nested scroll views: a drag that begins across the inner one's direction moves the outer
/// one.
class NestedScroll final : public Component {
public:
    void Initialize(ScrollView& view) { view.PassDragsAcross(); }
    void OnWake() override;
    DECLARE_REFLECTION(NestedScroll)
};

}  // namespace engine

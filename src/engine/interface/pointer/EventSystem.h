#pragma once

#include "engine/interface/pointer/PointerEvents.h"
#include "engine/objects/SceneObject.h"

namespace engine {

/// Where a pointer is at the moment.
struct PointerState {
    int Id = -1;  // the mouse
    Vector2 Position;
    bool IsPressed = false;
    bool IsCanceled = false;  // the system took it away: no click comes of it
};

/// Turns pointers into events. The order for one pointer in a frame: exit (inner objects first), down, begin drag,
/// drag, up, click, end drag.
///
/// A press fixes who gets its release, its click and its drag. When drag and press go to different objects, the pressed
/// one is released as the drag begins and gets no click: a list that scrolls doesn't press what lies in it. Whoever is
/// deactivated or destroyed meanwhile gets nothing more.
///
/// The second half of a double tap is for who got the first one: what has come up there since isn't pressed by it.
class EventSystem final : public Component {
public:
    /// The enabled one; may be none.
    static Ref<EventSystem> Current();

    /// Whether any raycast target was under the pointer before the events of this frame: a window that closes on a
    /// press doesn't let the same press through to what lies behind. -1 is the mouse.
    bool IsPointerOver(int pointerId) const;

    /// As if a finger came and went there: whoever would take that is pressed.
    void Tap(Vector2 position);

    /// For so many seconds nothing is pressed. A thumb beside all elements still steers.
    void Rest(double seconds) { _restEnd = Clock::Now(ClockKind::Unscaled) + seconds; }

    /// The nearest handler of that kind from the parent upwards gets the event. False: there is none.
    template <class Handler>
    bool PassUp(const Component& from, const PointerEvent& event) {
        const Ref<SceneObject> receiver = Find<Handler>(from.Owner().Parent());
        Send<Handler>(receiver, event);
        return receiver != nullptr;
    }

    /// The frame loop's call: takes the pointers from the input.
    static void Update();
    void Process(std::span<const PointerState> pointers);

    void OnEnable() override;
    void OnDisable() override;

private:
    struct Pointer {
        int Id = -1;
        Vector2 Position;
        Vector2 LastPosition;  // at the last event
        Vector2 PressPosition;
        bool IsPressed = false;
        bool IsDragging = false;
        bool IsOver = false;
        Ref<SceneObject> Hit;                   // the element that the pointer is on
        int HitTime = -1;                       // as a count of events, each of which may have changed everything
        std::vector<Ref<SceneObject>> Entered;  // that element with all above it
        Ref<SceneObject> PressReceiver;
        Ref<SceneObject> ClickReceiver;
        Ref<SceneObject> DragReceiver;
    };

    using Take = void (*)(Component& handler, const PointerEvent& event);
    using Handles = bool (*)(Component& component);

    template <class Handler>
    static bool IsHandler(Component& component) {
        return dynamic_cast<Handler*>(&component) && TakesKind(component, Handler::Kind);
    }
    template <class Handler>
    static Ref<SceneObject> Find(const Ref<SceneObject>& from) {
        return FindReceiver(from, &IsHandler<Handler>);
    }
    template <class Handler>
    void Send(const Ref<SceneObject>& receiver, const PointerEvent& event) {
        SendTo(
            receiver, &IsHandler<Handler>,
            [](Component& handler, const PointerEvent& it) { dynamic_cast<Handler&>(handler).Take(it); }, event);
    }
    static bool TakesKind(Component& component, PointerKind kind);
    static Ref<SceneObject> FindReceiver(const Ref<SceneObject>& from, Handles handles);
    void SendTo(const Ref<SceneObject>& receiver, Handles handles, Take take, const PointerEvent& event);

    static PointerEvent EventOf(const Pointer& pointer);
    Ref<SceneObject> Under(Pointer& pointer);
    void Process(Pointer& pointer, const PointerState& state);
    void Move(Pointer& pointer);
    void Leave(Pointer& pointer, const std::vector<Ref<SceneObject>>& now);
    void Press(Pointer& pointer);
    void Drag(Pointer& pointer);
    void Release(Pointer& pointer, bool isCanceled);
    static Ref<SceneObject> FindPressed(const Ref<SceneObject>& hit);
    bool IsMeantForAnother(const Pointer& pointer) const;

    struct Tapped {
        Ref<SceneObject> Receiver;
        Vector2 Place;
        double Time = 0;
    };
    int _eventCount = 0;
    std::vector<Pointer> _pointers;
    std::optional<Tapped> _lastTap;  // by a finger or the mouse
    double _restEnd = 0;
};

}  // namespace engine

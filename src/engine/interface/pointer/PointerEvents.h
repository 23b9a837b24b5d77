#pragma once

#include "engine/data/Enum.h"
#include "engine/math/Vector2.h"

namespace engine {

/// In pixels of the screen. The mouse is pointer -1, fingers have ids of their own.
struct PointerEvent {
    int PointerId = -1;
    Vector2 Position;
    Vector2 PressPosition;
    Vector2 Delta;            // since the last event
    bool IsCanceled = false;  // the system took the pointer away: an end of the press without the player's will
};

enum class PointerKind : uint8_t { Down, Up, Click, Exit, BeginDrag, Drag, EndDrag };
REFLECT_ENUM(PointerKind, Down, Up, Click, Exit, BeginDrag, Drag, EndDrag)

// Components take pointer events by implementing these. The receiver is the nearest object, from the element that was
// hit upwards, with an enabled component for that kind; all such components of that object are called, in their order.

struct IPointerDown {
    static constexpr PointerKind Kind = PointerKind::Down;
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    void Take(const PointerEvent& event) { OnPointerDown(event); }
};
/// Comes to whoever got the press, wherever the pointer is by then.
struct IPointerUp {
    static constexpr PointerKind Kind = PointerKind::Up;
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
    void Take(const PointerEvent& event) { OnPointerUp(event); }
};
/// Pressed and released on the same receiver.
struct IPointerClick {
    static constexpr PointerKind Kind = PointerKind::Click;
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
    void Take(const PointerEvent& event) { OnPointerClick(event); }
};
/// The pointer is no longer on the object or anything below it. A finger also leaves when it is lifted.
struct IPointerExit {
    static constexpr PointerKind Kind = PointerKind::Exit;
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
    void Take(const PointerEvent& event) { OnPointerExit(event); }
};
/// The pointer went further from where it was pressed than a hand slips: 10 pixels, and more on screens of more than
/// 1080 lines. The first drag follows in the same frame.
struct IBeginDrag {
    static constexpr PointerKind Kind = PointerKind::BeginDrag;
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
    void Take(const PointerEvent& event) { OnBeginDrag(event); }
};
/// Whoever implements this one gets the drag, with its beginning and its end.
struct IDrag {
    static constexpr PointerKind Kind = PointerKind::Drag;
    virtual ~IDrag() = default;
    virtual void OnDrag(const PointerEvent& event) = 0;
    void Take(const PointerEvent& event) { OnDrag(event); }
};
struct IEndDrag {
    static constexpr PointerKind Kind = PointerKind::EndDrag;
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
    void Take(const PointerEvent& event) { OnEndDrag(event); }
};

}  // namespace engine

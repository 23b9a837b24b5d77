/*
 * Compares the pointers of each frame with those remembered from the last and sends the
 * differences to components as events. Update gathers touches and mouse into states; Process first
 * locates all pointers, then runs each one through move, press, drag and release. Any handler may
 * change the scene, the pointer list or this component, so receivers are checked again before each
 * send, and every handler call raises the event count that makes remembered hits stale.
 */
#include "engine/interface/pointer/EventSystem.h"

#include "engine/data/TypeRegistry.h"
#include "engine/events/Event.h"
#include "engine/input/Input.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Graphic.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "engine/interface/pointer/PointerTrigger.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "engine/screen/Screen.h"

namespace engine {

REGISTER_TYPE(EventSystem);

namespace {

EventSystem* current = nullptr;

bool CanReceive(const Ref<SceneObject>& object) { return object && object->IsActive() && !object->IsDoomed(); }

/// A hand moves as far over a fine screen as over a coarse one, but over more pixels.
float LargestSlip() {
    constexpr int Pixels = 10;
    constexpr int Lines = 1080;
    const Screen* screen = Screen::Current();
    // The shorter side counts: 1920 by 1080 gives 10 pixels, 3840 by 2160 gives 20, and smaller
    // screens stay at 10.
    const int lines = screen ? std::min(screen->Size().X, screen->Size().Y) : Lines;
    return static_cast<float>(Pixels * std::max(lines, Lines)) / Lines;
}

/// Presses on elements of a group that is switched off end there: they go to nobody else.
bool TakesPresses(const Ref<SceneObject>& object) {
    const RectTransform* rect = object ? RectOf(*object) : nullptr;
    return !rect || CanvasGroup::AllInteractable(*rect);
}

}  // namespace

Ref<EventSystem> EventSystem::Current() { return Ref<EventSystem>(current); }
void EventSystem::OnEnable() { current = this; }
void EventSystem::OnDisable() {
    if (current == this) current = nullptr;
    _pointers.clear();
}

bool EventSystem::IsPointerOver(int pointerId) const {
    const auto pointer = std::ranges::find(_pointers, pointerId, &Pointer::Id);
    return pointer != _pointers.end() && pointer->IsOver;
}

void EventSystem::Tap(Vector2 position) {
    Pointer finger{.Position = position, .LastPosition = position};
    // Cleared before, so that an earlier tap can't claim this one, and again afterwards, so that
    // this one can't claim the next real press. The pointer is a local one and never enters the
    // list.
    _lastTap.reset();
    Press(finger);
    Release(finger, false);
    _lastTap.reset();
}

bool EventSystem::TakesKind(Component& component, PointerKind kind) {
    // A trigger implements every pointer interface, so the cast alone would make it swallow kinds
    // that it has no entry for.
    const auto* trigger = dynamic_cast<PointerTrigger*>(&component);
    return component.IsActiveAndEnabled() && (!trigger || trigger->Handles(kind));
}

Ref<SceneObject> EventSystem::FindReceiver(const Ref<SceneObject>& from, Handles handles) {
    for (Ref<SceneObject> object = from; object; object = object->Parent()) {
        const auto isHandler = [&](const Ptr<Component>& component) { return handles(*component); };
        if (std::ranges::any_of(object->Components(), isHandler)) return object;
    }
    return {};
}

void EventSystem::SendTo(const Ref<SceneObject>& receiver, Handles handles, Take take, const PointerEvent& event) {
    if (!CanReceive(receiver)) return;
    // Collected before the first call, because a handler may add or remove components while the
    // list is being walked. One that is gone or disabled by its turn is skipped, and one that
    // throws doesn't keep the event from the rest.
    std::vector<Ref<Component>> handlers;
    for (const Ptr<Component>& component : receiver->Components()) {
        if (handles(*component)) handlers.emplace_back(component);
    }
    for (const Ref<Component>& handler : handlers) {
        if (!handler || !handler->IsActiveAndEnabled()) continue;
        ++_eventCount;
        try {
            take(*handler, event);
        } catch (...) {
            detail::LogCurrentException(handler);
        }
    }
}

Ref<SceneObject> EventSystem::Under(Pointer& pointer) {
    // The raycast is repeated only if an event was sent, or a new frame began, since the last one.
    if (pointer.HitTime != _eventCount) {
        const Ref<Graphic> graphic = PointerRaycaster::Hit(pointer.Position);
        pointer.Hit = graphic ? Ref<SceneObject>(graphic->Owner()) : Ref<SceneObject>();
        pointer.HitTime = _eventCount;
    }
    return pointer.Hit;
}

void EventSystem::Update() {
    const Input* input = Input::Current();
    if (!current || !input) return;
    std::vector<PointerState> pointers;
    for (int i = 0; i < input->TouchCount(); ++i) {
        const Touch touch = input->TouchAt(i);
        const bool isOver = touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Canceled;
        pointers.push_back({.Id = touch.FingerId,
                            .Position = touch.Position,
                            .IsPressed = !isOver,
                            .IsCanceled = touch.Phase == TouchPhase::Canceled});
    }
    // While fingers are down the first of them is what the input calls the pointer.
    const bool isMousePressed = pointers.empty() && input->PointerHeld();
    // The mouse is added even beside fingers, but unpressed: otherwise the first finger would
    // press twice, once under its own id and once as -1.
    pointers.push_back({.Position = input->PointerPosition(), .IsPressed = isMousePressed});
    current->Process(pointers);
}

void EventSystem::Process(std::span<const PointerState> pointers) {
    const Ref<EventSystem> self(this);
    ++_eventCount;
    std::vector<PointerState> states(pointers.begin(), pointers.end());
    for (const Pointer& known : _pointers) {
        // A finger that is no longer there was lifted without a word.
        if (std::ranges::find(states, known.Id, &PointerState::Id) != states.end()) continue;
        // It still has to go through release and exit, so it gets a last state where it was last
        // seen. Canceled means that no click comes of it.
        states.push_back({.Id = known.Id, .Position = known.Position, .IsCanceled = true});
    }
    // All positions and hits are settled before the first event, so IsPointerOver gives handlers
    // the same answer however the events change the scene.
    for (const PointerState& state : states) {
        auto pointer = std::ranges::find(_pointers, state.Id, &Pointer::Id);
        if (pointer == _pointers.end())
            pointer = _pointers.insert(pointer, {.Id = state.Id, .LastPosition = state.Position});
        pointer->Position = state.Position;
        pointer->IsOver = static_cast<bool>(Under(*pointer));
    }
    for (const PointerState& state : states) {
        const auto pointer = std::ranges::find(_pointers, state.Id, &Pointer::Id);
        if (pointer == _pointers.end()) continue;  // switched off by a handler
        // Handlers may do anything, also to this list.
        Pointer own = *pointer;
        Process(own, state);
        if (!self) return;
        // Looked up anew, since handlers may have moved or emptied the list. If the component was
        // disabled meanwhile, the copy is dropped and the press is forgotten.
        const auto same = std::ranges::find(_pointers, state.Id, &Pointer::Id);
        if (same != _pointers.end()) *same = std::move(own);
    }
    const auto isGone = [&](const Pointer& pointer) {
        return std::ranges::find(pointers, pointer.Id, &PointerState::Id) == pointers.end();
    };
    // Judged by the pointers passed in, not by the states added above, so that a vanished finger
    // goes once its last events are sent.
    std::erase_if(_pointers, isGone);
}

void EventSystem::Process(Pointer& pointer, const PointerState& state) {
    for (Ref<SceneObject>* receiver : {&pointer.PressReceiver, &pointer.ClickReceiver, &pointer.DragReceiver}) {
        if (!CanReceive(*receiver)) *receiver = {};
    }
    const bool isFinger = state.Id >= 0;
    const bool isReleased = pointer.IsPressed && !state.IsPressed;
    // A lifted finger doesn't move to new objects; it leaves everything below, after its click and
    // the end of its drag.
    if (!isFinger || state.IsPressed) Move(pointer);
    if (state.IsPressed && !pointer.IsPressed) Press(pointer);
    // Also in the frame of the release, as IsPressed is still set: the last stretch of a drag
    // arrives before its end.
    if (pointer.IsPressed) Drag(pointer);
    if (isReleased) Release(pointer, state.IsCanceled);
    if (isFinger && !state.IsPressed) Leave(pointer, {});
    // During a press this stays at the last drag event instead, so movement within the slip isn't
    // lost: pressed at 100, then 106, then 112, the first drag has a delta of 12.
    if (!pointer.IsPressed) pointer.LastPosition = pointer.Position;
}

PointerEvent EventSystem::EventOf(const Pointer& pointer) {
    return {.PointerId = pointer.Id,
            .Position = pointer.Position,
            .PressPosition = pointer.PressPosition,
            .Delta = pointer.Position - pointer.LastPosition};
}

void EventSystem::Move(Pointer& pointer) {
    std::vector<Ref<SceneObject>> now;
    for (Ref<SceneObject> object = Under(pointer); object; object = object->Parent()) now.push_back(object);
    Leave(pointer, now);
}

void EventSystem::Leave(Pointer& pointer, const std::vector<Ref<SceneObject>>& now) {
    // The new chain is stored before anything is sent. The old one runs from the inside out, which
    // gives the exits their order.
    for (const Ref<SceneObject>& object : std::exchange(pointer.Entered, now)) {
        if (std::ranges::find(now, object) == now.end()) Send<IPointerExit>(object, EventOf(pointer));
    }
}

void EventSystem::Press(Pointer& pointer) {
    const Ref<SceneObject> hit = Under(pointer);
    pointer.IsPressed = true;
    pointer.IsDragging = false;
    pointer.PressPosition = pointer.LastPosition = pointer.Position;
    pointer.PressReceiver = pointer.ClickReceiver = {};
    // StopAround stands first so that it is asked on every press, even one that is refused for
    // another reason. A refused press can still drag, as the drag receiver is sought separately.
    if (!ScrollView::StopAround(hit) && TakesPresses(hit) && Clock::Now(ClockKind::Unscaled) >= _restEnd) {
        pointer.ClickReceiver = Find<IPointerClick>(hit);
        pointer.PressReceiver = FindPressed(hit);
        if (IsMeantForAnother(pointer)) pointer.PressReceiver = pointer.ClickReceiver = {};
    }
    pointer.DragReceiver = Find<IDrag>(hit);
    // The search goes on above a handler whose group is switched off, so a list around that group
    // can still be dragged.
    while (pointer.DragReceiver && !TakesPresses(pointer.DragReceiver)) {
        pointer.DragReceiver = Find<IDrag>(pointer.DragReceiver->Parent());
    }
    Send<IPointerDown>(pointer.PressReceiver, EventOf(pointer));
}

Ref<SceneObject> EventSystem::FindPressed(const Ref<SceneObject>& hit) {
    // A handler for down wins even over a nearer one for click, so press and click may belong to
    // different objects.
    const Ref<SceneObject> receiver = Find<IPointerDown>(hit);
    return receiver ? receiver : Find<IPointerClick>(hit);
}

bool EventSystem::IsMeantForAnother(const Pointer& pointer) const {
    constexpr double SecondsForASecondTap = 0.35;
    // On up to 1080 lines, a press 0.2 seconds after a tap and 5 pixels beside it is checked
    // further; one after 0.35 seconds or 30 pixels away counts as new.
    if (!_lastTap || pointer.PressReceiver == _lastTap->Receiver ||
        Clock::Now(ClockKind::Unscaled) - _lastTap->Time >= SecondsForASecondTap ||
        Distance(pointer.Position, _lastTap->Place) >= 3 * LargestSlip()) {
        return false;
    }
    // Who has missed a button presses again at once: what she hit first is still there.
    const Ref<Graphic> there = PointerRaycaster::Hit(_lastTap->Place);
    const Ref<SceneObject> still = there ? FindPressed(Ref(there->Owner())) : Ref<SceneObject>();
    return !still || still != _lastTap->Receiver;
}

void EventSystem::Drag(Pointer& pointer) {
    if (!pointer.DragReceiver) return;
    if (!pointer.IsDragging) {
        if (Distance(pointer.Position, pointer.PressPosition) <= LargestSlip()) return;
        pointer.IsDragging = true;
        // Taking the receiver out here keeps Release from sending it a second up. An object that
        // gets both press and drag keeps its click.
        if (pointer.DragReceiver != pointer.PressReceiver) {
            Send<IPointerUp>(std::exchange(pointer.PressReceiver, {}), EventOf(pointer));
            pointer.ClickReceiver = {};
        }
        Send<IBeginDrag>(pointer.DragReceiver, EventOf(pointer));
    } else if (pointer.Position == pointer.LastPosition) {
        return;
    }
    Send<IDrag>(pointer.DragReceiver, EventOf(pointer));
    pointer.LastPosition = pointer.Position;
}

void EventSystem::Release(Pointer& pointer, bool isCanceled) {
    pointer.IsPressed = false;
    PointerEvent event = EventOf(pointer);
    event.IsCanceled = isCanceled;
    // Only a real tap counts here, not a drag or a canceled press. It is noted before the handlers
    // run, as they may remove the receiver.
    if (pointer.PressReceiver && !pointer.IsDragging && !isCanceled) {
        _lastTap = {pointer.PressReceiver, pointer.Position, Clock::Now(ClockKind::Unscaled)};
    }
    Send<IPointerUp>(pointer.PressReceiver, event);
    if (pointer.ClickReceiver && !isCanceled) {
        // Asked after the up event, whose handlers may have covered or removed the element. The
        // pointer may have moved, as long as the nearest click handler is the same.
        const Ref<SceneObject> hit = Under(pointer);
        if (TakesPresses(hit) && Find<IPointerClick>(hit) == pointer.ClickReceiver) {
            Send<IPointerClick>(pointer.ClickReceiver, event);
        }
    }
    if (pointer.IsDragging) Send<IEndDrag>(pointer.DragReceiver, event);
    pointer.IsDragging = false;
    pointer.PressReceiver = pointer.ClickReceiver = pointer.DragReceiver = {};
}

}  // namespace engine

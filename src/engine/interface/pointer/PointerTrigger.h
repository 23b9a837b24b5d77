#pragma once

#include "engine/events/Delegate.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/objects/Component.h"

namespace engine {

/// Hands pointer events to whoever wants them, without a component of their own. Takes only the kinds that it has
/// entries for; others go on to the objects above.
class PointerTrigger final : public Component,
                             public IPointerDown,
                             public IPointerUp,
                             public IPointerClick,
                             public IPointerExit,
                             public IBeginDrag,
                             public IDrag,
                             public IEndDrag {
public:
    using Handler = Delegate<void(const PointerEvent&)>;

    /// Gives the number by which the entry is removed.
    int Add(PointerKind kind, Handler handler);
    void Remove(int entry);
    void RemoveAll() { _entries.clear(); }
    bool Handles(PointerKind kind) const;

    void OnPointerDown(const PointerEvent& event) override { Call(PointerKind::Down, event); }
    void OnPointerUp(const PointerEvent& event) override { Call(PointerKind::Up, event); }
    void OnPointerClick(const PointerEvent& event) override { Call(PointerKind::Click, event); }
    void OnPointerExit(const PointerEvent& event) override { Call(PointerKind::Exit, event); }
    void OnBeginDrag(const PointerEvent& event) override { Call(PointerKind::BeginDrag, event); }
    void OnDrag(const PointerEvent& event) override { Call(PointerKind::Drag, event); }
    void OnEndDrag(const PointerEvent& event) override { Call(PointerKind::EndDrag, event); }

private:
    struct Entry {
        int Number;
        PointerKind Kind;
        Handler Call;
    };
    void Call(PointerKind kind, const PointerEvent& event);

    std::vector<Entry> _entries;
    int _lastNumber = 0;
};

}  // namespace engine

#pragma once

#include "engine/events/Event.h"
#include "engine/events/EventHolder.h"
#include "game/Engine.h"

#include <vector>

namespace game {

/// What a view or a state follows while it is at work, so that the place that ends it needs no second list:
///
///     _subscriptions.Add(Model->OnDead, Bind<&HeroView::Fall>(this));
///     _subscriptions.Answer(Model->IsPathFree, Bind<&HeroView::IsPathFree>(this));
///     _subscriptions.Clear();
///
/// Clear takes them off again, so the events must still be there. Without it nothing is taken off: dead handlers are
/// skipped anyway.
class Subscriptions {
public:
    template <class... Args>
    void Add(Event<Args...>& event, std::type_identity_t<Delegate<void(Args...)>> handler) {
        event.Add(handler);
        _entries.push_back({&event, handler, [](void* target, const engine::detail::AnyDelegate& entry) {
                                static_cast<Event<Args...>*>(target)->Remove(
                                    static_cast<const Delegate<void(Args...)>&>(entry));
                            }});
    }
    template <class R, class... Args>
    void Answer(Query<R, Args...>& query, std::type_identity_t<Delegate<R(Args...)>> answer) {
        query.Answer(answer);
        _entries.push_back({&query, answer, [](void* target, const engine::detail::AnyDelegate& entry) {
                                static_cast<Query<R, Args...>*>(target)->Remove(
                                    static_cast<const Delegate<R(Args...)>&>(entry));
                            }});
    }
    /// The static hub of a payload.
    template <class T>
    void Hear(Delegate<void(const std::type_identity_t<T>&)> listener) {
        EventHolder<T>::AddListener(listener);
        _entries.push_back({nullptr, listener, [](void*, const engine::detail::AnyDelegate& entry) {
                                EventHolder<T>::RemoveListener(static_cast<const Delegate<void(const T&)>&>(entry));
                            }});
    }

    void Clear() {
        for (const Entry& entry : std::exchange(_entries, {})) entry.Remove(entry.Target, entry.Handler);
    }

private:
    struct Entry {
        void* Target;
        engine::detail::AnyDelegate Handler;
        void (*Remove)(void* target, const engine::detail::AnyDelegate& handler);
    };
    std::vector<Entry> _entries;
};

}  // namespace game

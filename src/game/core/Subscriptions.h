#pragma once

#include "engine/events/Event.h"
#include "engine/events/EventHolder.h"
#include "game/Engine.h"

#include <vector>

namespace game {

/// What somebody follows while it is at work:
///
///     subscriptions.Add(Model->OnDead, Bind<&HeroView::Fall>(this));                  // an event
///     subscriptions.Answer(Model->IsPathFree, Bind<&HeroView::IsPathFree>(this));     // a query
///     subscriptions.Hear<LevelEvents::OnRestart>(Bind<&HeroView::Respawn>(this));     // a static hub
///     subscriptions.Hear<TickData>(*_messagingService, Bind<&HeroView::OnTick>(this));  // the message bus
///
/// Controllers, views and states own one that ends by itself: when they are switched off or left. Anywhere else it ends
/// with Clear.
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

    /// The message bus.
    template <class T, class MessageBus>
    void Hear(MessageBus& bus, Delegate<void(const std::type_identity_t<T>&)> listener) {
        bus.template Subscribe<T>(listener, {});  // permanent: it ends here
        _entries.push_back({&bus, listener, [](void* target, const engine::detail::AnyDelegate& entry) {
                                static_cast<MessageBus*>(target)->template Unsubscribe<T>(
                                    static_cast<const Delegate<void(const T&)>&>(entry));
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

#pragma once

namespace game {

/// What somebody follows while it is at work:
///
///     subscriptions.Add(Model->OnDead, Bind<&HeroView::Fall>(this));                    // an event
///     subscriptions.Answer(Model->IsPathFree, Bind<&HeroView::IsPathFree>(this));       // a query
///     subscriptions.Hear<LevelEvents::OnRestart>(Bind<&HeroView::Respawn>(this));       // a static hub
///     subscriptions.Hear<LevelEvents::OnRestart>(Bind<&HeroView::Respawn>(this), true); // its last payload, too
///     subscriptions.Hear<TickData>(*_messagingService, Bind<&HeroView::OnTick>(this));  // the message bus
///
/// Controllers, views and states own one that ends by itself, when they are switched off or left. Anywhere else all
/// ends with its owner, or with Clear. The senders may be gone by then.
class Subscriptions {
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    Subscriptions& operator=(const Subscriptions&) = delete;

    template <class... Args>
    void Add(Event<Args...>& event, const std::type_identity_t<Delegate<void(Args...)>>& handler) {
        event.Add(UntilClear(handler));
    }
    template <class R, class... Args>
    void Answer(Query<R, Args...>& query, const std::type_identity_t<Delegate<R(Args...)>>& answer) {
        query.Answer(UntilClear(answer));
    }
    template <class T>
    void Hear(const Delegate<void(const std::type_identity_t<T>&)>& listener, bool instantNotify = false) {
        EventHolder<T>::AddListener(UntilClear(listener), instantNotify);
    }
    template <class T, class MessageBus>
    void Hear(MessageBus& bus, const Delegate<void(const std::type_identity_t<T>&)>& listener) {
        bus.template Subscribe<T>(UntilClear(listener), {});
    }

    void Clear() { _life = nullptr; }

private:
    /// Handlers of the dead are skipped, and dropped, by whoever holds them. So nobody needs to be asked.
    template <class R, class... Args>
    Delegate<R(Args...)> UntilClear(const Delegate<R(Args...)>& handler) {
        if (!_life) _life = New<Object>();
        return Bind(_life.Get(), [handler](Args... args) -> R { return handler(std::forward<Args>(args)...); });
    }

    Ptr<Object> _life;
};

}  // namespace game

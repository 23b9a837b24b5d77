#pragma once

namespace game {

/// Disposable subscriptions are dropped whenever a scene was unloaded.
enum class SubscriptionType { Permanent, Disposable };

/// Messages whose handlers are guarded one by one: the ticks and the store's changes. One that fails can't stop the
/// autosave or a counter behind it.
template <class T>
inline constexpr bool IsGuardedMessage = false;

namespace detail {

/// The handlers of one message type.
class MessageChannel : public Object {
public:
    virtual void DropDisposable() = 0;
};

template <class T>
class MessageChannelOf final : public MessageChannel {
public:
    using Handler = Delegate<void(const T&)>;

    void Publish(const T& message) {
        if constexpr (IsGuardedMessage<T>) {
            _handlers.RaiseGuarded(message);
        } else {
            _handlers(message);
        }
    }
    /// A handler that is there keeps its kind.
    void Subscribe(const Handler& handler, SubscriptionType type) {
        if (!_handlers.AddUnique(handler) || type != SubscriptionType::Disposable) return;
        std::erase_if(_disposable, [](const Handler& entry) { return !entry.IsAlive(); });
        _disposable.push_back(handler);
    }
    void Unsubscribe(const Handler& handler) {
        _handlers.Remove(handler);
        std::erase(_disposable, handler);
    }
    void DropDisposable() override {
        for (const Handler& handler : std::exchange(_disposable, {})) _handlers.Remove(handler);
    }

private:
    Event<const T&> _handlers;
    std::vector<Handler> _disposable;
};

}  // namespace detail

/// The application-wide channel on which features tell one another what happened, without knowing each other. Handlers
/// run inside Publish, in the order of subscription; only those of exactly the type written at the call. What a handler
/// throws reaches the publisher.
class IMessagingService {
public:
    virtual ~IMessagingService() = default;

    /// An empty Ptr isn't delivered.
    template <class T>
    void Publish(const T& message) {
        if constexpr (requires { message == nullptr; }) {
            if (message == nullptr) return;
        }
        if (auto* channel = FindChannel(engine::KeyOfContract<T>())) {
            static_cast<detail::MessageChannelOf<T>*>(channel)->Publish(message);
        }
    }
    /// An equal handler that is subscribed already isn't added again.
    template <class T>
    void Subscribe(Delegate<void(const std::type_identity_t<T>&)> handler, SubscriptionType type) {
        auto* channel = FindChannel(engine::KeyOfContract<T>());
        if (!channel) channel = &AddChannel(engine::KeyOfContract<T>(), New<detail::MessageChannelOf<T>>());
        static_cast<detail::MessageChannelOf<T>*>(channel)->Subscribe(handler, type);
    }
    template <class T>
    void Unsubscribe(const Delegate<void(const std::type_identity_t<T>&)>& handler) {
        if (auto* channel = FindChannel(engine::KeyOfContract<T>())) {
            static_cast<detail::MessageChannelOf<T>*>(channel)->Unsubscribe(handler);
        }
    }

protected:
    virtual detail::MessageChannel* FindChannel(engine::ContractKey type) = 0;
    virtual detail::MessageChannel& AddChannel(engine::ContractKey type, Ptr<detail::MessageChannel> channel) = 0;
};

}  // namespace game

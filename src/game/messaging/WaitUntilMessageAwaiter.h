#pragma once

#include "game/messaging/IMessagingService.h"

namespace game {

/// For messages that tell who sent them.
class IMessageWithSender {
public:
    virtual ~IMessageWithSender() = default;
    virtual const Object* Sender() const = 0;
};

namespace detail {
template <class T>
class MessageWait;
}

/// Turns the next message of a type into a task: `co_await awaiter.WaitForMessage<ShopFocusedMessage>(...)`. The wait
/// goes on inside the publish. A Disposable one is called off when a scene goes.
class IWaitUntilMessageAwaiter {
public:
    virtual ~IWaitUntilMessageAwaiter() = default;

    template <class T>
    Task<> WaitForMessage(SubscriptionType type) {
        return WaitForMessage<T>(Bind([](const T&) { return true; }), type);
    }
    template <class T>
    Task<> WaitForMessage(const Object& source, SubscriptionType type) {
        const auto isFromSource = [id = source.InstanceId()](const T& message) {
            if constexpr (std::is_base_of_v<IMessageWithSender, T>) {
                return message.Sender() && message.Sender()->InstanceId() == id;
            } else {
                return false;
            }
        };
        return WaitForMessage<T>(Bind(isFromSource), type);
    }
    template <class T>
    Task<> WaitForMessage(Delegate<bool(const std::type_identity_t<T>&)> filter, SubscriptionType type) {
        const auto wait = New<detail::MessageWait<T>>(*this, std::move(filter));
        Keep(wait, type);
        Bus().Subscribe<T>(Bind<&detail::MessageWait<T>::OnMessage>(wait.Get()), type);
        return wait->Completion.Result();
    }

protected:
    template <class>
    friend class detail::MessageWait;

    virtual IMessagingService& Bus() = 0;
    /// A wait that is let go without a message is called off.
    virtual void Keep(Ptr<Object> wait, SubscriptionType type) = 0;
    virtual void LetGo(const Object& wait) = 0;
};

namespace detail {

template <class T>
class MessageWait final : public Object {
public:
    MessageWait(IWaitUntilMessageAwaiter& awaiter, Delegate<bool(const T&)> filter)
        : _awaiter(awaiter), _filter(std::move(filter)) {}

    void OnMessage(const T& message) {
        if (!_filter(message)) return;
        // Unsubscribed first, since the waiting task may publish the same message again.
        _awaiter.Bus().template Unsubscribe<T>(Bind<&MessageWait::OnMessage>(this));
        Completion.Complete();
        _awaiter.LetGo(*this);
    }

    CompletionSource<> Completion;

private:
    IWaitUntilMessageAwaiter& _awaiter;
    Delegate<bool(const T&)> _filter;
};

}  // namespace detail

class WaitUntilMessageAwaiter final : public Object, public IWaitUntilMessageAwaiter {
public:
    explicit WaitUntilMessageAwaiter(IMessagingService& messagingService);

private:
    IMessagingService& Bus() override { return _messagingService; }
    void Keep(Ptr<Object> wait, SubscriptionType type) override;
    void LetGo(const Object& wait) override;
    void DropDisposable();

    struct Pending {
        Ptr<Object> Wait;
        SubscriptionType Type;
    };
    IMessagingService& _messagingService;
    std::vector<Pending> _pending;
};

}  // namespace game

/*
 * Keeps one channel per message type and the waits for a coming message. Both classes listen for
 * scene unloading and then drop what is Disposable, while Permanent entries stay. A wait is held
 * in _pending until its message arrives or it is dropped.
 */
#include "game/messaging/MessagingService.h"

#include "engine/scene/Scenes.h"
#include "game/messaging/WaitUntilMessageAwaiter.h"

namespace game {

REGISTER_TYPE(MessagingServiceMonoInstaller);

MessagingService::MessagingService() {
    Scenes::OnUnloaded.Add(Bind<&MessagingService::UnsubscribeAllDisposable>(this));
}

void MessagingService::Dispose() {
    // An equal delegate is built anew to find the one added in the constructor.
    Scenes::OnUnloaded.Remove(Bind<&MessagingService::UnsubscribeAllDisposable>(this));
    _channels.clear();
}

detail::MessageChannel* MessagingService::FindChannel(engine::ContractKey type) {
    const auto found = _channels.find(type);
    return found == _channels.end() ? nullptr : found->second.Get();
}

detail::MessageChannel& MessagingService::AddChannel(engine::ContractKey type, Ptr<detail::MessageChannel> channel) {
    // Would replace an existing channel and lose its handlers; Subscribe therefore calls it only
    // after FindChannel gave null.
    return *(_channels[type] = std::move(channel));
}

void MessagingService::UnsubscribeAllDisposable() {
    for (const auto& [type, channel] : _channels) channel->DropDisposable();
}

WaitUntilMessageAwaiter::WaitUntilMessageAwaiter(IMessagingService& messagingService)
    : _messagingService(messagingService) {
    Scenes::OnUnloaded.Add(Bind<&WaitUntilMessageAwaiter::DropDisposable>(this));
}

void WaitUntilMessageAwaiter::Keep(Ptr<Object> wait, SubscriptionType type) {
    _pending.push_back({std::move(wait), type});
}
void WaitUntilMessageAwaiter::LetGo(const Object& wait) {
    // Compared by address. This may free the wait, so OnMessage calls it last.
    std::erase_if(_pending, [&](const Pending& pending) { return pending.Wait.Get() == &wait; });
}
void WaitUntilMessageAwaiter::DropDisposable() {
    std::erase_if(_pending, [](const Pending& pending) { return pending.Type == SubscriptionType::Disposable; });
}

void MessagingServiceInstaller::Install(Container& container) {
    // Eager, as the constructors do the hooking up to scene unloading.
    container.Bind<IMessagingService>().To<MessagingService>().Single().Eager();
    container.Bind<IWaitUntilMessageAwaiter>().To<WaitUntilMessageAwaiter>().Single().Eager();
}

}  // namespace game

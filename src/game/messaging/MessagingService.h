#pragma once

#include "game/messaging/IMessagingService.h"

namespace game {

class MessagingService final : public Object, public IMessagingService, public IDisposable {
public:
    MessagingService();
    void Dispose() override;

private:
    detail::MessageChannel* FindChannel(engine::ContractKey type) override;
    detail::MessageChannel& AddChannel(engine::ContractKey type, Ptr<detail::MessageChannel> channel) override;
    void UnsubscribeAllDisposable();

    std::unordered_map<engine::ContractKey, Ptr<detail::MessageChannel>> _channels;
};

/// The bus and the awaiter, for the whole run.
class MessagingServiceInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

/// The same as a component of the project object.
class MessagingServiceMonoInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override { container.Install<MessagingServiceInstaller>(); }
    REFLECT(MessagingServiceMonoInstaller)
};

}  // namespace game

#pragma once

namespace game {

class PublisherPlatformManager;
class PublisherServerManager;

/// Adds up how long the publisher's server couldn't be reached, in steps of at least 10 seconds, and reports it once it
/// answers, if need be after a restart.
class PublisherOfflineManager final : public Object {
public:
    PublisherOfflineManager(PublisherServerManager& server, PublisherPlatformManager& phone)
        : _server(server), _phone(phone) {}
    Task<> OfflineTimePingRoutine();

private:
    void CountOn();
    void Report();

    PublisherServerManager& _server;
    PublisherPlatformManager& _phone;
    std::optional<double> _startTime;  // up to where the time without an answer is counted
};

}  // namespace game

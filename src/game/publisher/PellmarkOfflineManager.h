#pragma once

namespace game {

class PellmarkPlatformManager;
class PellmarkServerManager;

/// Adds up how long the publisher's server couldn't be reached, in steps of at least 10 seconds, and reports it once it
/// answers, if need be after a restart.
class PellmarkOfflineManager final : public Object {
public:
    PellmarkOfflineManager(PellmarkServerManager& server, PellmarkPlatformManager& phone)
        : _server(server), _phone(phone) {}
    Task<> OfflineTimePingRoutine();

private:
    void CountOn();
    void Report();

    PellmarkServerManager& _server;
    PellmarkPlatformManager& _phone;
    std::optional<double> _startTime;  // up to where the time without an answer is counted
};

}  // namespace game

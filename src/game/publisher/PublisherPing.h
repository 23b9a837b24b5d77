#pragma once

namespace game {

class PublisherPlatformManager;

/// Counts the time that the player plays, and reports the frame rate of each second: every 20 seconds, and when a level
/// begins or ends.
class PublisherPing final : public Object {
public:
    explicit PublisherPing(PublisherPlatformManager& phone) : _phone(phone) {}
    Task<> PingRoutine();

private:
    void Send(bool isInLevel, const std::vector<int>& frameRates);

    PublisherPlatformManager& _phone;
};

}  // namespace game

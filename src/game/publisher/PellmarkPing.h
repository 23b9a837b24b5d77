#pragma once

namespace game {

class PellmarkPlatformManager;

/// Counts the time that the player plays, and reports the frame rate of each second: every 20 seconds, and when a level
/// begins or ends.
class PellmarkPing final : public Object {
public:
    explicit PellmarkPing(PellmarkPlatformManager& phone) : _phone(phone) {}
    Task<> PingRoutine();

private:
    void Send(bool isInLevel, const std::vector<int>& frameRates);

    PellmarkPlatformManager& _phone;
};

}  // namespace game

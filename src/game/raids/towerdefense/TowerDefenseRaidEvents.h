#pragma once

namespace game {

// On the message bus

struct TowerDefenseRaidEvents {
    struct OnTDTransportDead {};
    // What she chose after a fall
    struct OnTDRevive {};
    struct OnTDReset {};
};

struct TDWaveStartedBroadcast {};
struct TDWaveCompletedBroadcast {};

}  // namespace game

#pragma once

namespace game {

// On the message bus

struct TowerDefenseRaidEvents {
    struct OnTDTransportDead {};
    // What she chose after a fall
    struct OnTDRevive {};
    struct OnTDReset {};
};

/// It comes by itself in a few seconds.
struct TDWaveAnnouncedBroadcast {};
struct TDWaveStartedBroadcast {};
struct TDWaveCompletedBroadcast {};

}  // namespace game

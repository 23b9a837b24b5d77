#pragma once

namespace game {

// On the message bus

struct TowerDefenseRaidEvents {
    struct OnTDTransportDead {};
};

struct TDWaveStartedBroadcast {};
struct TDWaveCompletedBroadcast {};

}  // namespace game

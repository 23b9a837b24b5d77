#pragma once

namespace game {

/// The zones of a defense raid, out of which its waves come.
class IWaveZonesController {
public:
    virtual ~IWaveZonesController() = default;
    virtual int CurrentWaveNumber() const = 0;
    virtual int TotalWaves() const = 0;
    /// The player wants the next wave now.
    virtual void OnWaveStartRequested() = 0;
};

}  // namespace game

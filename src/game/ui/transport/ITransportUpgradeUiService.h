#pragma once

namespace game {

/// The panel in which the player improves her transport.
class ITransportUpgradeUiService {
public:
    virtual ~ITransportUpgradeUiService() = default;
    virtual bool IsOpen() const = 0;
    virtual void Open() = 0;
    virtual void Close() = 0;
    Event<bool> OnOpenChanged;
};

}  // namespace game

#pragma once

namespace game {

/// Whether the web can be reached. It is believed to be until checks say otherwise.
class IInternetStatusService {
public:
    virtual ~IInternetStatusService() = default;
    virtual bool IsConnected() const = 0;
    virtual void Initialize() = 0;

    Event<> OnConnected;
    Event<> OnDisconnected;
};

}  // namespace game

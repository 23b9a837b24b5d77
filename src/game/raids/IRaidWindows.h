#pragma once

// The windows with which a raid ends. Each kind of raid binds its own in its scene.

namespace game {

class TrunkSelectionCoordinator;

/// The raid is won.
class IRaidCompleteCanvas {
public:
    virtual ~IRaidCompleteCanvas() = default;
    /// The game waits already, and nobody steers.
    virtual void ShowCompletePanel() = 0;
};

/// Does she want to go before that, and leave everything behind?
class IRaidLeaveCanvas {
public:
    virtual ~IRaidLeaveCanvas() = default;
    virtual void ShowLeavePanel() = 0;
};

class IRaidTimeoutCanvas {
public:
    virtual ~IRaidTimeoutCanvas() = default;
    virtual void ShowTimeOutPanel() = 0;
};

/// The trunk of her ship, over all that a raid gave.
class ITrunkWindow {
public:
    virtual ~ITrunkWindow() = default;
    /// Ends when she claims what lies in the trunk by then.
    virtual Task<> ChooseAsync(Ptr<TrunkSelectionCoordinator> trunk, std::vector<Ptr<ResourceData>> priority) = 0;
    /// It flies to its counters, one place after the other, and the window goes.
    virtual Task<> FlyOutAsync() = 0;
};

}  // namespace game

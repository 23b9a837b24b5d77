#pragma once

// The windows with which a raid ends. Each kind of raid binds its own in its scene.

namespace game {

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

}  // namespace game

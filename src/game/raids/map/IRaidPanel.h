#pragma once

namespace game {

class RaidMainInfo;

/// Tells of the raid that was pressed on the map, and lets the player fly there.
class IRaidPanel {
public:
    virtual ~IRaidPanel() = default;
    /// `start` flies off; `close` is called when she closes the panel herself. A raid that isn't open was won before.
    virtual void Show(const Ptr<RaidMainInfo>& raid, bool isOpen, Delegate<void()> start, Delegate<void()> close) = 0;
    /// Calls neither.
    virtual void Hide() = 0;
};

}  // namespace game

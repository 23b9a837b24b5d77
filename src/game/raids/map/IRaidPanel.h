#pragma once

namespace game {

class RaidMainInfo;
struct ResourceCapacity;

/// Tells of the raid that was pressed on the map, and lets the player fly there.
class IRaidPanel {
public:
    virtual ~IRaidPanel() = default;
    /// `start` flies off for that price; `close` is called when she closes the panel herself. A raid that isn't open
    /// was won before.
    virtual void Show(const Ptr<RaidMainInfo>& raid, bool isOpen, Delegate<void(const ResourceCapacity&)> start,
                      Delegate<void()> close) = 0;
    /// Calls neither.
    virtual void Hide() = 0;
};

}  // namespace game

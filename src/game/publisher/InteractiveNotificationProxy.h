#pragma once

namespace game {

/// Tells the player of something that was done while she was away. The texts belong to the type.
class InteractiveNotificationProxy {
public:
    virtual ~InteractiveNotificationProxy() = default;
    /// In place of an earlier one of this type.
    virtual void ScheduleNotification(std::string_view type, int seconds) = 0;
    virtual void TryClearNotification(std::string_view type) = 0;
};

}  // namespace game

#pragma once

#include "game/publisher/InteractiveNotificationProxy.h"
#include "game/publisher/notifications/InteractiveNotificationCSVParser.h"

namespace game {

/// Plans a reminder for the end of each order and repair, at most four: a later one takes the place of the earliest.
/// They come again every other day until the player has seen to it.
class InteractiveNotificationsController final : public Object, public InteractiveNotificationProxy {
public:
    InteractiveNotificationsController(INotifications& phone, const Device& device);

    /// Not worth it for a few seconds.
    void ScheduleNotification(std::string_view type, int seconds) override;
    void TryClearNotification(std::string_view type) override;

private:
    struct Planned {
        int Id = 0;
        std::string Type;
        DateTime FireTime;
        REFLECT(Planned, Id, Type, FireTime)
    };
    struct Plan {
        std::vector<Planned> Notifications;
        REFLECT(Plan, Notifications)
    };
    Task<> InitRoutine();
    /// The plan reaches the disk later than the phone: a killed game may have forgotten some.
    void CancelForgottenOnes();
    bool MakeRoom(DateTime fireTime);
    void Cancel(std::vector<Planned>::iterator planned);
    void Remember() const;

    INotifications& _phone;
    const Device& _device;
    std::optional<InteractiveNotificationCSVParser>
        _texts;  // none until the configuration is known, or while it has none
    Plan _plan;
};

}  // namespace game

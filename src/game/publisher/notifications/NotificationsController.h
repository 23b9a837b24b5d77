#pragma once

#include "engine/phone/INotifications.h"

namespace game {

class IPlayerSessionPredictorService;

/// Greets the player each day of the coming week, in the device's language. Each start plans the week anew, so the
/// greetings end a week after her last visit.
class NotificationsController final : public Object {
public:
    NotificationsController(INotifications& phone, const Device& device,
                            Optional<IPlayerSessionPredictorService> predictor);

private:
    void CancelFormerOnes();
    Task<> InitRoutine();
    void ScheduleDailyNotifications();
    void Schedule(Notification notification);

    INotifications& _phone;
    const Device& _device;
    Ref<IPlayerSessionPredictorService> _predictor;
};

}  // namespace game

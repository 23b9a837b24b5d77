#pragma once

#include "engine/phone/INotifications.h"

namespace game {

class IAppStatusService;

/// Tells the publisher how each visit began: from the icon, or through which reminder.
class NotificationLaunchTracker final : public Object {
public:
    NotificationLaunchTracker(INotifications& phone, IAppStatusService& appStatus);
    /// She looks at the game again.
    void HandleFocusRegained();

private:
    Task<> ReportColdStart();
    void HandleFocusLost();
    /// False when the phone names none, or the same as before.
    bool TryReportNotification();

    INotifications& _phone;
    std::string _lastReportedSource;
    bool _isColdStartReported = false;
    std::optional<DateTime> _focusLostUtc;
};

}  // namespace game

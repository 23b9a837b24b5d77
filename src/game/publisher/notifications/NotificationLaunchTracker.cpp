/*
 * Reports one start when the SDK is ready, then watches the focus for further visits. A reminder
 * that hasn't just been reported takes precedence over the icon, and a return counts as a start
 * from the icon only after a long enough absence.
 */
#include "game/publisher/notifications/NotificationLaunchTracker.h"

#include "game/device/IAppStatusService.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/notifications/NotificationNaming.h"

namespace game {

namespace {

const TimeSpan AwayForANewVisit = TimeSpan::FromSeconds(300);

}  // namespace

NotificationLaunchTracker::NotificationLaunchTracker(INotifications& phone, IAppStatusService& appStatus)
    : _phone(phone) {
    appStatus.OnUnfocus.Add(Bind<&NotificationLaunchTracker::HandleFocusLost>(this));
    appStatus.OnFocus.Add(Bind<&NotificationLaunchTracker::HandleFocusRegained>(this));
    ReportColdStart().Forget();
}

Task<> NotificationLaunchTracker::ReportColdStart() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    if (!TryReportNotification()) PublisherLink::SessionStartFromIcon();
    // Set last: until then the focus handlers do nothing, so the launch itself isn't reported a
    // second time as a return.
    _isColdStartReported = true;
}

void NotificationLaunchTracker::HandleFocusLost() {
    if (_isColdStartReported) _focusLostUtc = DateTime::UtcNow();
}
void NotificationLaunchTracker::HandleFocusRegained() {
    if (!_isColdStartReported) return;
    // Emptied as it is read, so one absence can't count for two returns.
    const std::optional<DateTime> lost = std::exchange(_focusLostUtc, std::nullopt);
    if (TryReportNotification() || !lost) return;
    // 299 seconds away is still the same visit, 300 begins a new one.
    if (DateTime::UtcNow() - *lost >= AwayForANewVisit) PublisherLink::SessionStartFromIcon();
}

bool NotificationLaunchTracker::TryReportNotification() {
    const std::optional<std::string> data = _phone.OpenedBy();
    if (!data) return false;
    const std::string source = data->empty() ? std::string(NotificationLaunchSourceFormat::UNKNOWN) : *data;
    if (source == _lastReportedSource) return false;
    _lastReportedSource = source;
    PublisherLink::SessionStartFromNotification(source);
    return true;
}

}  // namespace game

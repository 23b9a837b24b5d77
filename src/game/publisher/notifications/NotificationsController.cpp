/*
 * Replans the weekly reminders each time the controller is made. The constructor first cancels
 * those whose ids an earlier run saved, then InitRoutine() waits for the SDK and the predictor,
 * and the table's reminders are scheduled and their ids saved for the next time. When the table
 * has no English texts, one default reminder stands in for them.
 */
#include "game/publisher/notifications/NotificationsController.h"

#include "engine/data/Prefs.h"
#include "engine/device/Device.h"
#include "engine/math/Parse.h"
#include "engine/math/Text.h"
#include "game/device/PlayerSessionPredictorService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"
#include "game/publisher/notifications/NotificationCSVParser.h"
#include "game/publisher/notifications/NotificationNaming.h"

namespace game {

namespace {

using Naming = NotificationNaming::Schedule;
constexpr std::string_view IdsKey = "ScheduledNotificationIds";
constexpr int DefaultId = 0;  // isn't in that list

/// For a table that can't be used.
Notification DefaultNotification() {
    // Noon of the next day by the local clock: made at 23:00, it is due 13 hours later.
    const DateTime noon = DateTime::LocalNow().Date() + TimeSpan::FromDays(1) + TimeSpan::FromHours(12);
    return {.Id = DefaultId,
            .Title = "😢 We Miss You!",
            .Text = "Come back and continue the fun! 🎉",
            .FireTime = noon.ToUtc()};
}

}  // namespace

NotificationsController::NotificationsController(INotifications& phone, const Device& device,
                                                 Optional<IPlayerSessionPredictorService> predictor)
    : _phone(phone), _device(device), _predictor(predictor) {
    if (!_phone.IsPermitted()) _phone.AskPermission();
    _phone.AddChannel(
        {.Id = std::string(Naming::CHANNEL_ID), .Name = "Daily Reminders", .Description = "Daily game notifications"});
    _phone.RemoveShown();
    // Must come before InitRoutine(): the ids are line numbers and are used again, so cancelling
    // later would hit the new reminders.
    CancelFormerOnes();
    InitRoutine().Forget();
}

void NotificationsController::CancelFormerOnes() {
    _phone.Cancel(DefaultId);
    for (const std::string& text : Text::Split(Prefs::GetText(IdsKey), ",")) {
        // An empty list leaves nothing that parses as a number, so nothing is cancelled for it.
        if (const std::optional<int> id = ParseInt(text)) _phone.Cancel(*id);
    }
    if (Prefs::Has(IdsKey)) Prefs::Set(IdsKey, "");
}

Task<> NotificationsController::InitRoutine() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    // The former reminders are cancelled by now, so switching this off silences them as well.
    if (!PublisherTuning::remoteConfig.NotificationEnabled) co_return;
    // Without a predictor there is nothing to wait for; with one, its forecast may be needed for
    // the fire times.
    const auto isReady = [this] { return !_predictor || _predictor->IsInitialized(); };
    if (!isReady()) co_await Until(isReady);
    ScheduleDailyNotifications();
}

void NotificationsController::ScheduleDailyNotifications() {
    const auto week = NotificationCSVParser(_predictor)
                          .Parse(PublisherTuning::remoteConfig.NotificationData,
                                 NotificationNaming::LanguageCode(_device.SystemLanguage()));
    // Nothing is saved for the default one, since CancelFormerOnes() cancels its id in any case. A
    // table with English but no readable line doesn't come here: it schedules nothing.
    if (!week) return Schedule(DefaultNotification());
    std::string ids;
    for (const Notification& notification : *week) {
        Schedule(notification);
        ids += (ids.empty() ? "" : ",") + std::to_string(notification.Id);
    }
    Prefs::Set(IdsKey, ids);
}

// Takes a copy, because the fields common to all reminders are filled in here.
void NotificationsController::Schedule(Notification notification) {
    notification.Channel = Naming::CHANNEL_ID;
    notification.Group = Naming::GROUP_NAME;
    notification.SmallIcon = NotificationNaming::SMALL_IMAGE_PATH;
    notification.LargeIcon = NotificationNaming::LARGE_IMAGE_PATH;
    // Made from the id, which must be set by now: id 3 gives "daily_notification 3".
    notification.Data = NotificationLaunchSourceFormat::ForDaily(notification.Id);
    _phone.Schedule(notification);
}

}  // namespace game

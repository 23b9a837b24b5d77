/*
 * Keeps a saved plan of reminders in step with those the phone holds. The constructor restores the
 * plan, then InitRoutine() waits for the SDK and reads the texts; until that is done, or when the
 * feature is off, ScheduleNotification() does nothing. Planning clears the type's former reminder,
 * makes room, tells the phone and saves the plan.
 */
#include "game/publisher/notifications/InteractiveNotificationsController.h"

#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/device/Device.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"
#include "game/publisher/notifications/NotificationNaming.h"

namespace game {

namespace {

using Naming = NotificationNaming::Interactive;
constexpr std::string_view PlanKey = "InteractiveNotificationIds";
constexpr int MIN_NOTIFICATION_TIME = 10;  // seconds
constexpr size_t MAX_NOTIFICATION = 4;
const TimeSpan RepeatInterval = TimeSpan::FromDays(2);

}  // namespace

InteractiveNotificationsController::InteractiveNotificationsController(INotifications& phone, const Device& device)
    : _phone(phone), _device(device) {
    if (!_phone.IsPermitted()) _phone.AskPermission();
    _phone.AddChannel({.Id = std::string(Naming::CHANNEL_ID),
                       .Name = "Interactive Reminders",
                       .Description = "Important updates about your game progress",
                       .IsImportant = true});
    try {
        Json::ReadInto(Prefs::GetText(PlanKey), _plan, Json::Mode::Save);
    } catch (const DataError& error) {
        // A damaged plan costs a warning, not the start of the game.
        Log::Warning(std::string("The plan of reminders can't be read: ") + error.what());
    }
    // Comes after the reading of the plan, because CancelForgottenOnes() compares with it: against
    // an empty plan it would cancel reminders that are still wanted.
    InitRoutine().Forget();
}

Task<> InteractiveNotificationsController::InitRoutine() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    // _texts stays empty then, so nothing new is planned, but TryClearNotification() still works
    // on the restored plan.
    if (!PublisherTuning::remoteConfig.InteractiveNotificationEnabled) co_return;
    _texts.emplace(PublisherTuning::remoteConfig.InteractiveNotificationData);
    CancelForgottenOnes();
}

void InteractiveNotificationsController::CancelForgottenOnes() {
    for (const std::string& type : _texts->Types()) {
        if (std::ranges::find(_plan.Notifications, type, &Planned::Type) != _plan.Notifications.end()) continue;
        // The id follows from the type, so a reminder can be cancelled though no record of it was
        // kept.
        _phone.Cancel(InteractiveNotificationCSVParser::GenerateUniqueId(type));
    }
}

void InteractiveNotificationsController::ScheduleNotification(std::string_view type, int seconds) {
    if (type.empty() || !_texts || !_phone.IsPermitted()) return;
    if (seconds < MIN_NOTIFICATION_TIME) return TryClearNotification(type);  // else it comes when it was due before
    // Looked up before anything is cleared: a type without texts leaves the plan as it is.
    auto notification = _texts->Find(type, NotificationNaming::LanguageCode(_device.SystemLanguage()));
    if (!notification) return;
    notification->FireTime = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds);
    // Must come before MakeRoom(), or the type's own former reminder would count towards the four
    // and another could be dropped for nothing.
    TryClearNotification(type);
    if (!MakeRoom(notification->FireTime)) return;
    notification->Channel = Naming::CHANNEL_ID;
    notification->Group = Naming::GROUP_NAME;
    notification->SmallIcon = NotificationNaming::SMALL_IMAGE_PATH;
    notification->LargeIcon = NotificationNaming::LARGE_IMAGE_PATH;
    notification->Data = NotificationLaunchSourceFormat::ForInteractive(type);
    notification->Repeat = RepeatInterval;
    _phone.Schedule(*notification);
    _plan.Notifications.push_back({notification->Id, std::string(type), notification->FireTime});
    Remember();
}

void InteractiveNotificationsController::TryClearNotification(std::string_view type) {
    const auto planned = std::ranges::find(_plan.Notifications, type, &Planned::Type);
    // Without permission the entry stays in the plan as well, so plan and phone don't part.
    if (planned != _plan.Notifications.end() && _phone.IsPermitted()) Cancel(planned);
}

bool InteractiveNotificationsController::MakeRoom(DateTime fireTime) {
    // With four due at 10, 11, 12 and 13 o'clock, a new one for 10 is refused and one for 14
    // replaces the one for 10. It is a loop because a restored plan may hold more than four.
    while (_plan.Notifications.size() >= MAX_NOTIFICATION) {
        const auto earliest = std::ranges::min_element(_plan.Notifications, {}, &Planned::FireTime);
        if (fireTime <= earliest->FireTime) return false;
        Cancel(earliest);
    }
    return true;
}

void InteractiveNotificationsController::Cancel(std::vector<Planned>::iterator planned) {
    _phone.Cancel(planned->Id);
    // Invalidates the iterator, so the id is used first and MakeRoom() searches again on each
    // round.
    _plan.Notifications.erase(planned);
    Remember();
}

void InteractiveNotificationsController::Remember() const { Prefs::Set(PlanKey, Json::Write(_plan)); }

}  // namespace game

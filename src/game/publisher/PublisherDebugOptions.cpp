/*
 * Backs a page of the debug panel: it lists the planned reminders and acts out the opening of one,
 * a consent or rating window, and the promotions. Both reminder members go through InOrder, so the
 * line shown first is the one that gets opened. What the constructor registers with the cheat
 * service stays there until Dispose takes it back.
 */
#include "game/publisher/PublisherDebugOptions.h"

#include "engine/debug/DebugPanel.h"
#include "engine/phone/DesktopNotifications.h"
#include "engine/phone/DesktopPhone.h"
#include "game/core/ICheatService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/notifications/NotificationLaunchTracker.h"
#include "game/publisher/promo/CrossPromoEndgameManager.h"
#include "game/publisher/promo/CrossPromoManager.h"
#include "game/publisher/rating/RatePopupController.h"

namespace game {

PROPERTY(PublisherDebugOptions, Reminders);
CALLABLE(PublisherDebugOptions, OpenThroughReminder);
CALLABLE(PublisherDebugOptions, AskConsent);
CALLABLE(PublisherDebugOptions, AskForStars);
CALLABLE(PublisherDebugOptions, ShowOtherGame);
CALLABLE(PublisherDebugOptions, InstallOtherGame);
CALLABLE(PublisherDebugOptions, ShowLateGame);

namespace {

// Sorts a copy by fire time. Without a phone the list is empty, so callers needn't tell "no phone"
// from "nothing planned".
std::vector<Notification> InOrder(const Ref<DesktopNotifications>& phone) {
    std::vector<Notification> planned = phone ? phone->Planned() : std::vector<Notification>();
    std::ranges::sort(planned, {}, &Notification::FireTime);
    return planned;
}

/// "Friday 12:00", by the clock on the wall.
std::string InWords(DateTime time) {
    // Sunday has to stay first, as DayOfWeek's number is the index: 5 gives Friday.
    constexpr std::string_view Days[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
    const DateTime local = time.ToLocal();
    // In a text laid out as yyyy-MM-dd HH:mm:ss the date and the blank take the first 11
    // characters, and the next 5 are HH:mm.
    return Format("{0} {1}", Days[local.DayOfWeek()], local.ToText().substr(11, 5));
}

}  // namespace

PublisherDebugOptions::PublisherDebugOptions(Services services) : _services(services) {
    _services.Cheats.RegisterDebugObject(Ref<Object>(this), "Publisher");
}
void PublisherDebugOptions::Dispose() { _services.Cheats.UnregisterDebugObject(Ref<Object>(this)); }

std::string PublisherDebugOptions::Reminders() const {
    std::string lines;
    for (const Notification& reminder : InOrder(_services.Phone)) {
        // The break goes before each line but the first, so the text never ends in one.
        lines += Format("{0}{1}: {2}", lines.empty() ? "" : "\n", InWords(reminder.FireTime), reminder.Title);
    }
    return lines;
}
void PublisherDebugOptions::OpenThroughReminder() {
    const std::vector<Notification> planned = InOrder(_services.Phone);
    // Covers the missing phone too, which is why the next line can use it unchecked.
    if (planned.empty()) return;
    _services.Phone->OpenThrough(planned.front().Id);
    _services.Launches.HandleFocusRegained();
}

// The panel would lie over the windows.
void PublisherDebugOptions::AskConsent() {
    DebugPanel::Hide();
    PublisherSdk::ShowGDPRPopup();
}
void PublisherDebugOptions::AskForStars() {
    DebugPanel::Hide();
    RatePopupController::DebugShowRatePopup();
}
void PublisherDebugOptions::ShowOtherGame() {
    DebugPanel::Hide();
    _services.OtherGames.Show(true);
}
void PublisherDebugOptions::InstallOtherGame() {
    DebugPanel::Hide();
    // The install comes before the return, so that HandleReturn runs with the package already
    // handed to the phone.
    DesktopPhoneBridge::Install(_services.OtherGames.CurrentPackage());
    _services.OtherGames.HandleReturn();
}
void PublisherDebugOptions::ShowLateGame() {
    DebugPanel::Hide();
    _services.LateGame.Show(true);
}

}  // namespace game

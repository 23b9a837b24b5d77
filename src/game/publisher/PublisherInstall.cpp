/*
 * Puts together what is known of this install from Prefs, the device and the application.
 * Recognise brings back saved settings, moves values from former keys, fills in what is missing
 * and then reads it all back. KeepFirstVersion works on the info that Recognise returned, and
 * comes separately because gameVersion may have changed in between.
 */
#include "game/publisher/PublisherInstall.h"

#include "engine/data/Prefs.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/device/Device.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherSavedSettings.h"

#include <cstdlib>

namespace game {

namespace {

constexpr std::string_view DeviceIdKey = "pellmark_deviceId";
constexpr std::string_view StartCountKey = "pellmark_game_start_count";
constexpr std::string_view FirstVersionKey = "pellmark_init_app_version";
constexpr std::string_view FirstTimeKey = "pellmark_init_install_time";  // a text: seconds outgrow an int in 2038

/// Earlier versions had other names for the two.
void TakeOver(std::string_view formerKey, std::string_view key) {
    if (!Prefs::Has(formerKey)) return;
    const int number = Prefs::GetInt(formerKey);
    // A number other than 0 is written as text, so 1500 becomes "1500"; where GetInt gives 0, the
    // value is read as text instead.
    Prefs::Set(key, number ? std::to_string(number) : Prefs::GetText(formerKey));
    Prefs::Delete(formerKey);
}

}  // namespace

PublisherInfo PublisherInstall::Recognise(Device& device, const ApplicationInfo& application) {
    PublisherSavedSettings::Restore();
    // With the former keys moved first, the check for FirstTimeKey below finds an old install's
    // time and leaves it alone.
    TakeOver("first_game_install_version", FirstVersionKey);
    TakeOver("first_game_install_time", FirstTimeKey);
    Prefs::Set(StartCountKey, Prefs::GetInt(StartCountKey) + 1);
    if (!Prefs::Has(FirstTimeKey)) Prefs::Set(FirstTimeKey, std::to_string(DateTime::UtcNow().UnixSeconds()));
    // Only an empty id asks the device. Later starts keep the stored one, even if the device
    // should answer differently by then.
    if (Prefs::GetText(DeviceIdKey).empty()) {
        Prefs::Set(DeviceIdKey, device.Id());
        PublisherSavedSettings::Save();
    }
    // Session id, advertising id, store and country aren't known here and keep their empty
    // defaults.
    return {.gameVersion = application.Version,
            .deviceId = Prefs::GetText(DeviceIdKey),
            .deviceModel = device.Model(),
            .deviceOS = device.OsText(),
            .bundleId = application.Identifier,
            .firstGameInstallAppVersion = Prefs::GetText(FirstVersionKey),
            .firstGameInstallTime = std::atoll(Prefs::GetText(FirstTimeKey).c_str()),
            .gameStartCount = Prefs::GetInt(StartCountKey),
            .campaign = Prefs::GetText("pellmark_campaign"),
            .creative = Prefs::GetText("pellmark_creative"),
            .tracker = Prefs::GetText("pellmark_tracker"),
            .externalDeviceId = Prefs::GetText("pellmark_externalDeviceId"),
            .sourceAppId = Prefs::GetText("pellmark_sourceAppId")};
}

void PublisherInstall::KeepFirstVersion(PublisherInfo& info) {
    // A game that began at 1.0 and now runs as 1.2 still gets 1.0 in firstGameInstallAppVersion.
    if (!Prefs::Has(FirstVersionKey)) Prefs::Set(FirstVersionKey, info.gameVersion);
    info.firstGameInstallAppVersion = Prefs::GetText(FirstVersionKey);
    Prefs::Save();
}

}  // namespace game

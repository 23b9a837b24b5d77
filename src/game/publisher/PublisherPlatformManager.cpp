/*
 * Turns an event into the JSON text that goes to the phone's side. SendEvent checks whether events
 * may leave at all, ToJson joins the event's own values with what PublisherSdk::info holds at that
 * moment, and the bridge gets name, JSON and frame rates as three separate texts. An event that is
 * held back is dropped, not queued, so a caller that needs it must wait for the initialization
 * itself.
 */
#include "game/publisher/PublisherPlatformManager.h"

#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/math/Text.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

constexpr int MaxContextLength = 10000;

/// Its readers know these names and this order.
struct PublisherSendEventJson {
    int level = 0;
    int stage = 0;
    std::string context;
    std::string app_ver;
    std::string device;
    std::string device_id;
    std::string device_idfa;
    std::string device_os;
    std::string source;
    std::string campaign;
    std::string creative;
    std::string tracker;
    std::string external_device_id;
    std::string source_app_id;
    std::string placement;
    std::string ad_network;
    std::string network_placement_id;
    std::string init_app_ver;
    int64_t init_ts = 0;
    std::string bundle_id;
    int play_time = 0;
    double revenue = 0;
    std::string install_store;
    bool batch_mode = false;
    REFLECT(PublisherSendEventJson, level, stage, context, app_ver, device, device_id, device_idfa, device_os, source,
            campaign, creative, tracker, external_device_id, source_app_id, placement, ad_network, network_placement_id,
            init_app_ver, init_ts, bundle_id, play_time, revenue, install_store, batch_mode)
};

std::string ToJson(const PublisherEvent& event) {
    const PublisherInfo& info = PublisherSdk::info;
    return Json::Write(PublisherSendEventJson{
        .level = event.Level,
        .stage = event.Stage,
        .context = PublisherPlatformManager::TruncateContextIfNeeded(event.Context, MaxContextLength),
        .app_ver = info.gameVersion,
        .device = info.deviceModel,
        .device_id = info.deviceId,
        .device_idfa = info.deviceIDFA,
        .device_os = info.deviceOS,
        .source = PublisherTuning::source,
        .campaign = info.campaign,
        .creative = info.creative,
        .tracker = info.tracker,
        .external_device_id = info.externalDeviceId,
        .source_app_id = info.sourceAppId,
        .placement = std::string(event.Placement),
        .ad_network = std::string(event.AdNetwork),
        .network_placement_id = std::string(event.NetworkPlacement),
        .init_app_ver = info.firstGameInstallAppVersion,
        .init_ts = info.firstGameInstallTime,
        .bundle_id = info.bundleId,
        .play_time = Prefs::GetInt("pellmark_play_time"),
        .revenue = event.Revenue > -1 ? event.Revenue : 0,
        .install_store = info.installStore,
        .batch_mode = event.IsBatched});
}

}  // namespace

// The views in the event must stay valid until this returns.
void PublisherPlatformManager::SendEvent(const PublisherEvent& event) {
    if (!PublisherSdk::initialized || event.Name.empty()) return;
    if (PublisherRemoteConfig::gameInternalSettings.events_disable_all) return;
    const std::string json = ToJson(event);
    _bridge.SendEvent(std::string(event.Name), json, std::string(event.FrameRates));
    if (PublisherSdk::debug) Log::Info("[Pellmark] " + std::string(event.Name) + ", json: " + json);
}

// Returns the text whole if it fits, else its start and a note. The note comes on top of the
// limit: with 10000 it adds 41 characters. maxLength mustn't be negative, as the cast would make a
// huge limit of it.
std::string PublisherPlatformManager::TruncateContextIfNeeded(std::string_view context, int maxLength) {
    const size_t allowed = static_cast<size_t>(maxLength);
    // UTF-8 never has fewer bytes than UTF-16 units, so a text this short in bytes needs no cut.
    if (context.size() <= allowed) return std::string(context);
    const std::string start = Text::CutUtf16(context, allowed);
    // More bytes than allowed can still be few enough units: 6000 times "é" are 12000 bytes but
    // 6000 units, and no note is due.
    if (start.size() == context.size()) return start;
    return start + " [Max context length " + std::to_string(maxLength) + " chars reached]";
}

}  // namespace game

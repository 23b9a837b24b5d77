/*
 * Gives the game its functions for reporting levels, money, progress and promotions, and for
 * switching adverts off. Events end in Send, which hands them to PublisherPlatformManager or,
 * without one, does nothing. Level and stage events carry the numbers they are given; money,
 * progress and promotion events get the level and stage stored in the preferences. Those two
 * values and the flag IsLevelStarted link this code with PublisherPing, which reads them for its
 * pings.
 */
#include "game/publisher/PublisherSdk.h"

#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/phone/IAttribution.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/publisher/EventTokens.h"
#include "game/publisher/GdprPopup.h"
#include "game/publisher/PublisherAds.h"
#include "game/publisher/PublisherDebug.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSavedSettings.h"

namespace game {

// Shared by the layer: PublisherRemoteConfig writes version and country into it, and each event
// takes its device and install values from it.
PublisherInfo PublisherSdk::info;

namespace {

constexpr std::string_view LevelKey = "pellmark_level";
constexpr std::string_view StageKey = "pellmark_stage";
constexpr std::string_view NoAdsKey = "pellmark_noads";

/// None in a world without the publisher's layer, such as a test's.
Ref<PublisherPlatformManager> Phone() { return ProjectContainer().TryResolve<PublisherPlatformManager>(); }

void Send(const PublisherEvent& event) {
    if (const Ref<PublisherPlatformManager> phone = Phone()) phone->SendEvent(event);
}
// The texts are only views. The callers' JSON objects live until the call returns, by which time
// the event has been written out.
void SendWhereSheIs(std::string_view name, std::string_view context, std::string_view placement = {}) {
    PublisherSdk::SendOwnEvent({.Name = name, .Context = context, .Placement = placement});
}

void SendMoney(std::string_view name, int amount, int total, std::string_view place) {
    SendWhereSheIs(name, JsonObject().Add("amount", amount).Add("total", total).Add("place", place).Text());
}
JsonObject Progression(std::string_view world, std::string_view stage, int seq) {
    return JsonObject().Add("world", world).Add("stage", stage).Add("seq", seq);
}
void SendPromotion(std::string_view name, std::string_view target, std::string_view placement) {
    SendWhereSheIs(name, JsonObject().Add("promo_target_app_name", target).Text(), placement);
}

// With the entry "7:abc" level 7 finds the token "abc"; a level without an entry reports nothing.
// The event goes out even where there is no attribution to track with.
void TellAdvertisers(std::string_view eventName, const std::vector<std::string>& tokens, int level) {
    const std::string token = EventTokens::Find(tokens, std::to_string(level));
    if (token.empty()) return;
    if (const auto attribution = ProjectContainer().TryResolve<IAttribution>()) {
        attribution->Track(token, {{"level", std::to_string(level)}}, std::nullopt, "");
    }
    SendWhereSheIs(eventName, JsonObject().Add("level", level).Add("token", token).Text());
}

// Level, stage and noads are members of PublisherSavedSettings, so each change has to reach its
// file too.
void Remember(std::string_view key, int value) {
    Prefs::Set(key, value);
    PublisherSavedSettings::Save();
}
void SetLevelStarted(bool isStarted) {
    if (const Ref<PublisherPlatformManager> phone = Phone()) phone->IsLevelStarted = isStarted;
}

// Waits, as SendEvent drops what comes before the initialization. The name is a string of its own
// because the caller doesn't wait and may be gone by then; level and stage are those of the moment
// of sending.
Task<> SendEventAfterInit(std::string eventName) {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    SendWhereSheIs(eventName, "");
}
void SetNoAds(bool isOn) {
    Remember(NoAdsKey, isOn ? 1 : 0);
    Prefs::Save();  // it was paid for
    SendEventAfterInit(isOn ? "enable_noads" : "disable_noads").Forget();
}

}  // namespace

int PublisherSdk::CurrentLevel() { return Prefs::GetInt(LevelKey); }

void PublisherSdk::SendEvent(std::string_view eventName, std::string_view context) {
    SendEvent(eventName, CurrentLevel(), Prefs::GetInt(StageKey), context);
}
// events_disable_custom stops only what comes through here; the layer's own events take
// SendOwnEvent or Send.
void PublisherSdk::SendEvent(std::string_view eventName, int level, int stage, std::string_view context) {
    if (PublisherRemoteConfig::gameInternalSettings.events_disable_custom) return;
    Send({.Name = eventName, .Level = level, .Stage = stage, .Context = context});
}
void PublisherSdk::SendOwnEvent(std::string_view eventName, std::string_view context) {
    SendWhereSheIs(eventName, context);
}
// Overwrites whatever level and stage the caller has set.
void PublisherSdk::SendOwnEvent(PublisherEvent event) {
    event.Level = CurrentLevel();
    event.Stage = Prefs::GetInt(StageKey);
    Send(event);
}

void PublisherSdk::LevelStart(int level, std::string_view context) {
    // The crash key is set even when the event is held back, since it doesn't pass SendEvent's
    // checks.
    if (const Ref<PublisherPlatformManager> phone = Phone()) {
        phone->Bridge().CrashKey("level_start", std::to_string(level));
    }
    Send({.Name = "level_start", .Level = level, .Context = context});
    // Stored before the flag is raised, so that whoever sees a running level also finds its
    // number.
    Remember(LevelKey, level);
    SetLevelStarted(true);
}
void PublisherSdk::LevelComplete(int level, std::string_view context) {
    Send({.Name = "level_complete", .Level = level, .Context = context});
    SetLevelStarted(false);
    const PublisherGameSettings& settings = PublisherRemoteConfig::gameSettings;
    TellAdvertisers("adjust_level_end", settings.adjust_level_end_tokens, level);
    // Zero and below switch this off. With 10, only the end of level 10 is passed on.
    if (settings.firebase_level_end <= 0 || settings.firebase_level_end != level) return;
    if (const Ref<PublisherPlatformManager> phone = Phone()) phone->Bridge().LevelEnd(level);
}
void PublisherSdk::LevelFail(int level, std::string_view context) {
    Send({.Name = "level_fail", .Level = level, .Context = context});
    SetLevelStarted(false);
}
// Leaves the stored level and IsLevelStarted alone; those change with LevelStart.
void PublisherSdk::LevelUp(int level, std::string_view context) {
    Send({.Name = "level_up", .Level = level, .Context = context});
    TellAdvertisers("adjust_level_up", PublisherRemoteConfig::gameSettings.adjust_level_up_tokens, level);
}
void PublisherSdk::StageStart(int level, int stage, std::string_view context) {
    Send({.Name = "stage_start", .Level = level, .Stage = stage, .Context = context});
    // The event above carries its stage itself; from here on SendOwnEvent uses this one.
    Remember(StageKey, stage);
}
void PublisherSdk::StageComplete(int level, int stage, std::string_view context) {
    Send({.Name = "stage_complete", .Level = level, .Stage = stage, .Context = context});
}
void PublisherSdk::StageFail(int level, int stage, std::string_view context) {
    Send({.Name = "stage_fail", .Level = level, .Stage = stage, .Context = context});
}

// SendMoney puts the three values into the context, so the four money events differ only in name.
void PublisherSdk::SoftIncome(int amount, int total, std::string_view place) {
    SendMoney("soft_income", amount, total, place);
}
void PublisherSdk::SoftOutcome(int amount, int total, std::string_view place) {
    SendMoney("soft_outcome", amount, total, place);
}
void PublisherSdk::HardIncome(int amount, int total, std::string_view place) {
    SendMoney("hard_income", amount, total, place);
}
void PublisherSdk::HardOutcome(int amount, int total, std::string_view place) {
    SendMoney("hard_outcome", amount, total, place);
}

// world and stage go into the context; the event's own Stage is still the stored number.
void PublisherSdk::ProgressionStart(std::string_view world, std::string_view stage, int seq) {
    SendWhereSheIs("progression_start", Progression(world, stage, seq).Text());
}
void PublisherSdk::ProgressionCompleted(std::string_view world, std::string_view stage, int seq, int duration) {
    SendWhereSheIs("progression_completed", Progression(world, stage, seq).Add("duration", duration).Text());
}
void PublisherSdk::ProgressionFailed(std::string_view world, std::string_view stage, int seq) {
    SendWhereSheIs("progression_failed", Progression(world, stage, seq).Text());
}

void PublisherSdk::SendEventPromoShow(std::string_view promoTargetAppName, std::string_view placement) {
    SendPromotion("promo_show", promoTargetAppName, placement);
}
void PublisherSdk::SendEventPromoClick(std::string_view promoTargetAppName, std::string_view placement) {
    SendPromotion("promo_click", promoTargetAppName, placement);
}

void PublisherSdk::LogGameLoadTime() {
    const Ref<PublisherPlatformManager> phone = Phone();
    // The flag goes up with the first call that finds a phone manager, so later calls in this run
    // send nothing.
    if (!phone || std::exchange(phone->IsLoadTimeAlreadySent, true)) return;
    phone->Bridge().CrashKey("game_start", "");
    // Whole seconds between two clock times: started at 1000 and now 1004 gives 4, written as a
    // quoted text like the session number.
    const int64_t seconds = DateTime::UtcNow().UnixSeconds() - ProjectContainer().Resolve<ApplicationInfo>().StartedAt;
    SendWhereSheIs("game_start", "{\"load_time\": \"" + std::to_string(seconds) + "\",\"session_nr\":\"" +
                                     std::to_string(info.gameStartCount) + "\"}");
}
void PublisherSdk::LogException(std::string_view exception, std::string_view stackTrace) {
    if (const auto reports = ProjectContainer().TryResolve<PublisherDebug>()) reports->Report(exception, stackTrace);
}

void PublisherSdk::ShowGDPRPopup() { GdprPopup::ShowPopup(); }

bool PublisherSdk::IsNoAds() { return Prefs::GetInt(NoAdsKey) == 1; }
void PublisherSdk::NoAds() {
    SetNoAds(true);
    if (const Ref<PublisherAds> adverts = PublisherAds::Current()) adverts->HideBanner();
}
void PublisherSdk::DisableNoAds() {
    // Cleared before the adverts are set up again, so that a look at IsNoAds already finds them
    // allowed.
    SetNoAds(false);
    if (const Ref<PublisherAds> adverts = PublisherAds::Current()) adverts->SetUpInterruptions();
}

}  // namespace game

/*
 * Turns the steps of adverts into events for the publisher. The helpers build names and JSON
 * contexts, and Send adds the network, its placement and the revenue as fields of their own. Step
 * reports what the game does, Event what a network said; a paid advert also goes on to Revenue,
 * which counts it and passes it to attribution and, if switched on, to the phone bridge. Names and
 * the type of each value are what the receiving side reads, so a change here changes the data.
 */
#include "game/publisher/AdvertReports.h"

#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/math/Text.h"
#include "engine/phone/IAttribution.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

std::string NameOfStep(AdKind kind, std::string_view step) {
    // A rewarded advert that was closed gives "rew_closed".
    const std::string_view name = kind == AdKind::Interstitial ? "int" : kind == AdKind::Rewarded ? "rew" : "banner";
    return std::string(name) + "_" + std::string(step);
}

/// Their readers expect all values as texts, but where one of the calls below says otherwise.
std::string AsText(int number) { return std::to_string(number); }

// Describe returns a JsonObject for one entry; the texts are joined by commas into an array. No
// entries give "[]".
template <class T, class Describe>
std::string ListOf(const std::vector<T>& entries, Describe describe) {
    std::string list;
    for (const T& entry : entries) list += (list.empty() ? "" : ",") + describe(entry).Text();
    return "[" + list + "]";
}

// One object for each network that was asked. An error code of 0 goes out as an empty text, not as
// "0".
std::string WaterfallOf(const AdEvent& event) {
    return ListOf(event.Waterfall.Responses, [](const AdResponse& response) {
        return JsonObject()
            .Add("network_name", response.Network)
            .Add("ad_load_state", response.State)
            .Add("latency", AsText(response.LatencyMs))
            .Add("error_code", response.ErrorCode ? AsText(response.ErrorCode) : "")
            .Add("error_message", response.Error);
    });
}

// Shared by the contexts of loaded, closed, clicked and paid, so a key added here turns up in all
// four. The revenue is scaled before it becomes a text: 0.5 goes out as 50000.
void AddAdvert(JsonObject& context, const AdEvent& event) {
    context.Add("network", event.Network)
        .Add("ad_unit_identifier", event.Unit)
        .Add("network_placement", event.NetworkPlacement)
        .Add("creative_identifier", event.Creative)
        .Add("ad_info_placement", event.Placement)
        .Add("revenue_cpm", Format("{0}", event.Revenue * 100 * 1000));
}
std::string Loaded(const AdEvent& event) {
    JsonObject context;
    context.Add("waterfall_info_name", event.Waterfall.Name)
        .Add("waterfall_info_latency", AsText(event.Waterfall.LatencyMs));
    AddAdvert(context, event);
    return context.Text();
}
// In spite of its name this is the context of closed, clicked and paid. The "shown" events carry
// the bare placement, or nothing for a banner.
std::string Shown(const AdEvent& event, std::string_view placement) {
    JsonObject context;
    context.Add("placement", placement);
    AddAdvert(context, event);
    return context.Text();
}
std::string NotLoaded(const AdEvent& event) {
    JsonObject context;
    context.Add("error_info", event.Error).Add("waterfall_info_name", event.Waterfall.Name);
    // The latency is a text for rewarded adverts but a number for the other kinds.
    event.Kind == AdKind::Rewarded ? context.Add("waterfall_info_latency", AsText(event.Waterfall.LatencyMs))
                                   : context.Add("waterfall_info_latency", event.Waterfall.LatencyMs);
    return context.Text();
}

// The step's name gets the prefix of the event's kind here, so callers pass it bare, such as
// "paid".
void Send(const AdEvent& event, std::string_view step, std::string_view placement, const std::string& context,
          bool isBatched = false) {
    PublisherSdk::SendOwnEvent({.Name = NameOfStep(event.Kind, step),
                                .Context = context,
                                .Placement = placement,
                                .AdNetwork = event.Network,
                                .NetworkPlacement = event.NetworkPlacement,
                                .Revenue = event.Revenue,
                                .IsBatched = isBatched});
}
// A second event beside the one of the step itself, such as "waterfall_info_int_loaded".
void SendWaterfall(const AdEvent& event, std::string_view step) {
    PublisherSdk::SendOwnEvent("waterfall_info_" + NameOfStep(event.Kind, step), WaterfallOf(event));
}

/// How many of its kind she has watched; 0 for a place that tells no kind.
int CountWatchedAds(std::string_view placement) {
    std::string_view key;
    // Case doesn't matter, and the order does: a placement that holds both words counts as
    // rewarded.
    if (Text::ContainsIgnoreCase(placement, "rewarded")) {
        key = "WATCHED_REWARDED_AD_COUNTER";
    } else if (Text::ContainsIgnoreCase(placement, "interstitial")) {
        key = "WATCHED_INTERSTITIAL_AD_COUNTER";
    } else {
        return 0;
    }
    // Stored at once, so the count runs on over sessions. The number returned includes the advert
    // being reported.
    Prefs::Set(key, Prefs::GetInt(key) + 1);
    Prefs::Save();
    return Prefs::GetInt(key);
}

}  // namespace

// One event for the whole list, with an object for each network.
void AdvertReports::Networks(const std::vector<AdNetwork>& networks) {
    PublisherSdk::SendOwnEvent("networks_info", ListOf(networks, [](const AdNetwork& network) {
                                   return JsonObject()
                                       .Add("network", network.Name)
                                       .Add("AdapterVersion", network.AdapterVersion)
                                       .Add("SdkVersion", network.SdkVersion);
                               }));
}

void AdvertReports::Step(AdKind kind, std::string_view step, std::string_view placement) {
    // The placement is sent both as context and as a field. A step without one is batched; one
    // with a placement isn't.
    PublisherSdk::SendOwnEvent(
        {.Name = NameOfStep(kind, step), .Context = placement, .Placement = placement, .IsBatched = placement.empty()});
}

void AdvertReports::Event(const AdEvent& event, std::string_view placement) {
    const bool isBanner = event.Kind == AdKind::Banner;
    // Each kind has its own step that counts as "shown": Displayed for interstitials, Rewarded for
    // rewarded adverts, Paid for banners. Moving one of them to another step would change what the
    // numbers mean.
    switch (event.Step) {
        case AdStep::Loaded:
            if (isBanner) return;  // it is refreshed all the time
            Send(event, "loaded", {}, Loaded(event));
            return SendWaterfall(event, "loaded");
        case AdStep::LoadFailed:
            // Banners report failures too, though not their loads, and these are batched. The
            // fields of the network stay unset, as there is no advert to tell of.
            PublisherSdk::SendOwnEvent(
                {.Name = NameOfStep(event.Kind, "not_loaded"), .Context = NotLoaded(event), .IsBatched = isBanner});
            return SendWaterfall(event, "not_loaded");
        case AdStep::Displayed:
            // A rewarded advert stays silent here, else it would be reported as shown twice.
            if (event.Kind == AdKind::Interstitial) Send(event, "shown", placement, std::string(placement));
            return;
        case AdStep::Rewarded:
            return Send(event, "shown", placement, std::string(placement));
        case AdStep::Hidden:
            return Send(event, "closed", {}, Shown(event, placement));
        case AdStep::Clicked:
            return Send(event, "clicked", {}, Shown(event, placement), isBanner);
        case AdStep::Paid:
            // Batched and without a context; the "paid" event that follows is sent unbatched for
            // banners as well.
            if (isBanner) Send(event, "shown", placement, "", true);
            Send(event, "paid", placement, Shown(event, placement));
            return Revenue(event);
        case AdStep::DisplayFailed:
            return;
    }
}

void AdvertReports::Revenue(const AdEvent& paid) {
    // Goes by the placement in the event itself, not by the one handed to Event. The count is
    // raised even if nobody takes the revenue below.
    const int watched = CountWatchedAds(paid.Placement);
    if (const auto attribution = ProjectContainer().TryResolve<IAttribution>()) {
        attribution->TrackAdRevenue(paid, watched);
    }
    // The switch holds back the phone bridge only; attribution has been told by now.
    if (!PublisherRemoteConfig::gameInternalSettings.firebase_ads_events_enabled) return;
    if (const auto bridge = ProjectContainer().TryResolve<IPhoneBridge>()) bridge->AdRevenue(paid);
}

}  // namespace game

/*
 * Takes the place of the phone's services for a test and does none of their work: requests become
 * text in Calls, in the order they came, and plain fields that the test fills answer the
 * questions. A request that waits for an answer leaves its delegate in a field, where it stays
 * until the test calls it or a later request replaces it. Requests don't change the answers by
 * themselves, apart from planned notifications and the search for the advertising id. No order of
 * calls is enforced, so a Show is written down even for a unit that isn't ready.
 */
#pragma once

#include "engine/phone/IAttribution.h"
#include "engine/phone/IHaptics.h"
#include "engine/phone/INotifications.h"
#include "engine/phone/IPhoneBridge.h"
#include "engine/phone/IWebView.h"

namespace engine {

// Phones for tests: each writes down what it was asked, such as "Show unit placement", and answers when the test says
// so, or never. Their events are raised by the test itself: adverts->OnEvent({.Step = AdStep::Hidden, ...}).

class ScriptedHaptics final : public Object, public IHaptics {
public:
    // Filled even while IsEnabled is false, so an empty list proves that the caller held back.
    std::vector<Haptic> Played;
    bool IsEnabled = true;

    bool Enabled() const override { return IsEnabled; }
    void SetEnabled(bool enabled) override { IsEnabled = enabled; }
    void Play(Haptic kind) override { Played.push_back(kind); }
};

class ScriptedNotifications final : public Object, public INotifications {
public:
    std::vector<std::string> Calls;
    // What is still planned, not a history: Cancel takes entries out again, and neither it nor
    // Schedule leaves a line in Calls.
    std::vector<Notification> Planned;
    // AskPermission doesn't change this; the test decides when and how the player answers.
    bool Permitted = true;
    std::optional<std::string> Opener;

    bool IsPermitted() const override { return Permitted; }
    void AskPermission() override { Calls.push_back("AskPermission"); }
    void AddChannel(const NotificationChannel& channel) override { Calls.push_back("AddChannel " + channel.Id); }
    void Schedule(const Notification& notification) override {
        // An id is planned at most once this way: scheduling id 7 twice leaves one entry, the
        // later one, at the end of the list.
        Cancel(notification.Id);
        Planned.push_back(notification);
    }
    void Cancel(int id) override {
        std::erase_if(Planned, [id](const Notification& planned) { return planned.Id == id; });
    }
    void RemoveShown() override { Calls.push_back("RemoveShown"); }
    std::optional<std::string> OpenedBy() const override { return Opener; }
};

class ScriptedAdverts final : public Object, public IAdverts {
public:
    std::vector<std::string> Calls;
    // Load doesn't add to it and Show takes nothing out. A test that plays a whole advert changes
    // it by hand, beside raising the events.
    std::set<std::string> Ready;  // units
    // True from the beginning, so Start only leaves its line. For the time before the start, the
    // test sets it to false.
    bool Started = true;
    bool WantsConsent = false;
    // ShowConsent writes nothing to Calls; this delegate is its only trace.
    Delegate<void()> ConsentAnswer;

    void Start() override { Calls.push_back("Start"); }
    bool IsStarted() const override { return Started; }
    std::vector<AdNetwork> Networks() const override { return {}; }
    void OpenDebugger() override { Calls.push_back("OpenDebugger"); }
    void SetVerbose(bool verbose) override { Calls.push_back(verbose ? "SetVerbose on" : "SetVerbose off"); }
    // The kind isn't written down: two kinds of advert with the same unit give the same line.
    void Load(AdKind, const std::string& unit) override { Calls.push_back("Load " + unit); }
    bool IsReady(AdKind, const std::string& unit) const override { return Ready.contains(unit); }
    void Show(AdKind, const std::string& unit, const std::string& placement) override {
        Calls.push_back("Show " + unit + " " + placement);
    }
    void CreateBanner(const std::string& unit, Color) override { Calls.push_back("CreateBanner " + unit); }
    void ShowBanner() override { Calls.push_back("ShowBanner"); }
    void HideBanner() override { Calls.push_back("HideBanner"); }
    void DestroyBanner() override { Calls.push_back("DestroyBanner"); }
    void SetBannerBackground(Color) override { Calls.push_back("SetBannerBackground"); }
    void SetBannerRefresh(bool on) override { Calls.push_back(on ? "SetBannerRefresh on" : "SetBannerRefresh off"); }
    bool NeedsConsent() const override { return WantsConsent; }
    void ShowConsent(Delegate<void()> whenDone) override { ConsentAnswer = std::move(whenDone); }
    // WantsConsent stays as it was, so NeedsConsent answers as before until the test changes it.
    void SetConsent(bool given) override { Calls.push_back(given ? "SetConsent yes" : "SetConsent no"); }
};

class ScriptedStore final : public Object, public IStore {
public:
    std::vector<std::string> Calls;
    // Setting this by hand raises no event; BecomeReady does both.
    bool Ready = false;
    std::map<std::string, StorePrice> Prices;
    std::set<std::string> Owned;
    Ref<IPurchaseAnalytics> Analytics;

    void Start(const ProductCatalogue&) override { Calls.push_back("Start"); }
    bool IsReady() const override { return Ready; }
    void Buy(const std::string& productId) override { Calls.push_back("Buy " + productId); }
    std::optional<StorePrice> Price(const std::string& productId) const override {
        const auto price = Prices.find(productId);
        // A product without an entry in Prices has no price, which is how a test plays a store
        // that doesn't know it.
        return price == Prices.end() ? std::nullopt : std::optional(price->second);
    }
    bool IsOwned(const std::string& productId) const override { return Owned.contains(productId); }
    void SetAnalytics(Ref<IPurchaseAnalytics> analytics) override { Analytics = std::move(analytics); }

    void BecomeReady() {
        // Set before the event, so that a listener that asks IsReady at once gets true.
        Ready = true;
        OnReady();
    }
    // Plays a purchase that came through; no Buy has to come before it. Consumables never enter
    // Owned here.
    void Deliver(const std::string& productId, ProductKind kind = ProductKind::Consumable) {
        // Listeners run before Owned changes: during the event of a first delivery IsOwned still
        // answers false.
        OnPurchased(New<Product>(CatalogueEntry{productId, kind}, "transaction"));
        if (kind == ProductKind::NonConsumable) Owned.insert(productId);
    }
};

class ScriptedWebView final : public Object, public IWebView {
public:
    std::vector<std::string> Calls;
    bool Available = true;

    bool IsAvailable() const override { return Available; }
    void Open(const std::string& url, Borders) override { Calls.push_back("Open " + url); }
    void Run(const std::string& script) override { Calls.push_back("Run " + script); }
    void Close() override { Calls.push_back("Close"); }
};

class ScriptedAttribution final : public Object, public IAttribution {
public:
    std::vector<std::string> Calls;
    // The two questions keep separate delegates, so the test can answer them in either order.
    Delegate<void(const std::string&)> IdAnswer;
    Delegate<void(const std::optional<Attribution>&)> AttributionAnswer;

    void SetParameter(const std::string& name, const std::string& value) override {
        Calls.push_back("SetParameter " + name + " " + value);
    }
    void Start(const AttributionConfig& config) override { Calls.push_back("Start " + config.AppToken); }
    void AskId(Delegate<void(const std::string&)> answer) override { IdAnswer = std::move(answer); }
    void AskAttribution(Delegate<void(const std::optional<Attribution>&)> answer) override {
        AttributionAnswer = std::move(answer);
    }
    void Track(const std::string& token, const TrackedParameters&, const std::optional<StorePrice>&,
               const std::string&) override {
        // Only the token is kept; parameters and price leave no trace here.
        Calls.push_back("Track " + token);
    }
    void TrackAdRevenue(const AdEvent& paid, int impressions) override {
        // Unit "banner" with 3 impressions becomes "TrackAdRevenue banner 3".
        Calls.push_back("TrackAdRevenue " + paid.Unit + " " + std::to_string(impressions));
    }
};

class ScriptedPhoneBridge final : public Object, public IPhoneBridge {
public:
    // Kept in parts rather than joined to one text, so that a test can parse Json by itself.
    struct SentEvent {
        std::string Name, Json, FrameRates;
    };
    std::vector<std::string> Calls;
    std::vector<SentEvent> Events;
    Delegate<void(const std::string&)> ConsentAnswer;
    // FindAdvertisingId turns it on and nothing here turns it off: the test ends the search, after
    // it has put the wanted answer into Id.
    bool IsFinding = false;
    std::string Id = "00000000-0000-0000-0000-000000000000";
    std::set<std::string> Installed;

    void Start(const std::string& appToken, const std::string&) override { Calls.push_back("Start " + appToken); }
    std::string SessionId() const override { return "session"; }
    void SendEvent(const std::string& name, const std::string& json, const std::string& frameRates) override {
        Events.push_back({name, json, frameRates});
    }
    std::string InstallStore() const override { return "store"; }
    std::string PushToken() const override { return "push"; }
    bool IsInstalled(const std::string& package) const override { return Installed.contains(package); }
    // Unlike the consent of the adverts, this answer carries a text, which the test chooses.
    void ShowConsent(Delegate<void(const std::string&)> answer) override { ConsentAnswer = std::move(answer); }
    void ShowRating() override { Calls.push_back("ShowRating"); }
    void FindAdvertisingId() override { IsFinding = true; }
    bool IsFindingAdvertisingId() const override { return IsFinding; }
    std::string AdvertisingId() const override { return Id; }
    void StartSocial() override { Calls.push_back("StartSocial"); }
    void StartPush() override { Calls.push_back("StartPush"); }
    void LevelEnd(int level) override { Calls.push_back("LevelEnd " + std::to_string(level)); }
    void AdRevenue(const AdEvent& paid) override { Calls.push_back("AdRevenue " + paid.Unit); }
    void PurchaseRevenue(const PurchaseReport& purchase) override {
        Calls.push_back("PurchaseRevenue " + purchase.ProductId);
    }
    void CrashKey(const std::string& key, const std::string& value) override {
        Calls.push_back("CrashKey " + key + " " + value);
    }
};

}  // namespace engine

#include "engine/phone/DesktopAdverts.h"
#include "engine/phone/DesktopNotifications.h"
#include "engine/phone/DesktopPhone.h"
#include "engine/phone/DesktopStore.h"
#include "engine/tasks/Worker.h"
#include "support/ScriptedPhone.h"
#include "support/TestWorld.h"

namespace engine {
namespace {

class Phones : public testing::Test {
protected:
    Phones() { Files::UseFolder(Folder); }
    ~Phones() override {
        // The outcome is static and would reach the next test.
        DesktopStore::UseOutcome(PurchaseOutcome::Success);
        Files::Delete(Folder);
    }

    const std::filesystem::path Folder =
        std::filesystem::temp_directory_path() / ("phones-" + std::to_string(getpid()));
    TestWorld World;
    std::string Log;
};

TEST_F(Phones, NobodyWhoStartsTheGameWaitsLongerThanAFrame) {
    const auto adverts = New<DesktopAdverts>();
    const auto store = New<DesktopStore>(nullptr);
    const auto attribution = New<DesktopAttribution>();
    const auto bridge = New<DesktopPhoneBridge>();
    adverts->OnStarted.Add(Bind([this] { Log += "adverts "; }));
    store->OnReady.Add(Bind([this] { Log += "store "; }));
    adverts->Start();
    store->Start({});
    adverts->ShowConsent(Bind([this] { Log += "ads-consent "; }));
    attribution->AskId(Bind([this](const std::string& id) { Log += "id" + id + " "; }));
    attribution->AskAttribution(Bind([this](const auto& from) { Log += from ? "sent " : "organic "; }));
    bridge->ShowConsent(Bind([this](const std::string& answer) { Log += answer + " "; }));
    bridge->FindAdvertisingId();
    // Unlike the answers below, this is finished as soon as the call returns.
    EXPECT_FALSE(bridge->IsFindingAdvertisingId());
    EXPECT_EQ(Log, "");
    // With time standing still, the answers must not depend on scaled time.
    Clock::SetTimeScale(0);  // the curtain is down
    World.Frame();
    Clock::SetTimeScale(1);
    // In the order of asking. The bare "id" shows an empty id, and "organic" that no attribution
    // was sent.
    EXPECT_EQ(Log, "adverts store ads-consent id organic Done ");

    bridge->Start("token", "game");
    const std::string session = bridge->SessionId();
    bridge->Start("token", "game");
    // Starting again opens a new session, even with the same arguments.
    EXPECT_NE(bridge->SessionId(), session);
}

TEST_F(Phones, AnAnswerMayFindItsAskerGone) {
    struct Panel : Object {
        void OnAnswer(const std::string&) { ADD_FAILURE(); }
        void OnEvent(const AdEvent&) { ADD_FAILURE(); }
    };
    const auto bridge = New<DesktopPhoneBridge>();
    const auto adverts = New<DesktopAdverts>();
    auto panel = New<Panel>();
    bridge->ShowConsent(Bind<&Panel::OnAnswer>(panel.Get()));
    adverts->OnEvent.Add(Bind<&Panel::OnEvent>(panel.Get()));
    adverts->Load(AdKind::Rewarded, "unit");
    // Drops the only owner before a frame has run. Neither the single answer nor the event may
    // keep the panel alive or call it; either handler would fail the test.
    panel = nullptr;
    World.Step(0.1f);
}

TEST_F(Phones, RewardedAdvertsGiveTheirRewardAndOthersDontExist) {
    const auto adverts = New<DesktopAdverts>();
    adverts->OnEvent.Add(Bind([this](const AdEvent& event) {
        Log += std::string(NameOf(event.Step)) + "(" + event.Unit + event.Placement + ") ";
    }));
    for (const AdKind kind : {AdKind::Interstitial, AdKind::Banner}) {
        adverts->Load(kind, "other");
        World.Frame();
        EXPECT_FALSE(adverts->IsReady(kind, "other"));
        // Neither loading nor showing these kinds raises an event: the Log at the end has no entry
        // for "other".
        adverts->Show(kind, "other", "");
    }
    adverts->Load(AdKind::Rewarded, "gift");
    EXPECT_FALSE(adverts->IsReady(AdKind::Rewarded, "gift"));
    World.Frame();
    EXPECT_TRUE(adverts->IsReady(AdKind::Rewarded, "gift"));
    adverts->Show(AdKind::Rewarded, "gift", ":shop");
    // Showing uses the advert up at once, before its events arrive, so the second Show fails with
    // DisplayFailed.
    EXPECT_FALSE(adverts->IsReady(AdKind::Rewarded, "gift"));
    adverts->Show(AdKind::Rewarded, "gift", ":again");
    World.Step(0.1f);
    EXPECT_EQ(Log, "Loaded(gift) Rewarded(gift:shop) Hidden(gift:shop) DisplayFailed(gift:again) ");
}

TEST_F(Phones, PurchasesAreConfirmedWhenTheirRewardWasGranted) {
    struct Ledger : Object, IPurchaseAnalytics {
        void ReportPurchase(const PurchaseReport& report) override {
            IsRestored = report.IsRestored;
            Log += "reported " + report.ProductId + " " + report.Price.Amount.ToText() + report.Price.Currency + " ";
        }
        std::string Log;
        bool IsRestored = false;
    };
    const ProductCatalogue catalogue{{{"gems"}, {"no_ads", ProductKind::NonConsumable}}};
    const auto prices = New<StorePrices>();
    prices->Prices["no_ads"] = Decimal::From(4.99);
    std::vector<std::string> transactions;
    // While set, the handler throws after noting the transaction, as if the game had died before
    // granting the reward.
    bool isBroken = true;
    // A new store is a new start of the game.
    const auto start = [&] {
        auto store = New<DesktopStore>(prices);
        store->OnPurchased.Add(Bind([&](const Ptr<Product>& product) {
            transactions.push_back(product->TransactionId());
            if (isBroken) throw std::runtime_error("killed");
            Log += product->Id() + " ";
        }));
        store->Start(catalogue);
        return store;
    };

    auto store = start();
    // Prices are there after the first frame, not right after Start.
    EXPECT_EQ(store->Price("no_ads"), std::nullopt);
    World.Frame();
    EXPECT_EQ(store->Price("no_ads"), (StorePrice{Decimal::From(4.99), "USD"}));
    // In the catalogue, but without an entry in the prices.
    EXPECT_EQ(store->Price("gems"), std::nullopt);
    store->Buy("unknown");
    store->Buy("no_ads");
    World.Step(0.1f);
    // The exception stays inside the store, and the purchase remains unconfirmed: not owned, and
    // due again at the next start.
    EXPECT_FALSE(store->IsOwned("no_ads"));

    isBroken = false;
    store = start();
    const auto ledger = New<Ledger>();
    // Set after Start but before the first frame, so it is in place when the open purchase is
    // delivered again.
    store->SetAnalytics(ledger);
    World.Step(0.1f);
    EXPECT_EQ(Log, "no_ads ");
    EXPECT_EQ(ledger->Log, "reported no_ads 4.99USD ");
    // One failed delivery and one repeat. Buying "unknown" added none.
    ASSERT_EQ(transactions.size(), 2u);
    EXPECT_EQ(transactions[0], transactions[1]) << "the same purchase, not a second one";
    EXPECT_TRUE(store->IsOwned("no_ads"));

    store = start();
    store->SetAnalytics(ledger);
    World.Step(0.1f);
    EXPECT_TRUE(store->IsOwned("no_ads"));
    // Takes the text and empties the Log, so the next check sees new deliveries alone.
    EXPECT_EQ(std::exchange(Log, ""), "no_ads ") << "confirmed, it doesn't come by itself";
    store->Buy("no_ads");
    World.Step(0.1f);
    EXPECT_EQ(Log, "no_ads ") << "the progress may have been lost";
    // Buying what is already owned delivers it again, but reports it as restored and not as a new
    // sale.
    EXPECT_TRUE(ledger->IsRestored);
    DesktopStore::UseOutcome(PurchaseOutcome::Cancellation);
    store->Buy("gems");
    World.Step(0.1f);
    EXPECT_EQ(Log, "no_ads ");
    DesktopStore::UseOutcome(PurchaseOutcome::Success);
    store->Buy("gems");
    World.Step(0.1f);
    EXPECT_EQ(Log, "no_ads gems ");
}

TEST_F(Phones, WhatCanBeBoughtOnceIsDeliveredOnceAndOnlyToSomebody) {
    const auto store = New<DesktopStore>(nullptr);
    store->Start({{{"no_ads", ProductKind::NonConsumable}}});
    World.Frame();
    store->Buy("no_ads");
    World.Step(0.1f);
    EXPECT_FALSE(store->IsOwned("no_ads")) << "nobody has heard of it yet";

    store->OnPurchased.Add(Bind([&](const Ptr<Product>& product) { Log += product->Id() + " "; }));
    store->Buy("no_ads");
    store->Buy("no_ads");
    World.Step(0.1f);
    // Three calls of Buy, one delivery: the first had no listener, and the other two were made
    // before an answer came.
    EXPECT_EQ(Log, "no_ads ");
}

TEST_F(Phones, PlannedNotificationsOutliveTheProcess) {
    const DateTime tomorrow = DateTime::UtcNow() + TimeSpan::FromDays(1);
    auto notifications = New<DesktopNotifications>();
    notifications->Schedule({.Id = 1, .Text = "old", .FireTime = tomorrow});
    // The same Id replaces the earlier plan, so "old" must not come back after the restart.
    notifications->Schedule({.Id = 1, .Text = "new", .FireTime = tomorrow});
    notifications->Schedule({.Id = 2, .FireTime = tomorrow, .Repeat = TimeSpan::FromHours(8)});
    // Its time was yesterday and it has no repeat, so it isn't among the two planned ones.
    notifications->Schedule({.Id = 3, .FireTime = DateTime::UtcNow() - TimeSpan::FromDays(1)});

    // Without waiting for the write, the next object could read the folder too early.
    Worker::Drain();  // it writes beside the game
    notifications = New<DesktopNotifications>();
    ASSERT_EQ(notifications->Planned().size(), 2u);
    EXPECT_EQ(notifications->Planned()[0].Text, "new");
    EXPECT_EQ(notifications->Planned()[0].FireTime, tomorrow);
    EXPECT_EQ(notifications->Planned()[1].Repeat, TimeSpan::FromHours(8));
    notifications->Cancel(1);
    // An unknown Id is ignored; one plan is left, the repeating one.
    notifications->Cancel(77);
    Worker::Drain();
    notifications = New<DesktopNotifications>();
    EXPECT_EQ(notifications->Planned().size(), 1u);
}

}  // namespace
}  // namespace engine

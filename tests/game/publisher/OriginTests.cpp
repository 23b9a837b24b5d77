/*
 * Checks what a scripted attribution service and a scripted phone bridge hear about where a player
 * came from and what she bought. The fixture binds both into a test game, and the tests call the
 * publisher classes directly and then compare the recorded calls and events. The publisher's
 * settings are static, so the fixture sets what the tests need and clears it afterwards. The last
 * test does without the fixture: it plays a whole visit with HTTP requests intercepted and expects
 * no request but those for the device network.
 */
#include "engine/data/Prefs.h"
#include "engine/http/HttpClient.h"
#include "game/publisher/Offerwall.h"
#include "game/publisher/PublisherAttribution.h"
#include "game/publisher/PublisherIAPManager.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"
#include "support/Visit.h"

namespace game {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// What advertisers hear: where a player came from, and what she bought.
class Origins : public testing::Test {
protected:
    Origins() {
        PublisherSdk::initialized = true;
        PublisherRemoteConfig::gameSettings = {.adjust_id = "account", .adjust_iap_tokens = {"gems:token"}};
    }
    // The settings are static and outlive the fixture, so a static field that a new test changes
    // has to be reset here too, or it reaches the next test.
    ~Origins() override {
        PublisherSdk::initialized = false;
        PublisherSdk::info = {};
        PublisherTuning::source.clear();
        PublisherTuning::remoteConfig = {};
        PublisherRemoteConfig::gameInternalSettings = {};
        PublisherRemoteConfig::gameSettings = {};
        PublisherRemoteConfig::adsConfig = {};
    }
    // Swaps the bridge's list for an empty one, so each call gives only the events since the last.
    // The JSON goes with them: read Bridge->Events first.
    std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto& event : std::exchange(Bridge->Events, {})) names.push_back(event.Name);
        return names;
    }

    // Both scripted objects are declared before Game because its initializer dereferences them
    // while it is built.
    Ptr<ScriptedPhoneBridge> Bridge = New<ScriptedPhoneBridge>();
    Ptr<ScriptedAttribution> Advertisers = New<ScriptedAttribution>();
    TestGame Game{[this](Container& container) {
        container.Bind<IPhoneBridge>().Instance(*Bridge);
        container.Bind<IAttribution>().Instance(*Advertisers);
        container.Bind<PublisherPlatformManager>().ToSelf().Single();
    }};
};

TEST_F(Origins, AreAskedOnlyWithHerConsent) {
    const auto attribution = New<PublisherAttribution>(*Advertisers);
    attribution->Init();
    Game.Step(10);
    EXPECT_THAT(Advertisers->Calls, IsEmpty());
    Prefs::Set("GDPRConsent", 1);
    attribution->Init();
    // The second Init must add nothing: the calls below hold a single start.
    attribution->Init();
    EXPECT_THAT(Advertisers->Calls, ElementsAre("SetParameter app_version ", "Start account"));
    Advertisers->IdAnswer("hers");
    Game.Step(5.1f);

    PublisherRemoteConfig::adsConfig.additional_time_settings.campaigns.resize(1);
    PublisherRemoteConfig::adsConfig.additional_time_settings.campaigns[0]["spring"].push_back({});
    // "Spring 31" has to find the campaign "spring", so neither the capital nor the number after
    // it may matter. The platform in the referrer comes before the network: the source is
    // "fb_unknown", not "net".
    Advertisers->AttributionAnswer(
        Attribution{.Network = "net",
                    .Campaign = "Spring 31",
                    .InstallReferrer = R"({"fb_install_referrer_publisher_platform": "unknown"})"});
    EXPECT_EQ(PublisherTuning::source, "fb_unknown");
    EXPECT_EQ(Prefs::GetText("pellmark_externalDeviceId"), "hers");
    EXPECT_EQ(PublisherRemoteConfig::adsConfig.Status(), "spring");
    EXPECT_THAT(Bridge->Events[1].Json, HasSubstr(R"(\"network\":\"net\")"));
    EXPECT_THAT(Names(), ElementsAre("attribution_start", "conversion_data", "ads_timing_config"));
    // A referrer that cannot be parsed leaves the network's name as the source.
    Advertisers->AttributionAnswer(Attribution{.Network = "other", .InstallReferrer = "{broken"});
    EXPECT_EQ(PublisherTuning::source, "other");
}

TEST_F(Origins, HearOfEachPurchaseOnce) {
    const auto purchases = New<PublisherIAPManager>(*Advertisers, *Bridge);
    // Fills in "gems", the product that has a token in the settings, and returns just the events
    // of this purchase.
    const auto buy = [&](PurchaseReport report) {
        report.ProductId = report.ProductId.empty() ? "gems" : report.ProductId;
        purchases->ReportPurchase(report);
        return Names();
    };
    EXPECT_THAT(buy({.TransactionId = "12"}), ElementsAre("iap"));
    EXPECT_THAT(buy({.TransactionId = "1"}), ElementsAre("iap")) << "another one, though a part of the first";
    EXPECT_THAT(buy({.TransactionId = "12"}), ElementsAre("iap_restore"));
    EXPECT_THAT(buy({.TransactionId = "3", .IsRestored = true}), ElementsAre("iap_restore"));
    EXPECT_THAT(buy({.TransactionId = "4", .IsValid = false}), ElementsAre("invalid_iap"));
    // No token is set for "hat": the purchase is still told, followed by the error.
    EXPECT_THAT(buy({.ProductId = "hat", .TransactionId = "5"}), ElementsAre("iap", "error_adjust_token"));
    EXPECT_THAT(Advertisers->Calls, IsEmpty()) << "the publisher's server tells them";
    PublisherRemoteConfig::gameInternalSettings.s2s_adjust_iap_events = false;
    buy({.TransactionId = "6"});
    EXPECT_THAT(Advertisers->Calls, ElementsAre("Track token"));
}

TEST_F(Origins, HearHowFarSheCame) {
    // "x:y" has no level and "5:a:b" has a part too many, so level 5 gets "five" from the third
    // entry. Level 7 has no entry and tracks nothing, and the level-up call doesn't read this
    // list.
    PublisherTuning::remoteConfig.OfferwallProgressionData = {"x:y", "5:a:b", "5:five", "10:ten"};
    for (const int level : {5, 7, 10}) Offerwall::SendProgressionAttributionEvent(level);
    Offerwall::SendLevelUpAttributionEvent(5);
    EXPECT_THAT(Advertisers->Calls, ElementsAre("Track five", "Track ten"));
}

TEST(Privacy, NothingLeavesWithoutServers) {
    std::vector<std::string> asked;
    Visit visit;
    HttpClient::Instead = [&](const HttpRequest& request) {
        if (request.Url != HttpClient::DeviceNetwork) asked.push_back(request.Url);
        return HttpResponse{.Result = HttpResult::Success, .Status = 204};
    };
    visit.Play(60);
    EXPECT_THAT(asked, IsEmpty());
}

}  // namespace
}  // namespace game

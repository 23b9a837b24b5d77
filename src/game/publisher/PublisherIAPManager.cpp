/*
 * Turns each purchase report into an event for the publisher: invalid, bought or restored.
 * SendIAPRoutine waits for the SDK, looks up the product's token and picks the branch.
 * NewIAPTransaction decides by the transaction ids kept in Prefs, and SendPurchase spreads a new
 * purchase over the publisher's own event, the phone bridge and attribution, as the remote
 * settings ask.
 */
#include "game/publisher/PublisherIAPManager.h"

#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/math/Text.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/publisher/EventTokens.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

constexpr std::string_view TransactionsKey = "pellmark_iap_transactions";
constexpr std::string_view Separator = " : ";

std::string Describe(const PurchaseReport& report, const std::string& token, bool isSentToAdvertisers) {
    return JsonObject()
        .Add("product_id", report.ProductId)
        .Add("currency", report.Price.Currency)
        .Add("price", report.Price.Amount.ToDouble())
        .Add("transaction_id", report.TransactionId)
        .Add("send_to_adjust", isSentToAdvertisers)
        .Add("event_token", token)
        .Add("app_token", PublisherRemoteConfig::gameSettings.adjust_id)
        .Text();
}

}  // namespace

// The report is taken by value: the wait may outlast the caller's own.
Task<> PublisherIAPManager::SendIAPRoutine(PurchaseReport report) {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    const std::string token =
        EventTokens::Find(PublisherRemoteConfig::gameSettings.adjust_iap_tokens, report.ProductId);
    // Leaves before the id is remembered, so a valid report with the same id still counts as new
    // later.
    if (!report.IsValid) co_return PublisherSdk::SendEvent("invalid_iap", Describe(report, token, false));
    // A restored report never gets as far as NewIAPTransaction, so its id isn't stored.
    if (!report.IsRestored && NewIAPTransaction(report.TransactionId)) co_return SendPurchase(report, token);
    PublisherSdk::SendEvent("iap_restore", Describe(report, token, false));
}

void PublisherIAPManager::SendPurchase(const PurchaseReport& report, const std::string& token) {
    const PublisherGameInternals& internals = PublisherRemoteConfig::gameInternalSettings;
    const std::string context = Describe(report, token, !PublisherSdk::debug && internals.s2s_adjust_iap_events);
    const std::string placement = report.Placement.empty() ? "" : report.Placement + "_" + report.ProductId;
    PublisherSdk::SendOwnEvent({.Name = "iap", .Context = context, .Placement = placement, .IsBatched = false});
    if (internals.firebase_iaps_events_enabled) _bridge.PurchaseRevenue(report);
    // The own event and the bridge have had their turn by now; an empty token only keeps the
    // purchase from attribution.
    if (token.empty()) return PublisherSdk::SendEvent("error_adjust_token", token);
    if (!internals.s2s_adjust_iap_events) _attribution.Track(token, {}, report.Price, report.TransactionId);
}

bool PublisherIAPManager::NewIAPTransaction(const std::string& transactionId) {
    if (transactionId.empty()) return true;  // it tells nothing
    std::string known = Prefs::GetText(TransactionsKey);
    const std::vector<std::string> ids = Text::Split(known, Separator);
    // Whole ids are compared: with "A1 : B2" stored, "A1" is known, while "A" is new and makes it
    // "A1 : B2 : A".
    if (std::ranges::find(ids, transactionId) != ids.end()) return false;
    if (!known.empty()) known += Separator;
    Prefs::Set(TransactionsKey, known + transactionId);
    Prefs::Save();
    return true;
}

}  // namespace game

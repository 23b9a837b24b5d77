/*
 * Sorts each purchase into invalid, new or restored and reports it to the publisher under a
 * matching event. Only a new one goes on to SendPurchase, which also informs the analytics and the
 * attribution service as the configuration says. What is new is decided by the transaction ids
 * that the preferences keep from start to start.
 */
#include "game/publisher/PellmarkIAPManager.h"

#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/math/Text.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/publisher/EventTokens.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkPlatformManager.h"
#include "game/publisher/PellmarkRemoteConfig.h"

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
        .Add("app_token", PellmarkRemoteConfig::gameSettings.adjust_id)
        .Text();
}

}  // namespace

// The report is a copy, because the routine may wait past the caller's end.
Task<> PellmarkIAPManager::SendIAPRoutine(PurchaseReport report) {
    if (!Pellmark::initialized) co_await Until([] { return Pellmark::initialized; });
    const std::string token = EventTokens::Find(PellmarkRemoteConfig::gameSettings.adjust_iap_tokens, report.ProductId);
    if (!report.IsValid) co_return Pellmark::SendEvent("invalid_iap", Describe(report, token, false));
    // A restored purchase is not looked up, so its id isn't recorded either; a transaction seen
    // before is reported as restored.
    if (!report.IsRestored && NewIAPTransaction(report.TransactionId)) co_return SendPurchase(report, token);
    Pellmark::SendEvent("iap_restore", Describe(report, token, false));
}

void PellmarkIAPManager::SendPurchase(const PurchaseReport& report, const std::string& token) {
    const PellmarkGameInternals& internals = PellmarkRemoteConfig::gameInternalSettings;
    const std::string context = Describe(report, token, !Pellmark::debug && internals.s2s_adjust_iap_events);
    // Placement "shop" and product "gems" give "shop_gems"; without a placement it stays empty.
    const std::string placement = report.Placement.empty() ? "" : report.Placement + "_" + report.ProductId;
    Pellmark::SendOwnEvent({.Name = "iap", .Context = context, .Placement = placement, .IsBatched = false});
    if (internals.firebase_iaps_events_enabled) _bridge.PurchaseRevenue(report);
    if (token.empty()) return Pellmark::SendEvent("error_adjust_token", token);
    // When s2s_adjust_iap_events is on, the phone tracks nothing itself; send_to_adjust in the
    // event above is then true, except in debug.
    if (!internals.s2s_adjust_iap_events) _attribution.Track(token, {}, report.Price, report.TransactionId);
}

// Also records the id, so a second call with the same one returns false. The ids "A" and "B" are
// kept as "A : B".
bool PellmarkIAPManager::NewIAPTransaction(const std::string& transactionId) {
    if (transactionId.empty()) return true;  // it tells nothing
    std::string known = Prefs::GetText(TransactionsKey);
    const std::vector<std::string> ids = Text::Split(known, Separator);
    if (std::ranges::find(ids, transactionId) != ids.end()) return false;
    if (!known.empty()) known += Separator;
    Prefs::Set(TransactionsKey, known + transactionId);
    Prefs::Save();
    return true;
}

}  // namespace game

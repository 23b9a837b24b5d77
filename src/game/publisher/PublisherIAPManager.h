#pragma once

#include "engine/phone/IAttribution.h"

namespace game {

/// Reports what was bought with real money: each transaction as a purchase once, and later as a restored one.
class PublisherIAPManager final : public Object, public IPurchaseAnalytics {
public:
    PublisherIAPManager(IAttribution& attribution, IPhoneBridge& bridge) : _attribution(attribution), _bridge(bridge) {}
    void ReportPurchase(const PurchaseReport& report) override { SendIAPRoutine(report).Forget(); }

private:
    Task<> SendIAPRoutine(PurchaseReport report);
    void SendPurchase(const PurchaseReport& report, const std::string& token);
    /// Remembers it.
    static bool NewIAPTransaction(const std::string& transactionId);

    IAttribution& _attribution;
    IPhoneBridge& _bridge;
};

}  // namespace game

#pragma once

#include "game/economy/currency/ICurrencyAnalyticsReporter.h"
#include "game/economy/resources/ResourceData.h"

namespace game {

/// What the services of all currencies are made with.
struct CurrencyDependencies : Dependencies {
    ISOLoader& Loader;
    IResourcesService& Resources;
    IMessagingService& Messages;
    Optional<ICurrencyAnalyticsReporter> Analytics;
};

/// A resource that is money. The store keeps the count; here are the rules of money: amounts below 1 are ignored,
/// analytics hear of income and spending, and each change is told in a message of its own.
class Currency final : public Object {
public:
    using Announce = Delegate<void(IMessagingService& messages, int newValue)>;

    Currency(const CurrencyDependencies& services, Ptr<ResourceData> data, Announce announce,
             CurrencyAnalyticsType analyticsType = CurrencyAnalyticsType::None);

    const Ptr<ResourceData>& Data() const { return _data; }
    const Ptr<Sprite>& Icon() const { return _data->Icon; }
    int Count() const;
    bool IsEnough(int amount) const;
    void Add(int value, float updateDelay, std::string_view place = {});
    void AddSilent(int value, std::string_view place = {});
    void Spend(int value, std::string_view place = {});

private:
    void HandleResourceUpdated(const ResourceValueUpdatedMessage& message);
    void ReportIncome(int amount, std::string_view place);

    CurrencyDependencies _services;
    Ptr<ResourceData> _data;
    Announce _announce;
    CurrencyAnalyticsType _analyticsType;
};

}  // namespace game

/*
 * Adds the rules of money on top of the resource store: check the amount, change the store, then
 * report to analytics. The announcement takes another path: it answers the store's update message,
 * so it also covers updates that did not start in this class.
 */
#include "game/economy/currency/Currency.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/messaging/IMessagingService.h"

namespace game {

Currency::Currency(const CurrencyDependencies& services, Ptr<ResourceData> data, Announce announce,
                   CurrencyAnalyticsType analyticsType)
    : _services(services), _data(std::move(data)), _announce(std::move(announce)), _analyticsType(analyticsType) {
    // Fails while the services start; a null would otherwise be dereferenced later, by Icon or by
    // the first update message.
    if (!_data) throw std::invalid_argument("A currency's configuration names no resource");
    _services.Messages.Subscribe<ResourceValueUpdatedMessage>(Bind<&Currency::HandleResourceUpdated>(this),
                                                              SubscriptionType::Permanent);
}

int Currency::Count() const { return _services.Resources.GetResourceCount(_data); }
bool Currency::IsEnough(int amount) const { return _services.Resources.IsResourcesEnough(_data, amount); }

void Currency::Add(int value, float updateDelay, std::string_view place) {
    if (value <= 0) return;
    if (updateDelay > 0) {
        _services.Resources.AddResourceDelayed(_data, value, updateDelay);
    } else {
        _services.Resources.AddResource(_data, value);
    }
    ReportIncome(value, place);
}
void Currency::AddSilent(int value, std::string_view place) {
    if (value <= 0) return;
    _services.Resources.AddResourceSilent(_data, value);
    ReportIncome(value, place);
}
void Currency::Spend(int value, std::string_view place) {
    if (value <= 0) return;
    // The balance isn't compared here; IsEnough is a separate question for the caller.
    _services.Resources.RemoveResource(_data, value);
    if (_services.Analytics && _analyticsType != CurrencyAnalyticsType::None) {
        // Count is read after the removal, so the report carries what the store holds by then.
        _services.Analytics->ReportOutcome(_analyticsType, value, Count(), place);
    }
}
void Currency::ReportIncome(int amount, std::string_view place) {
    // Analytics are optional, and the type None keeps a currency out of them altogether.
    if (_services.Analytics && _analyticsType != CurrencyAnalyticsType::None) {
        _services.Analytics->ReportIncome(_analyticsType, amount, Count(), place);
    }
}

void Currency::HandleResourceUpdated(const ResourceValueUpdatedMessage& message) {
    // This message type serves all resources, so those of other ids are passed over.
    if (message.ResourceId == _data->ID) _announce(_services.Messages, message.NewValue);
}

}  // namespace game

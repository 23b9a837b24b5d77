#pragma once

#include "engine/phone/IAdverts.h"
#include "engine/phone/IStore.h"

namespace engine {

struct AttributionConfig {
    std::string AppToken;
    std::string DeviceId;  // what the publisher calls this install
    bool IsTest = false;
    bool WantsCosts = false;  // of the advert that brought a player
    bool SendsInBackground = false;
};

/// Where a player came from.
struct Attribution {
    std::string Network;
    std::string Campaign;
    std::string AdGroup;
    std::string Creative;
    std::string TrackerToken;
    std::string TrackerName;
    std::string ClickLabel;
    std::string CostType;
    std::optional<double> CostAmount;
    std::string CostCurrency;
    std::string InstallReferrer;  // of the social network, as JSON
};

using TrackedParameters = std::vector<std::pair<std::string, std::string>>;

/// Tells advertisers which advert brought a player, and what he did then.
class IAttribution {
public:
    virtual ~IAttribution() = default;
    /// Goes along with everything that is tracked later.
    virtual void SetParameter(const std::string& name, const std::string& value) = 0;
    virtual void Start(const AttributionConfig& config) = 0;
    /// Empty when there is none.
    virtual void AskId(Delegate<void(const std::string&)> answer) = 0;
    virtual void AskAttribution(Delegate<void(const std::optional<Attribution>&)> answer) = 0;
    virtual void Track(const std::string& token, const TrackedParameters& parameters,
                       const std::optional<StorePrice>& revenue, const std::string& transactionId) = 0;
    /// Impressions: how many adverts of this kind she has watched; 0 where nobody counts.
    virtual void TrackAdRevenue(const AdEvent& paid, int impressions) = 0;
};

}  // namespace engine

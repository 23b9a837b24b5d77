#pragma once

#include "game/shop/IAPProductSO.h"
#include "game/shop/OfferType.h"
#include "game/ui/toolkit/informer/UIInformerMessageType.h"

// Which offers come, and when: a block for each module. The publisher may replace each block by another one.

namespace game {

struct OfferInfo {
    ::game::OfferType OfferType = ::game::OfferType::NoAds;
    REFLECT(OfferInfo, OfferType)
};

struct OfferSettings {
    bool IsActive = true;
    std::vector<OfferInfo> PropositionInfo;
    REFLECT(OfferSettings, IsActive, PropositionInfo)

    bool HasOffers() const { return IsActive && !PropositionInfo.empty(); }
};

/// Offers that come by themselves, from a certain quest on.
struct BaseSelfActivateableOffers : OfferSettings {
    int StartTask = 10;
    bool ShowOnStartTask = false;
    float OffersCooldown = 60;  // seconds since the last one of any kind
    REFLECT_DERIVED(BaseSelfActivateableOffers, OfferSettings, StartTask, ShowOnStartTask, OffersCooldown)
};
struct TasksOffersSettings : BaseSelfActivateableOffers {
    int TasksCooldown = 8;  // quests; 0: never
    REFLECT_DERIVED(TasksOffersSettings, BaseSelfActivateableOffers, TasksCooldown)
};
struct TimerOffersSettings : BaseSelfActivateableOffers {
    float OfferTimer = 600;
    REFLECT_DERIVED(TimerOffersSettings, BaseSelfActivateableOffers, OfferTimer)
};
struct LoginOffersSettings : OfferSettings {
    int StartTask = 10;
    int ShowOffersCount = 999;
    std::vector<OfferInfo> GuaranteedPropositionInfo;  // at each start, all of them
    REFLECT_DERIVED(LoginOffersSettings, OfferSettings, StartTask, ShowOffersCount, GuaranteedPropositionInfo)
};

struct ResourceOfferSettings : OfferSettings {
    int DelayBetweenOffersByData = 0;  // seconds until the same resource is offered again
    REFLECT_DERIVED(ResourceOfferSettings, OfferSettings, DelayBetweenOffersByData)
};
struct ResourceOfferEntry {
    ::game::OfferType OfferType = ::game::OfferType::NoAds;
    int ResourceId = 0;
    int ResourceCount = 0;
    REFLECT(ResourceOfferEntry, OfferType, ResourceId, ResourceCount)
};
struct ResourceOfferTableSettings {
    bool IsActive = true;
    std::vector<ResourceOfferEntry> Entries;
    REFLECT(ResourceOfferTableSettings, IsActive, Entries)

    /// The smallest that is enough, else the largest. None for a resource that isn't sold.
    const ResourceOfferEntry* Find(int resourceId, int count) const;
};

struct OfferAppearData {
    ::game::OfferType OfferType = ::game::OfferType::NoAds;
    std::string RequiredTaskId;
    REFLECT(OfferAppearData, AS(OfferType, "_offerType"), AS(RequiredTaskId, "_requiredTaskId"))
};
/// From which quest on each kind may be offered.
struct OffersDatabase {
    std::string GlobalRequiredTaskId;
    std::vector<OfferAppearData> AppearsData;
    REFLECT(OffersDatabase, AS(GlobalRequiredTaskId, "_globalRequiredTaskId"), AS(AppearsData, "_appearsData"))

    bool IsValid(OfferType offer, const ITaskProvider& tasks) const;
};

struct TaskOfferEntry {
    std::string TaskId;
    int Count = 1;
    std::vector<OfferType> OfferTypes;
    REFLECT(TaskOfferEntry, TaskId, Count, OfferTypes)
};
struct TaskOfferEntryList {
    std::vector<TaskOfferEntry> Items;
    REFLECT(TaskOfferEntryList, Items)
};

struct UIInformerOfferEntry {
    UIInformerMessageType MessageType = UIInformerMessageType::NoResources;
    OfferInfo Offer;
    REFLECT(UIInformerOfferEntry, MessageType, Offer)
};
struct UIInformerOfferEntryList {
    std::vector<UIInformerOfferEntry> Items;
    REFLECT(UIInformerOfferEntryList, Items)
};

struct OfferServiceSettings {
    TasksOffersSettings TasksOffers;
    TimerOffersSettings TimerOffers;
    OfferSettings GemOffers;
    ResourceOfferSettings ResourceOffer;
    LoginOffersSettings LoginOffers;
    OfferSettings TDRaidEnterOffers;
    OfferSettings EnergyOffer;
    ResourceOfferTableSettings ResourceOfferTable;
    OffersDatabase Database;
    TaskOfferEntryList TaskCompletionEntries;
    UIInformerOfferEntryList UIInformerMap;
    REFLECT(OfferServiceSettings, TasksOffers, TimerOffers, GemOffers, ResourceOffer, LoginOffers, TDRaidEnterOffers,
            EnergyOffer, ResourceOfferTable, Database, TaskCompletionEntries, UIInformerMap)
};

class OfferServiceConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/OfferServiceConfig";
    struct GemPack {
        OfferType Offer = OfferType::GemPack1;
        Ptr<IAPProductSO> Product;
        REFLECT(GemPack, Offer, Product)
    };
    OfferServiceSettings Settings;
    std::vector<GemPack> GemPacks;
    REFLECT(OfferServiceConfig, Settings, GemPacks)
};

/// What counts in this run: our own blocks, but for those that the publisher has replaced. Read at the first use, which
/// must come after the publisher's configuration.
class OfferRemoteConfig final : public Object {
public:
    explicit OfferRemoteConfig(ISOLoader& loader) : _loader(loader) {}
    const OfferServiceSettings& Settings() const;
    const std::vector<OfferServiceConfig::GemPack>& GemPacks() const;

private:
    const OfferServiceConfig& Local() const;

    ISOLoader& _loader;
    mutable Ptr<OfferServiceConfig> _local;
    mutable std::optional<OfferServiceSettings> _settings;
};

}  // namespace game

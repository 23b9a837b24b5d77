/*
 * Binds the shop's contracts to providers that turn texts of the configuration into rows when they
 * are asked. Purchases come from text fields of RemoteGameConfig, offers from sections that can be
 * switched off, and both go through Read(), which hands the text to PublisherRemoteUtility with a
 * logger of its own. Soft offers have a separate class because their contract also asks for
 * propositions.
 */
#include "game/publisher/ShopRemoteProviderInstaller.h"

#include "game/publisher/PublisherLogger.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherTuning.h"
#include "game/shop/ShopOffersRemoteData.h"

namespace game {

namespace {

// Read() fills one reflected type, so the rows need this wrapper around them; the providers take
// Items out again at once.
template <class Row>
struct ShopTable {
    std::vector<Row> Items;
    REFLECT(ShopTable, Items)
};

template <class Table>
Table Read(const std::string& text, std::string_view name) {
    // The name goes only into the log's prefix, such as "[GemPurchases] ", and has no part in
    // finding the text.
    return PublisherRemoteUtility::GetRemote<Table>(text, CustomLogger("[" + std::string(name) + "] "));
}

/// "GemPurchases" of GemPurchasesRemoteCell.
template <class Row>
std::string_view FamilyOf() {
    const std::string_view name = Row::Describe().Name;
    // For a type without "RemoteCell" in its name, find() gives npos and the whole name is kept.
    return name.substr(0, name.find("RemoteCell"));
}

template <class Row, std::string RemoteGameConfig::* Text>
class PurchasesProvider final : public Object, public IRemoteProvider<Row> {
public:
    std::vector<Row> GetRemoteData() const override {
        // The text is read from remoteConfig itself, not from Current(). Items belongs to a
        // temporary, so the rows are moved out, not copied.
        return Read<ShopTable<Row>>(PublisherTuning::remoteConfig.*Text, FamilyOf<Row>()).Items;
    }
};

template <class Row, std::string RemoteGameConfig::* Text>
void BindPurchases(Container& container) {
    container.Bind<IRemoteProvider<Row>>().template To<PurchasesProvider<Row, Text>>().Single();
}

template <class Table>
Table ReadOffers(const ShopOffersRemoteSection& section, std::string_view name) {
    // A section that is switched off gives a default table, and its Data isn't read at all, so it
    // causes no messages about unreadable text either.
    return section.IsEnabled ? Read<Table>(section.Data, name) : Table();
}

template <class Contract, ShopOffersRemoteSection ShopOffersRemoteContainer::* Section, const char* Name>
class OffersProvider final : public Object, public Contract {
public:
    std::vector<ShopOfferRemoteCell> GetRemoteData() const override {
        return ReadOffers<ShopTable<ShopOfferRemoteCell>>(PublisherTuning::remoteConfig.ShopOffers.*Section, Name)
            .Items;
    }
};

template <class Contract, ShopOffersRemoteSection ShopOffersRemoteContainer::* Section, const char* Name>
void BindOffers(Container& container) {
    container.Bind<Contract>().template To<OffersProvider<Contract, Section, Name>>().Single();
}

class SoftOffersProvider final : public Object, public ISoftOffersRemoteProvider {
public:
    SoftShopOffersRemoteData GetRemoteData() const override {
        return ReadOffers<SoftShopOffersRemoteData>(PublisherTuning::remoteConfig.ShopOffers.SoftOffers, "SoftOffers");
    }
    std::optional<SoftPropositionRemoteData> GetPropositions() const override {
        const auto packs = Read<SoftPropositionRemoteData>(PublisherTuning::remoteConfig.Current().SoftShopPropositions,
                                                           "SoftPropositions");
        // An inactive table is returned even when it is empty, so the caller can tell "switched
        // off" from "nothing there": IsActive false without rows comes back as it is, IsActive
        // true without rows becomes nullopt.
        if (packs.IsActive && packs.SoftPropositions.empty())
            return std::nullopt;  // nothing was said, or nothing readable
        return packs;
    }
};

// Named arrays, because a pointer to a string literal can't be a template argument.
constexpr char FuelOffers[] = "FuelOffers";
constexpr char GachaCoinsOffers[] = "GachaCoinsOffers";
constexpr char GachaShardsOffers[] = "GachaShardsOffers";

}  // namespace

void ShopRemoteProviderInstaller::Install(Container& container) {
    // The row type and the text field must be paired with care: the fields are all std::string, so
    // a wrong pair compiles and reads another family's text. The same holds for the sections of
    // the offers below.
    BindPurchases<GemPurchasesRemoteCell, &RemoteGameConfig::RemoteGemPurchases>(container);
    BindPurchases<NoAdsPurchasesRemoteCell, &RemoteGameConfig::RemoteNoAdsPurchases>(container);
    BindPurchases<TowerDefensePurchasesRemoteCell, &RemoteGameConfig::RemoteTowerDefensePurchases>(container);
    BindPurchases<InventoryItemPurchasesRemoteCell, &RemoteGameConfig::RemoteInventoryItemPurchases>(container);
    BindPurchases<ResourcePurchasesRemoteCell, &RemoteGameConfig::RemoteResourcePurchases>(container);
    BindPurchases<TimedResourcePurchasesRemoteCell, &RemoteGameConfig::RemoteTimedResourcePurchases>(container);
    BindPurchases<FuelMaxPurchasesRemoteCell, &RemoteGameConfig::RemoteFuelMaxPurchases>(container);

    using Offers = ShopOffersRemoteContainer;
    BindOffers<IFuelOffersRemoteProvider, &Offers::FuelOffers, FuelOffers>(container);
    BindOffers<IGachaCoinsOffersRemoteProvider, &Offers::GachaCoinsOffers, GachaCoinsOffers>(container);
    BindOffers<IGachaShardsOffersRemoteProvider, &Offers::GachaShardsOffers, GachaShardsOffers>(container);
    container.Bind<ISoftOffersRemoteProvider>().To<SoftOffersProvider>().Single();
}

}  // namespace game

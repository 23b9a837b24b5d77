#pragma once

#include "game/shop/IRWButtonsSaveService.h"
#include "game/shop/RemotePurchases.h"

// What the shop sells for gems, as the publisher tunes it. Without a table the shop keeps its own.

namespace game {

struct ShopOfferRemoteCell {
    std::string Id;
    int Amount = 0;
    std::string PackName;
    int Cost = 0;  // gems
    REFLECT(ShopOfferRemoteCell, Id, Amount, PackName, Cost)
};

class IFuelOffersRemoteProvider : public IRemoteProvider<ShopOfferRemoteCell> {};
class IGachaCoinsOffersRemoteProvider : public IRemoteProvider<ShopOfferRemoteCell> {};
class IGachaShardsOffersRemoteProvider : public IRemoteProvider<ShopOfferRemoteCell> {};

/// How often a pack of coins can be had for nothing, and how often for a video ("Rw").
struct SoftRvSettings {
    bool FreeIsActive = false;
    int FreeMaxStacks = 0;
    bool FreeCanRestore = false;
    bool FreeRestoreEveryDay = false;
    float FreeResetHoursPerCharge = 6;
    bool RwIsActive = false;
    int RwMaxStacks = 0;
    bool RwCanRestore = false;
    bool RwRestoreEveryDay = false;
    float RwResetHoursPerCharge = 6;
    bool HasAnyActivePool() const { return FreeIsActive || RwIsActive; }
    REFLECT(SoftRvSettings, FreeIsActive, FreeMaxStacks, FreeCanRestore, FreeRestoreEveryDay, FreeResetHoursPerCharge,
            RwIsActive, RwMaxStacks, RwCanRestore, RwRestoreEveryDay, RwResetHoursPerCharge)
};
struct SoftShopOffersRemoteData {
    std::vector<ShopOfferRemoteCell> Items;
    SoftRvSettings RvButtonSettings;
    REFLECT(SoftShopOffersRemoteData, Items, RvButtonSettings)
};

/// A pack of coins, and all of them: another list in place of the shop's own.
struct SoftPropositionData {
    std::string Name = "Small Pack";
    int Cost = 100;  // gems
    int SoftToAdd = 300;
    RwRemoteSettings RwSettings;
    REFLECT(SoftPropositionData, Name, Cost, SoftToAdd, RwSettings)
};
struct SoftPropositionRemoteData {
    bool IsActive = true;
    std::string RvPlacement = "Soft Proposition RV";
    std::vector<SoftPropositionData> SoftPropositions;
    REFLECT(SoftPropositionRemoteData, IsActive, RvPlacement, SoftPropositions)
};

class ISoftOffersRemoteProvider {
public:
    virtual ~ISoftOffersRemoteProvider() = default;
    virtual SoftShopOffersRemoteData GetRemoteData() const = 0;
    /// None: the shop keeps its own.
    virtual std::optional<SoftPropositionRemoteData> GetPropositions() const = 0;
};

}  // namespace game

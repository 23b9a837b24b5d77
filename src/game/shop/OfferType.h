/*
 * Gives each offer a fixed number and makes the names known to reflection. Since the numbers are
 * stored outside the program, an entry may be moved in the list but not renumbered, and a number
 * once used shouldn't go to another offer. The gaps are harmless, but code must not count through
 * the values as if they were continuous.
 */
#pragma once

namespace game {

/// Everything that a window can offer. Saves and remote tables know them by their numbers.
enum class OfferType {
    // Zero, so an OfferType that is value-initialized means this offer and not "none".
    NoAds = 0,
    Toolx2 = 2,
    Weaponx2 = 3,
    // Pack n has the number n + 3: GemPack1 is 4 and GemPack6 is 9.
    GemPack1 = 4,
    GemPack2 = 5,
    GemPack3 = 6,
    GemPack4 = 7,
    GemPack5 = 8,
    GemPack6 = 9,
    ResourceOffer = 20,
    GachaCurrencyPack = 31,
    LegendaryTemporaryGachaOffer = 41,
    BioCoreX2 = 50,
    BioCoreStartValue = 51,
    WeaponEpicPistol1 = 61,
    WeaponRareShotgun1 = 62,
    ResourceOfferTransport = 71,
    ResourceOfferTurret = 72,
    StarterPackResources = 81,
    SpecialPack = 82,
    FuelFullTank = 91,
    SoftResourceOffer1 = 100,
    SoftResourceOffer2 = 101,
    SoftResourceOffer3 = 102,
    SoftResourceOffer4 = 103,
    SoftResourceOffer5 = 104,
    SoftResourceOffer6 = 105,
    GachaOrbOffer1 = 110,
    GachaOrbOffer2 = 111,
    GachaOrbOffer3 = 112,
    // Three for each kind without a gap: default from 120, advanced from 123, premium from 126.
    GachaShardDefaultOffer1 = 120,
    GachaShardDefaultOffer2 = 121,
    GachaShardDefaultOffer3 = 122,
    GachaShardAdvancedOffer1 = 123,
    GachaShardAdvancedOffer2 = 124,
    GachaShardAdvancedOffer3 = 125,
    GachaShardPremiumOffer1 = 126,
    GachaShardPremiumOffer2 = 127,
    GachaShardPremiumOffer3 = 128
};
// Lists the names a second time, so a new offer has to be added here as well as above.
REFLECT_ENUM(OfferType, NoAds, Toolx2, Weaponx2, GemPack1, GemPack2, GemPack3, GemPack4, GemPack5, GemPack6,
             ResourceOffer, GachaCurrencyPack, LegendaryTemporaryGachaOffer, BioCoreX2, BioCoreStartValue,
             WeaponEpicPistol1, WeaponRareShotgun1, ResourceOfferTransport, ResourceOfferTurret, StarterPackResources,
             SpecialPack, FuelFullTank, SoftResourceOffer1, SoftResourceOffer2, SoftResourceOffer3, SoftResourceOffer4,
             SoftResourceOffer5, SoftResourceOffer6, GachaOrbOffer1, GachaOrbOffer2, GachaOrbOffer3,
             GachaShardDefaultOffer1, GachaShardDefaultOffer2, GachaShardDefaultOffer3, GachaShardAdvancedOffer1,
             GachaShardAdvancedOffer2, GachaShardAdvancedOffer3, GachaShardPremiumOffer1, GachaShardPremiumOffer2,
             GachaShardPremiumOffer3)

}  // namespace game

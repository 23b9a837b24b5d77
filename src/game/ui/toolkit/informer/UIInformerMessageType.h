/*
 * Gives each kind of informer message a fixed number and makes the names known to reflection.
 */
#pragma once

namespace game {

/// Why something can't be done now, told in a short message.
enum class UIInformerMessageType {
    NoResources = 0,
    NoCard = 1,
    NoEnergy = 2,
    NoAds = 3,
    IncreaseTransportLevel = 4,
    // 5 belongs to no name. As the numbers are written out, a name added or taken away doesn't
    // move the others.
    NoGems = 6,
    SquadDead = 7,
    SquadEmpty = 8,
    NeedMorePower = 9,
    OneMoreToAutoLoot = 10,
    ConvertResource = 11,
    PickupResource = 12,
    CompletePreviousPlanet = 13,
    NoUnitsAvailable = 14,
    CompletePreviousRaid = 15,
    InventionCraftable = 16,
    NeedShipLevel = 17,
    NotSaved = 18
};
// Lists the names a second time: a new one must be added here too.
REFLECT_ENUM(UIInformerMessageType, NoResources, NoCard, NoEnergy, NoAds, IncreaseTransportLevel, NoGems, SquadDead,
             SquadEmpty, NeedMorePower, OneMoreToAutoLoot, ConvertResource, PickupResource, CompletePreviousPlanet,
             NoUnitsAvailable, CompletePreviousRaid, InventionCraftable, NeedShipLevel, NotSaved);

}  // namespace game

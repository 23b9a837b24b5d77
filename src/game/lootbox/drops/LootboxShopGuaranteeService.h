#pragma once

#include "game/lootbox/LootboxDrop.h"
#include "game/lootbox/drops/LootboxShopGuaranteeConfig.h"

namespace game {

class ILootboxShopGuaranteeRemoteProvider;
class LootboxDropService;
class LootboxSaveHandler;

/// Keeps what the shop promises: "Rare within 15". Whoever sells a chest asks for its drop, opens that, and registers
/// what came out.
class LootboxShopGuaranteeService final : public Object {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        LootboxSaveHandler& Saves;
        LootboxDropService& Drops;
        ILootboxShopGuaranteeRemoteProvider& RemoteTables;
        ISaveService& SaveService;
    };
    explicit LootboxShopGuaranteeService(const Services& services) : _services(services) {}

    // A chest that there isn't has no drop and costs nothing: the log tells it.

    /// Of the next chest.
    std::string ResolveDropID(std::string_view shopDropID);
    void RegisterRoll(std::string_view shopDropID, const LootboxDrop& drop);
    /// How many chests there are until the promise is due, this one included. -1 for one that wasn't made.
    int GetRemainingRolls(std::string_view predicateID);
    int GetGemsPrice(std::string_view shopDropID);
    /// For the chances.
    std::string GetDefaultDropID(std::string_view shopDropID);

private:
    /// Read at the first use.
    const LootboxShopGuaranteeData& Tables();
    bool IsSound(const LootboxShopGuaranteeData& tables) const;
    const LootboxShopDropData* Find(std::string_view shopDropID);
    const LootboxShopGuaranteePredicateData* FindPredicate(std::string_view predicateID);

    Services _services;
    std::optional<LootboxShopGuaranteeData> _tables;
};

}  // namespace game

#pragma once

#include "game/gacha/GachaBannerContext.h"
#include "game/gacha/GachaDropResult.h"
#include "game/gacha/chances/GachaTables.h"

namespace game {

class ChancesService;
class GachaSaveHandler;
class IGachaUnitUnlockProvider;
class SquadGachaInfoHandler;

/// Decides what calls bring, and gives it. What is shown of it comes afterwards and changes nothing.
class GachaResultHelper final : public Object {
public:
    struct Services : Dependencies {
        SquadService& Squad;
        ChancesService& Chances;
        ISaveService& Saves;
        GachaSaveHandler& Calls;
        SquadGachaInfoHandler& Info;
        IResourcesService& Resources;
        IGachaUnitUnlockProvider& Unlocks;
        ISOLoader& Loader;
    };
    explicit GachaResultHelper(const Services& services) : _services(services) {}

    /// One call is counted, but nothing is given yet. What its offer promises comes first, then what is laid down for
    /// this very call, then chance.
    GachaDropResult GetResult(const BoxData& box, const GachaBannerContext& context = {}, bool countAsSession = true);
    int GetCardCount(SquadUnitRarity rarity) const;

    /// Coins and the main cards of each, written at the end of the frame.
    void SaveResults(const std::vector<GachaDropResult>& results);
    void AddBonus(const GachaDropResult& result);
    void AddCards(const CardDropSquad& cards);

private:
    CardDropSquad GetMainCard(const BoxData& box, bool countAsSession);
    CardDropSquad Roll(const BoxData& box) const;
    std::optional<CardDropSquad> TryGetPredictedDrop(const std::string& boxId, int dropNumber);
    const std::vector<PredictedBoxDropById>& PredictedDrops();
    int GetCoinsCount(SquadUnitRarity rarity) const;

    Services _services;
    std::optional<std::vector<PredictedBoxDropById>> _predictedDrops;  // read at the first call
};

}  // namespace game

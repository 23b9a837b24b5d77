#pragma once

#include "game/entities/squad/SquadTypes.h"
#include "game/gacha/ApeRescueCageInfo.h"

// Who answers to a call: weights, first answers and patience. The publisher may replace each table by a JSON text.

namespace game {

struct DefaultWeightByRarity {
    SquadUnitRarity RarityType = SquadUnitRarity::Common;
    float Weight = 0;
    REFLECT(DefaultWeightByRarity, RarityType, Weight)
};
struct DefaultWeightByRewardId {
    std::string UnitId;
    float Weight = 0;
    REFLECT(DefaultWeightByRewardId, UnitId, Weight)
};

/// First a rarity is drawn, then somebody of it: who isn't listed weighs 1.
struct BoxConfig {
    std::string BoxId;
    std::vector<::game::DefaultWeightByRarity> DefaultWeightByRarity;
    std::vector<::game::DefaultWeightByRewardId> DefaultWeightByRewardId;
    REFLECT(BoxConfig, BoxId, DefaultWeightByRarity, DefaultWeightByRewardId)
};
struct ChancesConfig {
    bool Enabled = false;
    std::vector<BoxConfig> BoxConfigs;
    REFLECT(ChancesConfig, Enabled, BoxConfigs)
};

/// The longer nobody of a rarity came, the likelier she gets: up to MaxPityBoost, and much more once as many calls as
/// the threshold were in vain. A threshold of 0 leaves the rarity alone.
struct PitiModifierConfig {
    float MaxPityBoost = 2;
    float PityTriggeredMultiplier = 5;
    int GreatTreshHold = 10;
    int RareTreshHold = 30;
    int EpicTreshHold = 50;
    int LegendaryTreshHold = 100;
    REFLECT(PitiModifierConfig, MaxPityBoost, PityTriggeredMultiplier, GreatTreshHold, RareTreshHold, EpicTreshHold,
            LegendaryTreshHold)
};

/// Who answers to a certain call out of a box, whatever the chances say.
struct RemoteCardDropInfo {
    int DropNumber = 0;  // calls that were made before it
    std::string UnitId;
    int CardCount = 0;
    REFLECT(RemoteCardDropInfo, DropNumber, UnitId, CardCount)
};
struct PredictedBoxDropById {
    std::string BoxId;
    std::vector<RemoteCardDropInfo> CardDropInfoByOpenNumber;
    REFLECT(PredictedBoxDropById, BoxId, CardDropInfoByOpenNumber)
};
struct PredictedBoxDropData {
    std::vector<PredictedBoxDropById> BoxesById;
    REFLECT(PredictedBoxDropData, BoxesById)
};

/// Who waits in the first cage of each place.
struct FirstCages {
    std::vector<ApeRescueCageInfo> CagesInfo;
    REFLECT(FirstCages, CagesInfo)
};

/// What counts while the publisher says nothing.
class GachaConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/GachaConfig";
    std::vector<BoxConfig> Chances;
    std::vector<PredictedBoxDropById> PredictedDrops;
    std::vector<ApeRescueCageInfo> FirstCages;
    REFLECT(GachaConfig, Chances, PredictedDrops, FirstCages)
};

}  // namespace game

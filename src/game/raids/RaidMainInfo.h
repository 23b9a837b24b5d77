#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

class SceneData;

/// Not the kinds of the raid map, which count differently.
enum class RaidType { TowerDefense = 0, LootRaid = 1, OtherSceneType = 2 };

/// A raid as designers give it.
class RaidMainInfo : public Asset {
public:
    ~RaidMainInfo() override;

    Ptr<LocalizationTextSetter> RaidName;
    std::string RaidId;              // stands in saves
    std::string RaidChunksDataPath;  // key of its grounds, which are loaded with its scene
    Ptr<::game::SceneData> SceneData;
    int PowerToOpen = 0;
    ResourceCapacity EnterCost;
    int TransportLevelRequired = 0;
    std::vector<ResourceCapacity> Resources;  // what it gives
    std::vector<ResourceCapacity> Money;      // the same, but it takes no place in the trunk

    /// Both of these.
    std::vector<ResourceCapacity> Gains() const;

    virtual ::game::RaidType RaidType() const { return RaidType::OtherSceneType; }
    DECLARE_REFLECTION(RaidMainInfo)
};

}  // namespace game

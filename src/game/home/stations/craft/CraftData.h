#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/economy/timers/TimeDuration.h"

namespace game {

/// What one unit costs, and what comes of it. An order of n units yields n, whatever the amount of ResourceOut says.
struct CraftSwapRequest {
    ResourceCapacity ResourceIn;
    ResourceCapacity ResourceOut;
    REFLECT(CraftSwapRequest, ResourceIn, ResourceOut)
};

struct CraftCondition {
    ::game::CraftSwapRequest CraftSwapRequest;
    TimeDuration Timer;       // of one unit
    int MaxCountToCraft = 1;  // where no total duration limits an order
    REFLECT(CraftCondition, CraftSwapRequest, Timer, MaxCountToCraft)
};

/// What a crafting station makes.
class CraftData final : public Asset {
public:
    std::string ID;  // names its order in the save, its timer and its events
    Ptr<LocalizationTextSetter> HeaderLocalization;
    ::game::CraftCondition CraftCondition;
    std::string InteractiveNotificationId;

    int MaxCraftCount() const { return CraftCondition.MaxCountToCraft; }
    const ::game::CraftSwapRequest& CraftSwapRequest() const { return CraftCondition.CraftSwapRequest; }
    TimeSpan Duration() const { return CraftCondition.Timer; }

    DECLARE_REFLECTION(CraftData)
};

/// All recipes of the game.
class CraftRecipeConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/CraftRecipeConfig";
    std::vector<Ptr<CraftData>> Crafts;
    REFLECT(CraftRecipeConfig, Crafts)
};

/// The order of a station is timed under this name.
struct CraftTimerId {
    static std::string For(std::string_view craftId) { return "CRAFT_TIMER_" + std::string(craftId); }
};

}  // namespace game

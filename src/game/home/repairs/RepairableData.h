#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/economy/timers/TimeDuration.h"

namespace game {

/// Something broken that the player restores: what it costs, how long it takes, and what stands there afterwards.
class RepairableData : public Asset {
public:
    RepairableData();

    /// Names it in the save, and also its timer, its reminder and its advert.
    std::string ID;
    Ptr<LocalizationTextSetter> HeaderText;
    Ptr<LocalizationTextSetter> ButtonText;
    Ptr<LocalizationTextSetter> CompleteButtonText;
    Ptr<Sprite> Icon;
    Ptr<SceneObject> BaseRepaired;  // a RepairedObject, which takes the place of the broken one
    std::vector<ResourceCapacity> Resources;
    bool IsTimeNeed = false;  // once all is paid, a timer runs
    TimeDuration TimeToRepair;
    /// The panel offers to finish the timer for StaticGemPrice or for one video, instead of a skip.
    bool IsStaticRvAndGem = false;
    int StaticGemPrice = 0;

    virtual TimeSpan Duration() const { return TimeToRepair; }

    DECLARE_REFLECTION(RepairableData)
};

}  // namespace game

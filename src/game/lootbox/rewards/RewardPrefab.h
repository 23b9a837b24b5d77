#pragma once

#include "game/lootbox/rewards/IRewardData.h"

// Widgets that show one reward before it is given. IRewardPrefabCreatorService copies the templates that a screen
// names: UI/Toolkit/GemReward and ResourceReward, or its own.

namespace game {

class BaseUIRewardPrefab : public Component {
public:
    virtual bool IsFor(const IRewardData& reward) const = 0;
    /// Only for one that it is for. False, with an error in the log, if it can't be shown.
    virtual bool Initialize(const IRewardData& reward) = 0;

protected:
    void SetCount(int count);

private:
    Ref<Label> _count;
    DECLARE_REFLECTION(BaseUIRewardPrefab)
};

}  // namespace game

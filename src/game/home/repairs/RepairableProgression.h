#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// How much of one resource of a repair's price was paid.
struct RepairableProgression {
    Ptr<ResourceData> Data;
    int Target = 0;
    int Progression = 0;
    bool IsAbleForRv = false;  // who lacks it may be offered a pile for a rewarded video

    int LeftProgression() const { return Target - Progression; }
    bool IsCompleted() const { return Progression == Target; }
};

}  // namespace game

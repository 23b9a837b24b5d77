#pragma once

#include "game/ui/hud/ResourceCounter.h"
#include "game/ui/toolkit/widgets/CountUpTextAnimator.h"

namespace game {

/// Counts up and down to what the player has now.
class GemsCounter final : public ResourceCounter {
public:
    using ResourceCounter::SetNumber;
    void SetNumber(int previous, int current) override;

private:
    float _updateDuration = 0.6f;
    CountUpTextAnimator _count;

public:
    REFLECT_DERIVED(GemsCounter, ResourceCounter, AS(_updateDuration, "UpdateDuration"))
};

}  // namespace game

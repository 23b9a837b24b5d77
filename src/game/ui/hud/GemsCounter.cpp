#include "game/ui/hud/GemsCounter.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/text/Label.h"
#include "engine/math/Numbers.h"

namespace game {

REGISTER_TYPE(GemsCounter);

void GemsCounter::SetNumber(int previous, int current) {
    ResourceCounter::SetNumber(previous, current);
    if (previous == current) return;
    _count.Animate(_counter, static_cast<float>(previous), static_cast<float>(current), _updateDuration,
                   [this](float value) { return Text(RoundToInt(value)); });
}

}  // namespace game

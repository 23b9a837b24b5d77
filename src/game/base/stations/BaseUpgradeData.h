#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"
#include "game/Engine.h"

namespace engine {
class Sprite;
}

namespace game {

/// One level of something that the player improves: tools, guns.
class BaseUpgradeData : public Asset {
public:
    int Level = 0;
    Ptr<Sprite> Icon;

    DECLARE_REFLECTION(BaseUpgradeData)
};

}  // namespace game

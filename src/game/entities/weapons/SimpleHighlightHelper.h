#pragma once

#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace game {

/// Makes a thing glow when it is hit or shown.
class SimpleHighlightHelper : public Component {
public:
    virtual void ObserveHighlight() {}
    virtual void HitHighlight() {}
};

}  // namespace game

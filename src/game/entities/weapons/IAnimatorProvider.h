#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

namespace engine {
class Animator;
}

namespace game {

class IAnimatorProvider {
public:
    virtual ~IAnimatorProvider() = default;
    virtual Ref<::engine::Animator> Animator() const = 0;
};

}  // namespace game

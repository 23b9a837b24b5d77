#pragma once

#include "game/Engine.h"

namespace game {

/// The hero's tool, as far as she has improved it.
class IToolProgressService {
public:
    virtual ~IToolProgressService() = default;
    /// 0 before she has one.
    virtual int Level() const = 0;
};

}  // namespace game

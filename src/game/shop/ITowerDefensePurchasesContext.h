#pragma once

#include "game/core/ReactiveField.h"

namespace game {

/// What she has bought for defense raids.
class ITowerDefensePurchasesContext {
public:
    virtual ~ITowerDefensePurchasesContext() = default;
    /// With so many bio cores more each raid begins.
    virtual IReactiveField<int>& BioCoreStartValue() = 0;
    /// Twice as many of them drop.
    virtual IReactiveField<bool>& IsBioCoreX2() = 0;
};

}  // namespace game

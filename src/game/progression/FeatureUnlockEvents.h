#pragma once

namespace game {

/// The window that presents a new feature.
struct FeatureUnlockEvents {
    struct OnShowFeatureUnlockWindow {};
    struct OnHideFeatureUnlockWindow {};
};

}  // namespace game

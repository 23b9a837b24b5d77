#pragma once

#include "game/ui/toolkit/buttons/PayButtons.h"

// What the banners of chests are put together from.

namespace game {

/// Opens a chest for gems: who owns the banner listens to OnSucceeded.
class BaseOpenChestButton : public GemsPayButton {
public:
    /// Below 1 it costs what content says.
    void Initialize(int gemsPriceOverride);
    DECLARE_REFLECTION(BaseOpenChestButton, GemsPayButton)

private:
    int _gemPrice = 0;
};

/// How many chests it takes until something good is certain. For fields of banners.
struct BannerGuaranteeText {
    std::string TextFormat = "{0}";
    Ref<Label> Text;
    std::string PredicateID;  // the guarantee that it counts down
    DECLARE_REFLECTION(BannerGuaranteeText)

    /// The next one counts, so it is never less than 1.
    void SetupText(int remainsCount) const;
};

}  // namespace game

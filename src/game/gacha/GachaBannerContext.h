#pragma once

#include "game/gacha/BoxData.h"

namespace game {

/// Under which offer a call is made: after so many calls there its guaranteed box answers, and the counting begins
/// again. How many there were is asked of the save for each call.
struct GachaBannerContext {
    std::optional<int> Banner;  // none: nothing is counted
    Ptr<const BoxData> EpicBoxData;
    int EpicGuaranteedCount = 0;            // 0: nothing is promised
    std::optional<BoxOpenPrice> OpenPrice;  // of one more. None: the box says it
};

}  // namespace game

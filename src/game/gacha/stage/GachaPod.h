#pragma once

#include "engine/animation/Timeline.h"
#include "engine/drawing/Renderer.h"
#include "game/gacha/BoxData.h"

namespace game {

/// In what somebody arrives: each kind of call has its own. A timeline that is missing is over at once.
class GachaPod final : public Component {
public:
    GachaBoxType BoxType = GachaBoxType::Basic;
    Optional<Timeline> Idle;       // it rocks, again and again
    Optional<Timeline> Action;     // it bursts open
    Optional<Timeline> HeroShow;   // who was in it lands and strikes her pose
    float SkipToPlayableTime = 0;  // of the last one, for who has seen enough
    std::vector<Ref<Renderer>> Seams;
    REFLECT(GachaPod, BoxType, Idle, Action, HeroShow, SkipToPlayableTime, Seams)
};

}  // namespace game

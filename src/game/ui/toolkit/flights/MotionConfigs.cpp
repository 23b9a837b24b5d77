/*
 * Registers the config types of the flights and builds the arc that ArcMotionPlayer sends to or
 * from a counter, with the config's values copied into it.
 */
#include "game/ui/toolkit/flights/MotionConfigs.h"

#include "game/ui/toolkit/flights/IconMotions.h"

namespace game {

REGISTER_TYPE(RoundSpawnSettingsConfig);
REGISTER_TYPE(ToUICounterMotionConfig);
REGISTER_TYPE(ArcToCounterMotionConfig);
REGISTER_TYPE(FlickToUIMotionConfig);
REGISTER_TYPE(RadiusToWorldMotionConfig);
REGISTER_TYPE(ConvertedPickupMotionConfig);

ArcToCounterMotion ArcToCounterMotionConfig::Arc(const FlightPoint& from, const FlightPoint& to, float delay) const {
    ArcToCounterMotion arc(from, to);
    // Equal sizes keep the icon from growing or shrinking; ArcMotionPlayer overwrites EndSize when
    // the icon flies to a counter.
    arc.StartSize = arc.EndSize = StartIconSize;
    arc.Delay = delay;
    arc.MotionDuration = MotionDuration;
    arc.MotionCurve = MotionCurve;
    arc.ArcAmplitude = ArcAmplitude;
    arc.SpawnScale = SpawnScale;
    return arc;
}

}  // namespace game

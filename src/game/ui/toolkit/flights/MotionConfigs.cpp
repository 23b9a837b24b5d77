#include "game/ui/toolkit/flights/MotionConfigs.h"

namespace game {

REGISTER_TYPE(RoundSpawnSettingsConfig);
REGISTER_TYPE(ToUICounterMotionConfig);
REGISTER_TYPE(ArcToCounterMotionConfig);
REGISTER_TYPE(FlickToUIMotionConfig);
REGISTER_TYPE(RadiusToWorldMotionConfig);
REGISTER_TYPE(ConvertedPickupMotionConfig);

}  // namespace game

/*
 * Loads the glow settings once; without the asset a default object stands in, so Config() has
 * something to return.
 */
#include "game/rendering/highlight/HighlightTaskConfig.h"

#include "game/assets/SOLoader.h"

namespace game {

REGISTER_TYPE(HighlightTaskConfig);

HighlightTaskConfigProvider::HighlightTaskConfigProvider(ISOLoader& loader)
    : _config(loader.Load<HighlightTaskConfig>(HighlightTaskConfig::ConfigKey)) {
    if (!_config) _config = New<HighlightTaskConfig>();
}

}  // namespace game

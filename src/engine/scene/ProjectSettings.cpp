#include "engine/scene/ProjectSettings.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

// Registers ProjectSettings, so that the type registry knows the type.
REGISTER_TYPE(ProjectSettings);

}  // namespace engine

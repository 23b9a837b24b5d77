#include "engine/interface/Font.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

DEFINE_REFLECTION(Font, NoBase, AS(_family, "Family"), AS(_weight, "Weight"))
REGISTER_TYPE(Font);

}  // namespace engine

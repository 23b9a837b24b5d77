#include "engine/interface/Font.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

DEFINE_REFLECTION(Font, NoBase, _family, _weight)
REGISTER_TYPE(Font);

}  // namespace engine

#include "support/TestTask.h"

#include "engine/data/TypeRegistry.h"

namespace game {

REGISTER_TYPE(TestTask);

}  // namespace game

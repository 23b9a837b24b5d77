#include "game/tasks/TaskData.h"

#include "engine/data/TypeRegistry.h"

namespace game {

REGISTER_TYPE(TaskData);

}  // namespace game

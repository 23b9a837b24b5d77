#include "support/TestTask.h"

namespace game {

REGISTER_TYPE(TestTask);

}  // namespace game

#include "engine/scene/LayerMask.h"

#include "engine/data/ValueType.h"

namespace engine {

const CustomOperations CustomValue<LayerMask>::Operations{.Name = "LayerMask", .Read = nullptr, .Write = nullptr};

}  // namespace engine

#include "game/core/FabricaMethod.h"

#include "engine/data/TypeRegistry.h"

namespace game {

REGISTER_TYPE(InjectFabricaMethod);

void InjectFabricaMethod::Install(Container& container) {
    _container = Ref<Container>(&container);
    container.Bind<InjectFabricaMethod>().Instance(*this);
}

}  // namespace game

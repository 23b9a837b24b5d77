/*
 * Install keeps the container that GetObject copies with, so it must come first.
 */
#include "game/core/FabricaMethod.h"

namespace game {

REGISTER_TYPE(InjectFabricaMethod);

void InjectFabricaMethod::Install(Container& container) {
    _container = Ref<Container>(&container);
    container.Bind<InjectFabricaMethod>().Instance(*this);
}

}  // namespace game

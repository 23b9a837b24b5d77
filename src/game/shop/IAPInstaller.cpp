#include "game/shop/IAPInstaller.h"

#include "game/shop/RWButtonsSaveService.h"

namespace game {

void IAPInstaller::Install(Container& container) {
    container.Bind<IRWButtonsSaveService>().To<RWButtonsSaveService>().Single();
}

}  // namespace game

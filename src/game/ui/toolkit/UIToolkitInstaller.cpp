/*
 * Fills the container with what the interface shares: an asset, two nested installers, and three
 * existing objects taken from the reflected fields. Those fields have to be set before Install
 * runs, because it dereferences them.
 */
#include "game/ui/toolkit/UIToolkitInstaller.h"

#include "game/ui/toolkit/buttons/ButtonAnimationConfig.h"
#include "game/ui/toolkit/curtain/LoadingHintService.h"
#include "game/ui/toolkit/curtain/SceneFaderController.h"
#include "game/ui/toolkit/flights/IconMotionPool.h"
#include "game/ui/toolkit/flights/UIIconMotionServiceInstaller.h"
#include "game/ui/toolkit/informer/UIInformerEventsProxy.h"

namespace game {

DEFINE_REFLECTION(UIToolkitInstaller, NoBase, _informer, _curtain, _icons)
REGISTER_TYPE(UIToolkitInstaller);

void UIToolkitInstaller::Install(Container& container) {
    // Read before the hundreds of buttons that would each tell of a fault in it.
    container.Bind<IButtonAnimationConfig>().Asset<ButtonAnimationConfig>("Configs/ButtonAnimationConfig").Eager();
    container.Install<LoadingHintSystemProjectInstaller>();
    // Bound by its interface, so users ask for ISceneCurtain and need not know the controller.
    container.Bind<ISceneCurtain>().Instance(*_curtain);
    container.Bind<IconMotionPool>().Instance(*_icons);
    container.Install<UIIconMotionServiceInstaller>();
    container.Bind<UIInformer>().Instance(*_informer);
    // Created by the container, once, while the informer above is an object that exists already.
    container.Bind<UIInformerEventsProxy>().ToSelf().Single();
}

}  // namespace game

#include "game/ui/toolkit/NoInternetConnectionCanvas.h"

#include "engine/interface/controls/Button.h"
#include "game/ui/toolkit/tweens/DOAnimation.h"

namespace game {

DEFINE_REFLECTION(NoInternetConnectionCanvasInstaller, NoBase, _close, _closeAnimation)
REGISTER_TYPE(NoInternetConnectionCanvasInstaller);

void NoInternetConnectionCanvasInstaller::Install(Container& container) {
    _close->OnClick.Add(Bind<&NoInternetConnectionCanvasInstaller::Close>(this));
    container.Bind<INoInternetConnectionCanvas>().Instance(*this);
    Owner().SetActive(false);
}

void NoInternetConnectionCanvasInstaller::Show() {
    _close->SetEnabled(true);
    Owner().SetActive(true);
    _control.Take();
}

/// Once for each time that it is shown: the button waits until then.
void NoInternetConnectionCanvasInstaller::Close() {
    if (!_close->Enabled()) return;
    _close->SetEnabled(false);
    Sequence closing = _closeAnimation ? _closeAnimation->PlayAnim() : Sequence();
    if (!closing.IsAlive()) return Hide();
    // Also if something ends the animation early: nobody could close the window any more.
    closing.OnKill(Bind<&NoInternetConnectionCanvasInstaller::Hide>(this));
}
void NoInternetConnectionCanvasInstaller::Hide() {
    Owner().SetActive(false);
    _control.Release();
}

}  // namespace game

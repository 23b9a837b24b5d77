/*
 * Joins installer and window in one component: Install binds it as INoInternetConnectionCanvas,
 * Show takes control of the hero, and Hide releases it.
 */
#pragma once

#include "game/core/InputEvents.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"

namespace game {

class DOAnimation;

class NoInternetConnectionCanvasInstaller final : public InstallerComponent, public INoInternetConnectionCanvas {
public:
    void Install(Container& container) override;
    void Show() override;

private:
    void Close();
    void Hide();

    Ref<Button> _close;
    // May be empty: Close then hides the window at once.
    Ref<DOAnimation> _closeAnimation;
    HeroControl _control{"no internet"};  // keys would steer her behind it

public:
    DECLARE_REFLECTION(NoInternetConnectionCanvasInstaller)
};

}  // namespace game

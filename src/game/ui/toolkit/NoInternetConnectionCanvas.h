#pragma once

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
    Ref<DOAnimation> _closeAnimation;

public:
    DECLARE_REFLECTION(NoInternetConnectionCanvasInstaller)
};

}  // namespace game

#pragma once

#include "game/ui/toolkit/widgets/BaseProgressBar.h"

namespace game {

/// How far the wait beside a stash box is.
class StashBoxProgressView final : public BaseProgressBar {
public:
    void ShowCountdown(float duration);
    void HideCountdown();
    DECLARE_REFLECTION(StashBoxProgressView, BaseProgressBar)

private:
    void OnFillChanged(float fill) override;

    Ref<SceneObject> _container;
    Ref<Label> _percentLabel;
};

}  // namespace game

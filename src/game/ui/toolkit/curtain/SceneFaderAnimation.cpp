#include "game/ui/toolkit/curtain/SceneFaderAnimation.h"

namespace game {

void BaseSceneFaderAnimation::Play(bool isShown, Callback callback) {
    // With its callback: the controller must not take a curtain that is on its way out for a closed one.
    BuildOnce();
    _animation.Kill(true);
    Owner().SetActive(true);
    _animation = Create(isShown);
    _animation.SetUnscaled().AddOnComplete(std::move(callback));
}

void BaseSceneFaderAnimation::BuildOnce() {
    if (std::exchange(_isBuilt, true)) return;
    Build();
    Place(false);
}

void BaseSceneFaderAnimation::ShowImmediately() {
    BuildOnce();
    _animation.Kill(true);
    Owner().SetActive(true);
    Place(true);
}

void BaseSceneFaderAnimation::HideImmediately() {
    BuildOnce();
    _animation.Kill(true);
    Place(false);
}

}  // namespace game
